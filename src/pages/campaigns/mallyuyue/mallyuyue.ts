import { reactive, toRefs, watch } from 'vue'
import { type Code, isCode, type UnreadList } from '@rules/codes'
import type { Advertisement } from '@/common/advertisement'
import { pointReport } from '@/common/api'
import { askList, askService } from '@/common/askService'
import { useQuestions } from '@/common/help/questions'
import { readList } from '@/common/readAnswer'
import { globalState } from '@/common/state'
import { signed } from '@/common/who'
import { isConnected } from '@/platform/connection'

/** Something new for old clothes. */
export interface Gift {
  itemid: Code
  thumb: string
  title: string
  /** how many users took it */
  hits: Code
  /** its worth in yuan, and the kilograms that it takes */
  integral?: Code
  renewweight?: Code
}

type FreeGifts = Record<string, Gift | UnreadList<Advertisement>>

const common = { level: 1, merchant_id: 1, pagesize: 20 }

export function useMallyuyue() {
  pointReport('global_user,global_user_unique,global_new_user_unique')

  const state = reactive({
    /** 0: free gifts, 1: those that cost the postage */
    tabnum: 0,
    /** nothing until they have come */
    getlist: undefined as Gift[] | undefined,
    goodlist: undefined as Gift[] | undefined,
    /** which of both lists didn't come */
    hasFailed: [false, false],
    ad: [] as Advertisement[],
    /** whether there is a red packet to be had, and how many users took one */
    isred: true,
    newredbag: '' as Code,
  })

  void getList()
  void temp()

  async function getList(): Promise<void> {
    state.hasFailed[0] = false
    const { channelId: channel } = globalState
    const request = { ...signed('app', 'username'), ...common, showfree: 1, adid: 78, channel }
    const { ok, data } = await askService<FreeGifts>('promotionrenew/malllist', request, {
      refusal: false,
      loading: '加载中',
    })
    state.hasFailed[0] = !ok
    if (!ok) return
    const { ad, ...gifts } = data ?? {}
    state.ad = readList(ad as UnreadList<Advertisement>)
    state.getlist = Object.values(gifts) as Gift[]
  }

  async function goodList(): Promise<void> {
    state.hasFailed[1] = false
    const request = { ...signed('app'), ...common, showfree: 0 }
    state.goodlist = await askList('promotionrenew/malllist', request, { loading: '加载中' })
    state.hasFailed[1] = !state.goodlist
  }

  /** Whether the campaign with the red packets runs. */
  async function temp(): Promise<void> {
    const notice = { code: globalState.code, tab: 0 }
    const answer = await askService('gonggao/', notice, { refusal: false })
    const { redpacket } = answer as { redpacket?: Code }
    if (answer.isLost) return
    state.isred = isCode(redpacket, 1)
    if (!state.isred) return
    const { data } = await askService<{ count: Code }>(
      'brand/channelcount',
      { channel: 'yjhxhb' },
      { refusal: false },
    )
    state.newredbag = data?.count ?? ''
  }

  /** Changes the tab. */
  function ctab(tab: number): void {
    if (tab === state.tabnum) return
    state.tabnum = tab
    if (tab === 1 && !state.goodlist?.length) void goodList()
  }

  const reload = () => (state.tabnum ? goodList() : getList())
  watch(isConnected, (isBack) => isBack && state.hasFailed[state.tabnum] && reload())

  return { ...toRefs(state), wt: useQuestions('优品问题'), ctab, reload }
}
