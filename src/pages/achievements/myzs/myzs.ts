import { computed, reactive, shallowRef, toRefs, watch } from 'vue'
import { type Flag, isOn } from '@rules/codes'
import { myShare } from '@/common/api'
import { askList, askPart, askService } from '@/common/askService'
import { askAttainment } from '@/common/achievements/attainment'
import {
  askMedals,
  filled,
  type Medal,
  type MedalGroup,
  type NewMedals,
} from '@/common/achievements/medals'
import { address } from '@/common/request'
import { asUser, goMiddle, open } from '@/common/routes'
import { useBusy } from '@/common/useBusy'
import { useClaim } from '@/common/useClaim'
import { useFreshAnswer } from '@/common/useFreshAnswer'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { useOwnList } from '@/common/useOwnList'
import { usePicture } from '@/common/usePicture'
import { forgetWithUser } from '@/common/user'
import { signed, who } from '@/common/who'
import { onShow, usePage } from '@/platform/page'
import { savePicture } from '@/platform/savePicture'

/** A medal that is to be had for goods from the mall, for some days only. */
export interface MedalActivity {
  name: string
  begin: string
  end: string
  /** the time left */
  count_down_day: number | string
  count_down_hour: number | string
  thumb1: string
  /** goods exchanged so far, and how many it takes */
  user_mall_count: number | string
  standard: number | string
  /** kind and id of the medal */
  mid: string | number
  lid: string | number
}

/** A medal that the user could light next; without a picture there is none. */
export interface MedalTask {
  thumb1?: string
  level?: number | string
  name?: string
  /** what is still missing */
  residue?: number | string
}

/** What lies over the page; it goes with the account. */
const closed = () => ({
  /** the newly lit medals, and which of them is on screen */
  UnlockFlag: false,
  currentItemId: 0,
  modelUpTask: false,
  /** the poster */
  flag_cj: false,
})

const shareTitle = '旧衣服不要扔，来青鹭鸟回收，集勋章证书，让爱有迹可循~'

export function useMyzs() {
  const { query } = usePage()

  const state = reactive({
    ...closed(),
    /** 0 medals, 1 certificates */
    tab: Number(query.num) ? 1 : 0,
    /** whether the activity stands in place of the summary */
    isShowAct: true,
  })
  forgetWithUser(state, closed)
  const { once } = useBusy()

  const { answer: allAttainment } = useFreshAnswer(askAttainment)
  const medals = useFreshAnswer(askMedals)
  const sortGroup = computed(() => medals.answer.value?.sort ?? [])
  /** each newly lit medal is told once: the next answer doesn't take them away */
  const UnlockData = shallowRef<NewMedals>({ count: 0, list: [] })
  watch(medals.answer, (found) => {
    if (!found?.newlist.list.length) return
    UnlockData.value = found.newlist
    Object.assign(state, { currentItemId: 0, UnlockFlag: true })
  })

  /** practice certificates, in rows of two */
  const { answer: sjzslists } = useOwnAnswer(async () => {
    const request = who('username', 'auth', 'appkey')
    const pictures = await askList<string>('user/shsj_certificate_list', request, {
      byData: true,
    })
    return pictures && rows(pictures, 2)
  })
  /** certificates in rows of three, and nine on a page */
  const zslists = useOwnList(getZslist)
  onShow(() => void zslists.refresh())

  const askMine = <Data extends object>(endpoint: string) =>
    useOwnAnswer(() => askPart<Data>(endpoint, signed('username', 'app'), { byData: true })).answer
  const exchange = askMine<{ status: Flag; exchange?: MedalActivity }>('promotionmedal/exchange')
  const xshdData = computed(() =>
    isOn(exchange.value?.status) ? exchange.value?.exchange : undefined,
  )
  const task = askMine<{ status: Flag; recycle?: MedalTask; donate_heart?: MedalTask }>(
    'promotionmedal/task',
  )

  /** A page of the certificates, three to a row. */
  async function getZslist(page: number): Promise<string[][] | undefined> {
    const request = { ...who('username', 'auth'), page, pageSize: 9 }
    const pictures = await askList<string>('user/zhengshulist', request, { byData: true })
    return pictures && rows(pictures, 3)
  }

  function show(group: number, itemid: string | number): void {
    const values = { navIndex: String(group), navitemid: String(itemid) }
    asUser(() => open('/pages/myzsDetail/myzsDetail', values))
  }

  const hasEnough = computed(() => {
    const { user_mall_count = 0, standard = 0 } = xshdData.value ?? {}
    return filled(user_mall_count, standard) === 100
  })

  const claim = useClaim<string>({
    send: (lid) => {
      const values = { ...signed('username', 'app'), type: 'exchange', lid }
      return askService('promotionmedal/getmedal', values)
    },
    isDone: async (lid) =>
      (await askMedals())?.sort
        .flatMap(({ lists }) => lists.filter(isLit))
        .some(({ itemid }) => String(itemid) === lid),
  })

  /** Claims the activity's medal and shows it. */
  const goGet = once(async () => {
    const { mid, lid } = xshdData.value!
    if (!(await claim(String(lid)))) return
    const isOfKind = (group: MedalGroup) =>
      group.lists.some((one) => String(one.mid) === String(mid))
    show(Math.max(0, sortGroup.value.findLastIndex(isOfKind)), lid)
  })

  function isShowActData(): void {
    Object.assign(state, { isShowAct: true, tab: 0 })
  }

  /** The next of the newly lit medals, or the end of them. */
  function UnlockNext(): void {
    if (state.currentItemId < UnlockData.value.list.length - 1) state.currentItemId++
    else state.UnlockFlag = false
  }

  function goRecycle(): void {
    state.modelUpTask = false
    void open('/pages/yuyue/yuyue')
  }

  /** The home tab shows its charity section. */
  function goGy(): void {
    state.modelUpTask = false
    goMiddle()
  }

  /** The service draws the poster for whoever the token names. */
  const posterAddress = () => {
    const { username, auth, app } = who('username', 'auth', 'app')
    const values = `auth=${auth}&username=${encodeURIComponent(username)}&app=${app}&merchant_id=1`
    return `${address('user')}action=shareattainment&${values}`
  }
  const poster = usePicture(() => (state.flag_cj ? posterAddress() : ''))

  return {
    ...toRefs(state),
    allAttainment,
    medals,
    sortGroup,
    UnlockData,
    sjzslists,
    zslists,
    xshdData,
    task,
    shareAct: poster.address,
    posterFailed: poster.hasFailed,
    reloadPoster: poster.reload,
    hasEnough,
    show,
    goGet,
    isShowActData,
    UnlockNext,
    goRecycle,
    goGy,
    openPoster: () => asUser(() => (state.flag_cj = true)),
    savePoster: once(() => savePicture(`${posterAddress()}&a=xiazai`)),
    SharePicture: () => myShare('pagesalso/myzs/myzs', shareTitle, '', poster.address.value, 0, 1),
  }
}

const isLit = ({ isget }: Medal) => isOn(isget)

function rows(pictures: string[], length: number): string[][] {
  const count = Math.ceil(pictures.length / length)
  return Array.from({ length: count }, (_, row) => pictures.slice(row * length, (row + 1) * length))
}
