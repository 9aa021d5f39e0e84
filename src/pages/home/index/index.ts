import { computed, type Reactive, reactive, toRefs, watch } from 'vue'
import { dayText } from '@rules/dates'
import { pointReport } from '@/common/api'
import { askService } from '@/common/askService'
import { loadOnShow } from '@/common/loadOnShow'
import type { Route } from '@/common/page-table'
import { type Parameters, post } from '@/common/request'
import { open, trans } from '@/common/routes'
import { globalState } from '@/common/state'
import { user } from '@/common/user'
import { askUserInfo, type UserInfo } from '@/common/userInfo'
import type { Advertisement } from '@/components/my-swiper/my-swiper.vue'
import { appVersion } from '@/platform/device'
import { showToast } from '@/platform/dialogs'
import { emit, listen } from '@/platform/events'
import { usePage } from '@/platform/page'
import { getStorage, setStorage } from '@/platform/storage'
import type {
  FirstAnswer,
  HomeSettings,
  LevelAnswer,
  Notice,
  Pickup,
  Progress,
  SecondAnswer,
} from './answers'
import { useBirthdayGift } from './birthday'
import { useLottery } from './lottery'

declare module '@/platform/events' {
  interface AppEvents {
    /** sent along with the way back to the home tab, which then shows its middle … */
    indexScroll: true
    /** … or its charity section */
    entPosition: true
  }
}

/** What belongs to an account, and goes with it. */
const ofNobody = () => ({
  member: undefined as UserInfo | undefined,
  yuyuestatus: undefined as Pickup | undefined,
  /** whether a puzzle waits to be put together */
  nftFlag: false,
  /** the member level, and how many tenths of a price it pays */
  userVipL: 1,
  discount: '' as string | number,
})

const refusal = { cancel: '取消', confirm: '我知道了' }

