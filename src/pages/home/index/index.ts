import { type Reactive, reactive, ref, toRefs, watch } from 'vue'
import { isOn } from '@rules/codes'
import type { Values } from '@rules/signature'
import { pointReport } from '@/common/api'
import { askPart, askService } from '@/common/askService'
import { loadOnShow } from '@/common/loadOnShow'
import type { Route } from '@/common/page-table'
import { readList, readObject } from '@/common/readAnswer'
import { post } from '@/common/request'
import { asUser, open } from '@/common/routes'
import { globalState } from '@/common/state'
import { dropEmptyUser, forgetWithUser } from '@/common/user'
import { signed } from '@/common/who'
import { appVersion } from '@/platform/device'
import { listen } from '@/platform/events'
import { onShow, usePage } from '@/platform/page'
import { getStorage, setStorage } from '@/platform/storage'
import type { FirstAnswer, HomeSettings, Notice, Pickup, Progress, SecondAnswer } from './answers'
import { useRunningPeriod } from './lottery'
import { useMember } from './member'
import { usePopUps } from './popUps'

export function useIndex() {
  const { query, scrollTo } = usePage()
  const state = reactive({
    /** whether the guide of a first start, or of the first one after an update, is shown */
    guidaflag: getStorage('guida') !== appVersion,
    /** none until the service has answered, or failed to */
    appSetting: undefined as HomeSettings | undefined,
    progressData: {} as Progress,
    gonggao: undefined as Notice | undefined,
    yuyuestatus: undefined as Pickup | undefined,
    /** set while the plan for students runs */
    allMain: false,
  })
  forgetWithUser(state, () => ({ yuyuestatus: undefined }))
  const member = useMember()
  const popUps = usePopUps()
  const { nowList, secondsToDraw, showPeriod } = useRunningPeriod()

  listen('indexScroll', () => scrollTo(500))
  const hasLowerPart = ref(false)
  // a tab that opens for it is long enough once its lower part and its settings are there
  if (query.to === 'middle') {
    watch(
      () => hasLowerPart.value && state.appSetting !== undefined,
      () => scrollTo(500),
      { once: true, flush: 'post' },
    )
  }
  pointReport(
    'global_user,global_user_unique,global_new_user_unique,home_open,home_open_unique,home_open_new_user_unique',
  )
  void askPart<Progress>('sell/last_progress', signed()).then(
    (progress = {}) => (state.progressData = progress),
  )

  onShow(dropEmptyUser)
  loadOnShow(
    () => {
      const lists = { adids: '71,27,100,110,111', group_limit: '2', catname: '合作伙伴', level: 1 }
      return askMain<FirstAnswer>('home/step1', lists)
    },
    ({ actlist, ad, has_zhenzhu }) => {
      showPeriod(readObject(actlist))
      popUps.ad3.value = readList(ad?.['71'])
      state.allMain ||= isOn(has_zhenzhu)
    },
  )
  loadOnShow(
    () => {
      const values = { code: globalState.code, merchant_id: 1, template_id: '' }
      return askMain<SecondAnswer>('home/step2', values)
    },
    ({ gonggao, brandlist }) => {
      if (gonggao) state.gonggao = gonggao
      if (brandlist) state.yuyuestatus = brandlist.brandorder
    },
  )
  loadOnShow(
    async () => {
      const request = { ...sender(), merchant_id: 1 }
      const reply = await askService<HomeSettings>('home/app_setting', request, {
        send: post,
        refusal: false,
      })
      if (reply.code === 200 && reply.data) return reply.data
      // nothing keeps its place any longer for pictures that may not come
      state.appSetting ??= {}
      return undefined
    },
    (setting) => (state.appSetting = setting),
  )

  /** Asks for one of the main parts. After a refusal no advertisement pops up any more. */
  async function askMain<Data>(endpoint: string, values: Values): Promise<Data | undefined> {
    const request = { ...values, ...sender(), app: globalState.app }
    const refusal = { cancel: '取消', confirm: '我知道了' }
    const reply = await askService<Data>(endpoint, request, { send: post, refusal })
    if (!reply.ok && !reply.isLost) popUps.close()
    return (reply.ok && reply.data) || undefined
  }

  function setGuida(): void {
    state.guidaflag = false
    setStorage('guida', appVersion)
  }

  /** Opens a page that the home tab leads to; some need a user. */
  function visit(target: Route, login = false): void {
    if (login) asUser(() => go(target))
    else go(target)
  }

  function go(target: Route): void {
    if (target === '/pages/gjzdraw/gjzdraw') pointReport('hw_home,hw_home_unique,hw_home_unique7')
    const isInvited = target === '/pages/hhrCenter/hhrCenter' && !isOn(member.member.value?.is_hhr)
    void open(isInvited ? '/pages/lnzCome/lnzCome' : target)
  }

  return {
    ...toRefs(state),
    ...member,
    ...popUps,
    nowList,
    secondsToDraw,
    setGuida,
    visit,
    takeLowerPart: () => (hasLowerPart.value = true),
  }
}

/** The page's state and what can be done on it, for its parts. */
export type Home = Reactive<ReturnType<typeof useIndex>>

function sender() {
  return { ...signed('username'), channel: globalState.channel }
}
