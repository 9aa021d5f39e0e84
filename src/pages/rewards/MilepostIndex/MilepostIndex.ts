import { onScopeDispose, reactive, ref, shallowRef, toRefs } from 'vue'
import { type Code, type Flag, isCode } from '@rules/codes'
import { myShare } from '@/common/api'
import { askList, askPart, askService, hasExpired } from '@/common/askService'
import type { ProgressEntry } from '@/common/charity/progress'
import { loadOnShow } from '@/common/loadOnShow'
import { asUser, urlclick } from '@/common/routes'
import { isDevelopment } from '@/common/state'
import { useBusy } from '@/common/useBusy'
import { user } from '@/common/user'
import { signed } from '@/common/who'
import { showToast } from '@/platform/dialogs'
import { onHide, onShow, usePage } from '@/platform/page'
import { addressBelow, picture } from '@/platform/settings'
import { type Campaign, isOutside } from './stages'

/** When the user has given water, and how. */
export interface Watering {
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

  const showData = shallowRef<Campaign>()
  const progress = shallowRef<ProgressEntry[]>()
  const state = reactive({
    hasFailed: false,
    /** the campaign hasn't begun, or has ended */
    is_endtime: false,
    medalData: undefined as Medal | undefined,
    /** the tree bounces */
    tree_flag: false,
  })

  const getShow = loadOnShow(
    async () => {
      const found = await askPart<Campaign>('promotionmilestone/show', signed('username'))
      const isWhole = Boolean(found?.step?.length)
      state.hasFailed = !isWhole && !showData.value
      return isWhole ? found : undefined
    },
    async (found) => {
      showData.value = found
      state.is_endtime = isOutside(found, Date.now())
      progress.value = (await askAbout<ProgressEntry>('progress')) ?? progress.value
    },
  )
  const request = () => ({ ...signed('username'), id: showData.value!.itemid })
  const askAbout = <Entry>(what: string) => askList<Entry>(`promotionmilestone/${what}`, request())

  let changeTime: ReturnType<typeof setInterval>
  const stop = () => clearInterval(changeTime)
  onShow(() => {
    stop()
    changeTime = setInterval(getShow, 60_000)
  })
  onHide(stop)
  onScopeDispose(stop)

  const { isBusy, once } = useBusy()

  /** Gives the tree water. */
  async function order(type: 'qiandao' | 'share'): Promise<void> {
    const values = { ...request(), ...signed('app'), type, inviter: query.inviter ?? '' }
    const { ok, data, message, isLost } = await askService<Medal>(
      'promotionmilestone/order',
      values,
      { refusal: 'login' },
    )
    if (isLost) return getShow()
    // an expired login has been told already
    if (!ok) return hasExpired({ message }) ? undefined : showToast(message ?? '')
    if (type === 'share' && !Number(data?.share_success)) return undefined
    showToast('浇水成功', 'success')
    state.tree_flag = true
    setTimeout(() => (state.tree_flag = false), 500)
    // the tree is looked at first
    if (Number(data?.hasmedel)) setTimeout(() => (state.medalData = data), 1500)
    return getShow()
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

  /** The user's own waterings, while they are shown. */
  const records = ref<Watering[]>()
  const Record = once(async () => {
    records.value = (await askAbout<Watering>('record')) ?? records.value
  })

  return {
    ...toRefs(state),
    showData,
    progress,
    getShow,
    isBusy,
    canWater,
    qiandao: () => asUser(qiandao),
    share: () => asUser(share),
    h5,
    records,
    Record: () => asUser(Record),
  }
}
