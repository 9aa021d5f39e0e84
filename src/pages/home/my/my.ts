import { reactive, toRefs } from 'vue'
import { writeQuery } from '@rules/signature'
import { pointReport } from '@/common/api'
import { askService } from '@/common/askService'
import { openPartnerCentre } from '@/common/partner'
import { type Envelope, MD5, type Parameters } from '@/common/request'
import { asUser, jilu as openRecords, open } from '@/common/routes'
import { globalState } from '@/common/state'
import { forgetWithUser, user, type UserRecord } from '@/common/user'
import { askUserInfo, type UserInfo } from '@/common/userInfo'
import type { Advertisement } from '@/components/my-swiper/my-swiper.vue'
import { onShow, usePage } from '@/platform/page'
import { request } from '@/platform/request'

/** What the user has won; a guest gets the pictures. */
export interface Attainment {
  medelcount?: number
  all_medalcount?: number
  show_medals?: string[]
  zhengshucount?: number
  exchange_medal_label?: string
}

/** Goods for members. */
export interface MemberGood {
  itemid: string
  title: string
  thumb: string
  /** in coins, and the same after the member's discount or the empty text */
  price: number
  points_discount_price: number | ''
  /** 1: the user's member level may have it; `vip` is the one that it takes */
  status: number
  vip: number
  /** "0": free shipping */
  fee_status: string
}

/** What goes with the account. */
const ofNobody = () => ({
  member: undefined as UserInfo | undefined,
  /** reward money in yuan */
  fufei_amount: 0 as number | string,
  /** the address of the certificate's picture */
  zs: '',
  allAttainment: {} as Attainment,
  vipMall: [] as MemberGood[],
  /** whether the rule of the avoided emissions lies over the page */
  active: false,
})

export function useMy() {
  const { query } = usePage()
  if (query.channelId) globalState.channel = query.channelId
  pointReport(
    'global_user,global_user_unique,global_new_user_unique,person_center_browse,person_center_browse_unique',
  )

  const state = reactive({
    ...ofNobody(),
    ad2: [] as Advertisement[],
    /** whether a rise or a fall of the member level may still be announced */
    vip_up_flag: true,
    vip_down_flag: true,
  })
  /** "1" tells the service that the user has seen the announcement */
  let is_pop = '0'
  let shows = 0

  forgetWithUser(state, ofNobody)

  onShow(() => {
    shows++
    const { app, appkey, channel } = globalState
    const { username = '', token: auth = '' } = user.value ?? {}
    const who = { username, merchant_id: 1, app }

    load<{ ad?: Advertisement[] }>(
      { php: 'mall', action: 'list', adid: 102, app, channel, username },
      (data) => (state.ad2 = data?.ad ?? []),
    )
    load<Attainment>(
      { php: 'user', action: 'attainment', ...who, auth },
      (data) => (state.allAttainment = data ?? {}),
    )
    if (!user.value) return

    void askService({ php: 'member', action: 'login', username, token: auth }, { refusal: false })
    void info()
    void getCredential(user.value)
    const signed = { ...who, appkey, sign_type: 'md5' }
    load<MemberGood[]>(
      { php: 'membervip', action: 'vipmalllist', ...signed },
      (data) => (state.vipMall = data ?? []),
    )
    load<{ fufei_amount?: number }>(
      {
        php: 'credit',
        action: 'exchangelist',
        username,
        merchant_id: 1,
        appkey,
        version: 3,
        sign_type: 'md5',
      },
      (data) => (state.fufei_amount = data?.fufei_amount ?? ''),
    )
  })

  /** Asks for one part of the page; without an answer for this show, the part stays as it is. */
  function load<Data>(parameters: Parameters, use: (data?: Data) => void): void {
    const show = shows
    void askService<Data>(parameters, { refusal: false }).then((reply) => {
      if (reply.ok && show === shows) use(reply.data)
    })
  }

  async function info(): Promise<void> {
    const show = shows
    const values = { is_pop, version: 2, app: globalState.app }
    const member = await askUserInfo(values, { loading: '加载中' })
    if (!member || show !== shows) return
    state.member = member
    is_pop = '0'
  }

  /** The certificate lies apart from the service's other answers, and has no signature to check. */
  async function getCredential({ username }: UserRecord): Promise<void> {
    const show = shows
    const values = { appkey: globalState.appkey, type: 'clothes', username, version: 3 }
    const signed = `${writeQuery(values)}&sign=${MD5(values)}`
    const url = `${globalState.config}/member/zhengshu.php?${signed}`
    const answer = await request<Envelope<string>>({ url }).catch(() => undefined)
    if (answer?.data?.isSucess && show === shows) state.zs = answer.data.data ?? ''
  }

  /** The user has seen that the level rose, and goes on to what it brings. */
  function uppop(): void {
    is_pop = '1'
    state.vip_up_flag = false
    void info()
    void open('/pages/vipBenefitse/vipBenefitse')
  }

  /** The user has seen that the level fell. */
  function downpop(): void {
    is_pop = '1'
    state.vip_down_flag = false
    void info()
  }

  function goyuyue(): void {
    downpop()
    void open('/pages/yuyue/yuyue', { mallType: '1' })
  }

  function goScore(): void {
    downpop()
    void open('/pages/score/score')
  }

  function goVip(): void {
    pointReport(
      'person_center_member_equity_entry_click,person_center_member_equity_entry_click_unique',
    )
    void open('/pages/vipBenefitse/vipBenefitse')
  }

  function incomeHhr(origin?: 'fl'): void {
    openPartnerCentre(state.member, () => {
      if (origin === 'fl') pointReport('my_redirect_recruit_unique')
    })
  }

  /** The user's pickups: 0 all, 3 the finished ones. */
  function jilu(part: number): void {
    Object.assign(globalState, { jilutype: 0, jilushow: part })
    openRecords()
  }

  /** The user's orders in the mall. */
  function mydd(part: number): void {
    Object.assign(globalState, { jilutype: 1, ordershow: part })
    openRecords()
  }

  function good({ itemid, status }: MemberGood): void {
    void open('/pages/good/good', { itemid, ban: Number(status) === 1 ? '0' : '1' })
  }

  return {
    ...toRefs(state),
    uppop,
    downpop,
    goyuyue,
    goScore,
    goVip,
    incomeHhr: (origin?: 'fl') => asUser(() => incomeHhr(origin)),
    jilu,
    mydd,
    good,
    co2ruler: () => (state.active = !state.active),
  }
}