export function useIndex() {
  const { scrollTo } = usePage()
  const state = reactive({
    ...ofNobody(),
    /** whether the guide of a first start, or of the first one after an update, is shown */
    guidaflag: getStorage('guida') !== appVersion,
    /** none until the service has answered, or failed to */
    appSetting: undefined as HomeSettings | undefined,
    progressData: {} as Progress,
    gonggao: undefined as Notice | undefined,
    /** set while the plan for students runs */
    allMain: 0 as number | string,
    ad3: [] as Advertisement[],
    /** whether the advertisement may still pop up */
    ad3flag: true,
    /** 1 once the puzzle was closed */
    nftmask: 0,
  })
  const { nowList, secondsToDraw, showPeriod } = useLottery()

  watch(
    () => user.value?.username,
    () => Object.assign(state, ofNobody()),
  )

  listen('indexScroll', () => scrollTo(500))
  pointReport(
    'global_user,global_user_unique,global_new_user_unique,home_open,home_open_unique,home_open_new_user_unique',
  )
  void ask<Progress>({ php: 'sell', action: 'last_progress' }).then(
    (progress) => (state.progressData = progress ?? {}),
  )

  const memberInfo = loadOnShow(
    () => askUserInfo({ merchant_id: 1 }, { refusal }),
    (member) => (state.member = member),
  )
  const { birthadyCheck, birthday_data, birthadyOk } = useBirthdayGift(
    () => Number(state.member?.member_vip),
    memberInfo,
  )
  const birthday = computed(() => state.member?.birthday?.slice(5) === dayText(new Date()).slice(5))

  loadOnShow(
    () => {
      const lists = { adids: '71,27,100,110,111', group_limit: '2', catname: '合作伙伴', level: 1 }
      return askMain<FirstAnswer>({ php: 'home', action: 'step1', ...lists })
    },
    ({ actlist, ad, has_zhenzhu }) => {
      showPeriod(actlist)
      state.ad3 = ad?.['71'] ?? []
      if (has_zhenzhu) state.allMain = has_zhenzhu
    },
  )
  loadOnShow(
    () => {
      const values = { code: globalState.code, merchant_id: 1, template_id: '' }
      return askMain<SecondAnswer>({ php: 'home', action: 'step2', ...values })
    },
    ({ gonggao, brandlist }) => {
      if (gonggao) state.gonggao = gonggao
      if (brandlist) state.yuyuestatus = brandlist.brandorder
    },
  )
  loadOnShow(
    async () => {
      const { appkey, channel } = globalState
      const who = { username: username(), appkey, channel, merchant_id: 1 }
      const request = { php: 'home', action: 'app_setting', ...who, sign_type: 'md5' }
      const reply = await askService<HomeSettings>(request, { send: post, refusal: false })
      return (reply.code === 200 && reply.data) || state.appSetting || {}
    },
    (setting) => (state.appSetting = setting),
  )
  loadOnShow(
    () =>
      ask<LevelAnswer>({
        php: 'membervip',
        action: 'vipinterest_new',
        username: username(),
        merchant_id: 1,
      }),
    ({ vip, points_discount }) => {
      state.userVipL = vip
      state.discount = points_discount?.[vip - 1]?.discount ?? state.discount
    },
  )
  loadOnShow(
    async () =>
      user.value &&
      ask<{ has_complex?: number | string }>({
        php: 'promotionnft',
        action: 'nftinfo',
        username: username(),
      }),
    ({ has_complex }) => (state.nftFlag = Boolean(has_complex)),
  )

  /** Asks for one of the page's main parts. After a refusal no advertisement pops up any more. */
  async function askMain<Data>(parameters: Parameters): Promise<Data | undefined> {
    const { app, appkey, channel } = globalState
    const request = { ...parameters, username: username(), app, appkey, channel }
    const reply = await askService<Data>({ ...request, sign_type: 'md5' }, { send: post, refusal })
    if (reply.isSucess === false) close()
    return reply.ok ? reply.data : undefined
  }

  function close(): void {
    state.ad3flag = false
  }

  /** Follows the advertisement that popped up. One for a coupon claims that. */
  async function followAd(): Promise<void> {
    const { introduce = '', url = '', note, image_alt, aid = '' } = state.ad3[0]
    if (introduce !== 'coupon') return trans(introduce, url, note, image_alt, aid)
    if (!user.value) return void open('/pages/login/login')
    const claim = { php: 'promotioncoupon', action: 'get', type: 'promotion_coupun' }
    const { appkey } = globalState
    const coupon = { cid: url, did: aid, username: username(), appkey, sign_type: 'md5' }
    if (!(await askService({ ...claim, ...coupon })).ok) return
    showToast('领取成功')
    close()
    emit('freshen', { mes: true })
  }

  /** The puzzle pops up once while the app runs. */
  function GoNftbag(): void {
    state.nftmask = 1
    void open('/pages/nftbag/nftbag')
  }

  function setGuida(): void {
    state.guidaflag = false
    setStorage('guida', appVersion)
  }

  /** Opens a page that the home tab leads to; some need a user. */
  function visit(target: Route, login = false): void {
    if (login && !user.value) return void open('/pages/login/login')
    if (target === '/pages/gjzdraw/gjzdraw') pointReport('hw_home,hw_home_unique,hw_home_unique7')
    const isPartner = String(state.member?.is_hhr) === '1'
    void open(
      target === '/pages/hhrCenter/hhrCenter' && !isPartner ? '/pages/lnzCome/lnzCome' : target,
    )
  }

  return {
    ...toRefs(state),
    birthday,
    birthadyCheck,
    birthday_data,
    birthadyOk,
    nowList,
    secondsToDraw,
    close,
    followAd,
    GoNftbag,
    setGuida,
    visit,
  }
}

/** The page's state and what can be done on it, for its parts. */
export type Home = Reactive<ReturnType<typeof useIndex>>

const username = () => user.value?.username ?? ''

/** Asks for one part of the page, which stays as it is when nothing comes. */
async function ask<Data>(parameters: Parameters): Promise<Data | undefined> {
  const request = { ...parameters, appkey: globalState.appkey, sign_type: 'md5' }
  const reply = await askService<Data>(request, { refusal: false })
  return reply.ok ? reply.data : undefined
}
