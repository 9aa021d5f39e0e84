import { onScopeDispose, reactive, shallowRef, toRefs, watch } from 'vue'
import { type Code, type Flag, isCode, isOn } from '@rules/codes'
import { dayText } from '@rules/dates'
import { myShare } from '@/common/api'
import { askList, askPart, askService, type Options } from '@/common/askService'
import type { ProgressEntry } from '@/common/charity/progress'
import { readList } from '@/common/readAnswer'
import { asUser, urlclick } from '@/common/routes'
import { isDevelopment } from '@/common/state'
import { useBusy } from '@/common/useBusy'
import { useClaim } from '@/common/useClaim'
import { useFreshAnswer } from '@/common/useFreshAnswer'
import { forgetWithUser, user } from '@/common/user'
import { signed } from '@/common/who'
import { showToast } from '@/platform/dialogs'
import { onHide, onVisit, usePage } from '@/platform/page'
import { addressBelow, picture } from '@/platform/settings'
import { type CampaignAnswer, isOutside } from './stages'

/** When the user has given water, and how. */
interface Watering {
  date: string
  /** "qiandao" by hand, "share" by a share, any other by a friend who came */
  type: string
  need_amount: Code
}

/** What watering has brought. */
interface Medal {
  hasmedel?: Code
  medal_pic?: string
  medal_name?: string
  medal_description?: string
  share_success?: Flag
}

/** A tree that all users water: the taller it gets, the more coins they share. */
export function useMilepostIndex() {
  const { query } = usePage()

  const progress = shallowRef<ProgressEntry[]>()
  const state = reactive({
    /** the campaign hasn't begun, or has ended */
    is_endtime: false,
    medalData: undefined as Medal | undefined,
    /** the tree bounces */
    tree_flag: false,
    /** the user's own waterings, while they are shown */
    records: undefined as Watering[] | undefined,
  })
  forgetWithUser(state, () => ({ medalData: undefined, records: undefined }))

  const {
    answer: showData,
    hasFailed,
    refusal,
    load: getShow,
  } = useFreshAnswer(async () => {
    const found = await askPart<CampaignAnswer>('promotionmilestone/show', signed('username'))
    const step = readList(found?.step)
    return found && step.length ? { ...found, step } : undefined
  })
  watch(showData, async (found) => {
    if (!found) return
    state.is_endtime = isOutside(found, Date.now())
    progress.value = (await askAbout<ProgressEntry>('progress')) ?? progress.value
  })
  const request = () => ({ ...signed('username'), id: showData.value!.itemid })
  const askAbout = <Entry>(what: string, options?: Options) =>
    askList<Entry>(`promotionmilestone/${what}`, request(), options)

  let changeTime: ReturnType<typeof setInterval>
  const stop = () => clearInterval(changeTime)
  onVisit(() => (changeTime = setInterval(getShow, 60_000)))
  onHide(stop)
  onScopeDispose(stop)

  const { isBusy, once } = useBusy()

  const claim = useClaim<Pick<Watering, 'type'> & { day: string }, Medal>({
    send({ type }) {
      const values = { ...request(), ...signed('app'), type, inviter: query.inviter ?? '' }
      const options = { refusal: 'toast' } as const
      return askService('promotionmilestone/order', values, options)
    },
    async isDone({ type, day }) {
      const own = await askAbout<Watering>('record')
      return own?.some((one) => one.type === type && one.date.startsWith(day))
    },
  })
  /** Gives the tree water. */
  async function order(type: 'qiandao' | 'share'): Promise<void> {
    const end = await claim({ type, day: dayText(new Date()) })
    // a second share on a day brings nothing more
    if (end && (type === 'qiandao' || !end.data || isOn(end.data.share_success))) {
      showToast('浇水成功', 'success')
      state.tree_flag = true
      setTimeout(() => (state.tree_flag = false), 500)
      // the tree is looked at first
      if (isOn(end.data?.hasmedel)) setTimeout(() => (state.medalData = end.data), 1500)
    }
    await getShow()
  }

  const canWater = () => isCode(showData.value?.can_qiandao, 1) && !state.is_endtime
  const qiandao = once(async () => {
    if (canWater()) await order('qiandao')
  })

  /** Only what went out to somebody counts; once the campaign is over nothing does, as the service says. */
  const share = once(async () => {
    const isShared =
      state.is_endtime ||
      (await myShare(
        `pagesMilepost/MilepostIndex/MilepostIndex?inviter=${user.value?.username ?? ''}`,
        '浇水种树，瓜分66666鹭鸟币!',
        '',
        picture('image/ali/pagesMilepost/app_shareImg.png'),
        Number(isDevelopment()),
        1,
      ))
    if (isShared) await order('share')
  })

  /** The rules. */
  function h5(): void {
    const { start_date, end_date, heart_ratio, step } = showData.value!
    const values = { start_date, end_date, heart_ratio, step: step.length }
    const pairs = Object.entries(values).map(([name, value]) => `${name}=${value}`)
    urlclick(addressBelow('h5Base', `/mobile/h5/meilpost/new_Milepost.html?${pairs.join('&')}`))
  }

  const Record = once(async () => {
    state.records = (await askAbout<Watering>('record')) ?? state.records
  })

  return {
    ...toRefs(state),
    showData,
    hasFailed,
    refusal,
    progress,
    getShow,
    isBusy,
    canWater,
    qiandao: () => asUser(qiandao),
    share: () => asUser(share),
    h5,
    Record: () => asUser(Record),
  }
}
