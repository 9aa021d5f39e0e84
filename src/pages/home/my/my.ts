import { reactive, toRefs } from 'vue'
import { isCode, type UnreadList } from '@rules/codes'
import { writeQuery } from '@rules/signature'
import type { Advertisement } from '@/common/advertisement'
import { pointReport } from '@/common/api'
import { askPart, askService, readReply } from '@/common/askService'
import { type Attainment, askAttainment } from '@/common/achievements/attainment'
import { loadOnShow } from '@/common/loadOnShow'
import { readList } from '@/common/readAnswer'
import { openPartnerCentre } from '@/common/referral/partner'
import { askMemberGoods, type MemberGood } from '@/common/membership/memberGoods'
import { type Envelope, MD5 } from '@/common/request'
import { asUser, jilu, open, openPickups } from '@/common/routes'
import { globalState } from '@/common/state'
import { forgetWithUser, user } from '@/common/user'
import { askUserInfo, type UserInfo } from '@/common/account/userInfo'
import { signed, who } from '@/common/who'
import { onShow } from '@/platform/page'
import { request } from '@/platform/request'

interface Wallet {
  /** reward money in yuan */
  fufei_amount?: number | string
}

/** What goes with the account. */
const ofNobody = () => ({
  member: undefined as UserInfo | undefined,
  fufei_amount: undefined as number | string | undefined,
  /** the address of the certificate's picture */
  zs: '',
  allAttainment: undefined as Attainment | undefined,
  vipMall: [] as MemberGood[],
  /** whether the rule of the avoided emissions lies over the page */
  active: false,
})

export function useMy() {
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

  forgetWithUser(state, ofNobody)

  const { app } = globalState

  onShow(() => {
    if (!user.value) return
    const { username, token } = user.value
    void askService('member/login', { username, token }, { refusal: false })
  })
  const info = loadOnShow(
    async () => {
      const values = { is_pop, version: 2, app }
      // the next request alone tells it, unless that one got lost
      is_pop = '0'
      const member = await askUserInfo(values, { loading: '加载中' })
      if (!member) is_pop = values.is_pop
      return member
    },
    (member) => (state.member = member),
  )
  loadOnShow(
    () => {
      const slot = { adid: 102, app, channel: globalState.channel }
      return askPart<{ ad?: UnreadList<Advertisement> }>('mall/list', {
        ...slot,
        ...who('username'),
      })
    },
    ({ ad }) => (state.ad2 = readList(ad)),
  )
  loadOnShow(askAttainment, (attainment) => (state.allAttainment = attainment))
  loadOnShow(getCredential, (address) => (state.zs = address))
  loadOnShow(
    async () => user.value && askMemberGoods(),
    (goods) => (state.vipMall = goods),
  )
  loadOnShow(
    async () => {
      if (!user.value) return undefined
      const reply = await askService<Wallet>(
        'credit/exchangelist',
        { ...signed('username', 'auth'), version: 3, merchant_id: 1 },
        { refusal: false },
      )
      // the sum counts whatever else the answer says
      return reply.data ?? undefined
    },
    ({ fufei_amount = '' }) => (state.fufei_amount = fufei_amount),
  )

  /** The certificate lies apart from the service's other answers, and has no signature to check. */
  async function getCredential(): Promise<string | undefined> {
    if (!user.value) return undefined
    const values = { ...who('username', 'appkey'), type: 'clothes', version: 3 }
    const signedValues = `${writeQuery(values)}&sign=${MD5(values)}`
    const url = `${globalState.config}/member/zhengshu.php?${signedValues}`
    const answer = await request<Envelope<string>>({ url }).catch(() => undefined)
    return answer && readReply(answer.data).ok ? answer.data.data : undefined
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

  /** Leads to the partners' centre; `fl` is the entry among the benefits. */
  function incomeHhr(origin?: 'fl'): void {
    openPartnerCentre(state.member, () => {
      if (origin === 'fl') pointReport('my_redirect_recruit_unique')
    })
  }

  /** The user's orders in the mall. */
  function mydd(part: number): void {
    Object.assign(globalState, { jilutype: 1, ordershow: part })
    jilu()
  }

  function good({ itemid, status }: MemberGood): void {
    void open('/pages/good/good', { itemid: String(itemid), ban: isCode(status, 1) ? '0' : '1' })
  }

  return {
    ...toRefs(state),
    uppop,
    downpop,
    goyuyue,
    goScore,
    goVip,
    incomeHhr: (origin?: 'fl') => asUser(() => incomeHhr(origin)),
    jilu: openPickups,
    mydd,
    good,
    co2ruler: () => (state.active = !state.active),
  }
}
