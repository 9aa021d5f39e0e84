import { type Code, isCode, type UnreadList } from '@rules/codes'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { loginExpired } from '@rules/answers'
import type { OrderRecord } from '@rules/orderRecord'
import { type Pickup, withinTwoHours } from '@rules/pickup'
import { askList, askPart, askService, notDone } from '@/common/askService'
import { askAddresses } from '@/common/account/account'
import { askCustomerService } from '@/common/help/customerService'
import { askBenefits, type Benefit } from '@/common/membership/benefits'
import { useCancelPickup } from '@/common/pickup/useCancelPickup'
import { usePickupForm } from '@/common/pickup/usePickupForm'
import { readList } from '@/common/readAnswer'
import { globalState } from '@/common/state'
import { askPartner, partnerState } from '@/common/referral/partner'
import { phoneValues } from '@/common/trade/phones'
import { askBook, useApplianceAddress } from '@/common/trade/useApplianceAddress'
import { signed, who } from '@/common/who'
import { dialogs } from '@/platform/dialogs'
import { open, redirect } from '@/platform/pages'
import { useCharityOffer } from '@/components/pickup/charity-offer/charity-offer'
import { useAddarea } from '@/pages/booking/addarea/addarea'
import { useFatie } from '@/pages/community/fatie/fatie'
import { usePutQuestion } from '@/pages/community/PutQuestion/PutQuestion'
import { useTuqzzx } from '@/pages/community/tuqzzx/tuqzzx'
import { useAskadd } from '@/pages/help/askadd/askadd'
import { useStarshow } from '@/pages/charity/starshow/starshow'
import { usePearlPlanIndex } from '@/pages/charity/PearlPlanIndex/PearlPlanIndex'
import { buttonOf, useBenefitseExplain } from '@/pages/membership/benefitseExplain/benefitseExplain'
import { usePhonePay } from '@/pages/membership/phonePay/phonePay'
import { useVideoVip } from '@/pages/membership/videoVip/videoVip'
import { usePickups } from '@/pages/records/jilu/pickups/pickups'
import { useLnzCome } from '@/pages/referral/lnzCome/lnzCome'
import { useShare } from '@/pages/referral/share/share'
import { useMilepostIndex } from '@/pages/rewards/MilepostIndex/MilepostIndex'
import { useDraw } from '@/pages/rewards/draw/draw'
import { useSignIn } from '@/pages/rewards/qiandao/signIn'
import { useCarorder } from '@/pages/mall/carorder/carorder'
import { useOrder } from '@/pages/mall/order/order'
import { usePtorder } from '@/pages/mall/ptorder/ptorder'
import { useAppliances } from '@/pages/trade/Appliances/Appliances'
import { useHomeServicePlaceOrder } from '@/pages/trade/HomeServicePlaceOrder/HomeServicePlaceOrder'
import { useLuxuryGoodsYuyue } from '@/pages/trade/luxuryGoodsYuyue/luxuryGoodsYuyue'
import { useMobileinquiry } from '@/pages/trade/mobileinquiry/mobileinquiry'
import { answerWith } from './calls'
import { logIn, logInByWeixin } from './logIn'
import { openPage } from './openPage'

vi.mock('@/platform/payment', async (original) => {
  const payment = await original<typeof import('@/platform/payment')>()
  const payWithAlipay = async (order: string) => {
    await payment.transferMoney(order)
    return { code: payment.paidCode, data: { code: payment.paidCode } }
  }
  return { ...payment, payWithAlipay }
})

/** What a user orders, pays, claims or publishes with one tap. */
interface Wish {
  /** the endpoint whose answer gets lost */
  sends: string
  /** opens the page and fills it in, always alike unless it `isOther`; gives its button */
  fillIn: (isOther: boolean) => Promise<() => unknown>
  /** how often it has happened, as the service tells it */
  count: () => Promise<number>
  /** fails unless the page says that it is done */
  proveSaid: () => void
  /** each user gets it once, or once a day */
  comesOnce?: true
  /**
   * more than one may be wanted: the user is asked first where one is there already, but not about
   * what is still to be paid
   */
  again?: 'asks' | 'pays'
}

const given: string[] = []
let draw: ReturnType<typeof useDraw>
let signIn: ReturnType<typeof useSignIn>
let share: ReturnType<typeof useShare>
let benefits: ReturnType<typeof useBenefitseExplain>

const today = new Date().toLocaleDateString('sv')
const date = new Date(Date.now() + 86_400_000).toLocaleDateString('sv')

const wishes: Record<string, Wish> = {
  'a pickup': pickupAt({ date, brandtime: '14:00-16:00' }),
  // its times are others each minute
  'a pickup within two hours': pickupAt({ date: today, brandtime: withinTwoHours }),
  'the cash of a pickup': {
    sends: 'brand/changefixedwelfare',
    async fillIn() {
      given.length = 0
      const id = (await askPickups(1))[0]?.id ?? (await bookForCash())
      const { logic } = openPage(() =>
        useCharityOffer({ id: () => id, onKept: () => {}, onGiven: (kind) => given.push(kind) }),
      )
      return () => logic.handleTagClick('current')
    },
    count: async () =>
      (await askPickups(1)).filter(({ fixed_type }) => fixed_type !== 'fixed_fufei').length,
    proveSaid: () => expect(given).toHaveLength(1),
    comesOnce: true,
  },
  'a cancellation': {
    sends: 'brand/delete',
    async fillIn() {
      given.length = 0
      const id = (await askPickups(1, '0,110'))[0]?.id ?? (await bookForCash())
      const { logic } = openPage(() => usePickups(() => given.push('back')))
      Object.assign(logic.id, { value: id })
      logic.delson.value = '其他原因'
      return logic.del
    },
    count: async () => (await askPickups(1, '110')).length,
    proveSaid: () => expect(given).toHaveLength(1),
    comesOnce: true,
  },
  'an address': {
    sends: 'user/addaddress',
    async fillIn() {
      dialogs.modals = []
      const { logic } = openPage(useAddarea)
      await vi.waitFor(() => expect(logic.name.value).toBe('陈小鹭'))
      logic.inputValue.value = '文三路100号'
      logic.bindChange({ province: '浙江省', city: '杭州市', district: '西湖区' })
      return logic.submit
    },
    count: async () => (await askAddresses({}))!.length,
    proveSaid: () => expect(dialogs.modals.at(-1)?.content).toBe('地址添加成功'),
  },
  'an appliance': {
    sends: 'kvt/form',
    again: 'asks',
    async fillIn(isOther) {
      const { logic } = openPage(useAppliances)
      const { appliance, userAddres, pickup, subs } = logic
      appliance.open()
      const { questions, answers, choose } = appliance.conditions
      while (!appliance.price.value) {
        await vi.waitFor(() => expect(questions.value.length).toBeGreaterThan(answers.value.length))
        const place = answers.value.length
        choose(place, questions.value[place].options[0])
        await vi.waitFor(() =>
          expect(appliance.price.value || questions.value[place + 1]).toBeTruthy(),
        )
      }
      appliance.tjChoose()
      await vi.waitFor(() => expect(userAddres.value).toBeDefined())
      pickup.value = { date, brandtime: isOther ? '下午(12:00-19:00)' : '上午(09:00-12:00)' }
      return subs
    },
    count: countPickups,
    proveSaid: () => expect(open).toHaveBeenCalledWith('/pages/bookqr/bookqr', expect.anything()),
  },
  'a phone': {
    sends: 'ostravin/create',
    again: 'asks',
    async fillIn(isOther) {
      globalState.phonekey = [11, 21, 31, 41, 51, 61, 71].map((id) => ({
        ids: [`${id}`],
        names: [],
      }))
      const { logic } = openPage(useMobileinquiry, { productId: '24' })
      await vi.waitFor(() => expect(logic.main.value && logic.address.value).toBeTruthy())
      logic.pickup.value = { date, brandtime: isOther ? '10:00-12:00' : '8:00-10:00' }
      return logic.order
    },
    count: () =>
      countPages((page) =>
        askList('ostravin/recycleorder', { ...who('username'), page, ...phoneValues() }),
      ),
    proveSaid: () =>
      expect(redirect).toHaveBeenCalledWith('/pages/mobileqr/mobileqr', expect.anything()),
  },
  'an appraisal': {
    sends: 'luxury/make_order',
    again: 'asks',
    async fillIn(isOther) {
      const bag = { name: '1002', name_li: '洛莎 Lossa', name_li_id: '310' }
      const { logic } = openPage(useLuxuryGoodsYuyue, bag)
      logic.note.value = isOther ? '带子磨损' : ''
      await vi.waitFor(() => expect(logic.picture_spec.value).not.toEqual([]))
      for (const view of logic.picture_spec.value) view.icon_new = '/uploads/bag.jpg'
      return logic.tj
    },
    count: () =>
      countPages((page) => askList('luxury/order_list', { ...who('username'), page, status: 0 })),
    proveSaid: () =>
      expect(open).toHaveBeenCalledWith(
        '/pages/luxuryGoodsOrdershow/luxuryGoodsOrdershow',
        expect.anything(),
      ),
  },
  'an address for appliances': {
    sends: 'user/addaddress',
    async fillIn() {
      dialogs.modals = []
      const region = { province: '上海市', city: '上海市', district: '徐汇区' }
      const { logic } = openPage(() => useApplianceAddress(region))
      const contact = { name: '陈小鹭', phone: '13800000001', adres: '漕溪北路398弄12号' }
      for (const [name, text] of Object.entries(contact)) {
        logic[name as keyof typeof contact].value = text
      }
      logic.bindChange(region)
      return logic.addSubmit
    },
    count: async () => (await askBook())!.length,
    proveSaid: () => expect(dialogs.modals.at(-1)?.content).toBe('添加成功'),
  },
  'a home service': {
    sends: 'housekeep/make_order',
    again: 'asks',
    async fillIn(isOther) {
      const { logic } = openPage(useHomeServicePlaceOrder, { fatherId: '1', childId: '11' })
      const { answer: visits } = logic.days
      await vi.waitFor(() => expect(visits.value && logic.choose_sku.value).toBeTruthy())
      logic.merchants.position.value = '漕溪北路'
      logic.merchants.latitude.value = 31.19
      logic.merchants.longitude.value = 121.43
      await logic.merchants.refresh()
      logic.timeRanges(visits.value![isOther ? 2 : 1])
      logic.phone.value = '13800000001'
      logic.address.value = '漕溪北路398弄12号'
      return logic.submit
    },
    count: () =>
      countPages((page) =>
        askList('housekeep/order_list', { ...who('username'), page, status: 0 }),
      ),
    proveSaid: () =>
      expect(open).toHaveBeenCalledWith(
        '/pages/HomeServiceOrderShow/HomeServiceOrderShow',
        expect.anything(),
      ),
  },
  "today's sign-in": {
    sends: 'user/qiandao',
    async fillIn() {
      signIn = openPage(() => useSignIn(() => {})).logic
      await vi.waitFor(() => expect(signIn.state.isKnown).toBe(true))
      return signIn.getqiandao
    },
    count: async () =>
      Number((await askPart<{ thisturn: number }>('user/getsigninfo', who('username')))!.thisturn),
    proveSaid: () => expect(signIn.active.value).toBe(true),
    comesOnce: true,
  },
  'a card of the draw': {
    sends: 'promotionjgg/prize_draw',
    async fillIn() {
      // a new user has two cards then
      await askService('user/qiandao', who('username', 'auth'), { refusal: false })
      await askService('user/task', who('username', 'auth'))
      draw = openPage(useDraw).logic
      await vi.waitFor(() => expect(draw.times.value).toBeGreaterThan(0))
      draw.isArmed.value = true
      return () => draw.check(4)
    },
    async count() {
      const kinds = ['cardpack/mall', 'cardpack/other']
      const found = kinds.map((kind) =>
        askPart<{ counts: number }>(kind, signed('username', 'auth')),
      )
      return (await Promise.all(found)).reduce((sum, one) => sum + Number(one!.counts), 0)
    },
    proveSaid: () => expect(draw.isArmed.value).toBe(false),
    comesOnce: true,
  },
  'water for the tree': {
    sends: 'promotionmilestone/order',
    async fillIn() {
      const { logic } = openPage(useMilepostIndex)
      await vi.waitFor(() => expect(logic.showData.value).toBeDefined())
      // what the page knew when it was left
      logic.showData.value = { ...logic.showData.value!, can_qiandao: '1' }
      return logic.qiandao
    },
    count: async () =>
      (await askList('promotionmilestone/record', { ...who('username'), id: 1 }))!.length,
    proveSaid: () => expect(dialogs.toast?.text).toBe('浇水成功'),
    comesOnce: true,
  },
  'some goods': {
    sends: 'mall/order',
    again: 'pays',
    async fillIn(isOther) {
      const { logic } = openPage(useOrder, { itemid: '805', s1: '默认规格' })
      await vi.waitFor(() => expect(logic.areCouponsKnown.value).toBe(true))
      logic.content.value = isOther ? '放在门口' : ''
      return logic.submit
    },
    count: countMallOrders,
    proveSaid: proveBought,
  },
  'something in the cart': {
    sends: 'mall/order',
    async fillIn() {
      if (!(await askAddresses({}))!.length) {
        const region = { province: '上海市', city: '上海市', district: '徐汇区' }
        const contact = { truename: '陈小鹭', telephone: '13800000001', address: '漕溪北路1号' }
        await askService('user/addaddress', { ...region, ...contact })
      }
      const { logic } = openPage(useCarorder, { key: '1204' })
      await vi.waitFor(() => expect(logic.main.value && logic.address.value).toBeTruthy())
      await vi.waitFor(() => expect(logic.isBusy.value).toBe(false))
      return logic.submit
    },
    count: countMallOrders,
    proveSaid: proveBought,
    // what was bought lies there no more
    comesOnce: true,
  },
  'a group buy': {
    sends: 'mall/order',
    again: 'pays',
    async fillIn(isOther) {
      const { logic } = openPage(usePtorder, { itemid: '322', s1: '无规格' })
      await vi.waitFor(() => expect(logic.main.value && logic.address.value).toBeTruthy())
      logic.content.value = isOther ? '放在门口' : ''
      return logic.submit
    },
    count: countMallOrders,
    proveSaid: proveBought,
  },
  "a member's birthday gift": {
    sends: 'membervip/getinterest',
    async fillIn() {
      const profile = { nickname: '小鹭', birthday: `1990${today.slice(4)}` }
      await askService('homepage/edit', { ...who('username', 'auth'), ...profile })
      benefits = openPage(useBenefitseExplain).logic
      await vi.waitFor(() => expect(birthdayGift()).toBeDefined())
      return () => benefits.act(birthdayGift()!)
    },
    count: async () =>
      Number(isCode((await askBenefits())!.find(isBirthdayGift)!.interest_status, 2)),
    proveSaid: () => expect(buttonOf(birthdayGift()!).text).toBe('已领取'),
    comesOnce: true,
  },
  'a post': {
    sends: 'club/add',
    async fillIn() {
      const { logic } = openPage(useFatie, { gid: '304', exscale: '我的环保日常' })
      logic.content.value = '阳台上的旧衣服，今天都有了去处'
      return logic.textsave
    },
    count: () => countWritten('mypublish'),
    proveSaid: proveTold,
  },
  'a question to the neighbours': {
    sends: 'club/add',
    async fillIn() {
      const { logic } = openPage(usePutQuestion)
      logic.content.value = '羽绒服要不要先洗一遍？'
      return logic.textsave
    },
    count: () => countWritten('mypublish'),
    proveSaid: proveTold,
  },
  'a comment': {
    sends: 'club/comment',
    async fillIn() {
      const { logic } = openPage(useTuqzzx, { itemid: '8801' })
      logic.pl.value = '写得真好'
      return logic.tjsave
    },
    count: () => countWritten('myreply'),
    proveSaid: proveTold,
  },
  'a message for a team': {
    sends: 'promotionstar/comment',
    async fillIn() {
      const { logic } = openPage(useStarshow, { itemid: '601' })
      await vi.waitFor(() => expect(logic.main.value).toBeDefined())
      logic.content.value = '这个月又整理出两大包'
      return logic.post
    },
    count: async () =>
      readList(
        (await askPart<{ comment?: UnreadList<object> }>('promotionstar/show', { pid: '601' }))!
          .comment,
      ).length,
    proveSaid: proveTold,
  },
  'a complaint': {
    sends: 'ask/add',
    async fillIn() {
      const { logic } = openPage(useAskadd)
      await vi.waitFor(() => expect(logic.types.value.length).toBeGreaterThan(0))
      logic.typeid.value = '491'
      logic.content.value = '订单称重少了一半，请帮忙核对'
      return logic.textsave
    },
    count: () =>
      countPages(
        async (page) => (await askCustomerService<unknown[]>('ask/list', { page }, {})).data,
      ),
    proveSaid: proveTold,
  },
  "a captain's team": {
    sends: 'envcash/bind_lnz',
    async fillIn() {
      share = openPage(useShare).logic
      share.code.value = '660812'
      return share.enterCode
    },
    count: async () => {
      const request = { ...signed('username', 'auth', 'app'), channel: '', userid: '660812' }
      const found = await askPart<{ code: Code }>('envcash/lnz_scan_tip', request)
      return Number(isCode(found!.code, 4))
    },
    // who is in the team by then reads so
    proveSaid: () => expect(share.dialog.value).toMatch(/joined|member/),
    comesOnce: true,
  },
  'a place among the partners': {
    sends: 'envcash/qln_partner',
    async fillIn() {
      return openPage(useLnzCome).logic.incomeLnz
    },
    count: async () => Number(partnerState(await askPartner()) === 'active'),
    proveSaid: () => expect(open).toHaveBeenCalledWith('/pages/hhrCenter/hhrCenter', undefined),
    comesOnce: true,
  },
  'a gift to students': {
    sends: 'promotionzhenzhu/zzhelp',
    async fillIn() {
      const { gifts } = openPage(usePearlPlanIndex).logic
      await vi.waitFor(() => expect(gifts.offered).toBeDefined())
      gifts.openBox()
      Object.assign(gifts, { Donatetype: 'coins', heartNum: 2 })
      return gifts.give
    },
    count: async () => (await askList('promotionzhenzhu/userorderrecord', who('username')))!.length,
    proveSaid: proveThanked,
  },
  // these two come last, since they use up the coins
  'credit for a phone': {
    sends: 'liferecharge/mobilerecharge',
    async fillIn() {
      const { logic } = openPage(usePhonePay)
      await vi.waitFor(() =>
        expect([logic.lnb.value, logic.list.status.value]).toEqual([expect.any(Number), 'more']),
      )
      logic.value.value = '13912345678'
      logic.nums.value = 1
      return logic.money
    },
    count: () => countTopUps('charge'),
    proveSaid: () =>
      expect(open).toHaveBeenCalledWith('/pages/phoneSucceed/phoneSucceed', expect.anything()),
  },
  'a video membership': {
    sends: 'liferecharge/videorecharge',
    async fillIn() {
      const { logic } = openPage(useVideoVip)
      await vi.waitFor(() => expect(logic.lnb.value && logic.plans.value[0]).toBeDefined())
      logic.value.value = '13912345678'
      logic.skuid.value = logic.plans.value[0].skuid
      return logic.money
    },
    count: () => countTopUps('video'),
    proveSaid: () =>
      expect(open).toHaveBeenCalledWith('/pages/videoSueeccd/videoSueeccd', expect.anything()),
  },
}

/** The certificate opens; a gift whose answer got lost has at least its thanks. */
function proveThanked(): void {
  const certificate = '/pages/PearlPlanCertificate/PearlPlanCertificate'
  const isThanked = dialogs.toast?.text.includes('已经成功')
  dialogs.toast = undefined
  if (!isThanked) expect(open).toHaveBeenCalledWith(certificate, expect.anything())
}

/** What the user has written, as one of the two lists tells it. */
async function countWritten(action: 'mypublish' | 'myreply'): Promise<number> {
  return countPages((page) => askList(`club/${action}`, { ...who('username', 'auth'), page }))
}

/** A box says that it is published, and closes. */
function proveTold(): void {
  expect(dialogs.modals.pop()?.content).toContain('成功')
}

function countMallOrders(): Promise<number> {
  const { username: buyer, auth: token } = who('username', 'auth')
  return countPages((page) => askList('mall/orderlist', { buyer, token, status: '', page }))
}

const isBirthdayGift = ({ type }: Benefit) => type === 'birthday'
const birthdayGift = () => benefits.interests.value?.find(isBirthdayGift)

/** Those that were paid. */
function countTopUps(type: 'charge' | 'video'): Promise<number> {
  const request = { ...signed(), buyer: who('username').username, method: 'list', type }
  return countPages((page) => askList('liferecharge/mobilerecharge', { ...request, page }))
}

function proveBought(): void {
  const next = '/pages/mallsuccess/mallsuccess'
  expect(redirect).toHaveBeenCalledWith(next, expect.anything())
}

function pickupAt(pickup: Pickup): Wish {
  return {
    sends: 'form/add',
    again: 'asks',
    async fillIn(isOther) {
      const options = { order: () => ({}), onBooked: () => {}, success: () => ({}) }
      const { logic } = openPage(() => usePickupForm(options))
      await vi.waitFor(() => expect(logic.pickup).toBeDefined())
      Object.assign(logic, { scaleflag: isOther ? 2 : 1, pickup })
      return logic.formSubmit
    },
    count: countPickups,
    proveSaid: () => expect(redirect).toHaveBeenCalledWith('/pages/qr/qr', expect.anything()),
  }
}

function countPickups(): Promise<number> {
  return countPages((page) => askPickups(page))
}

async function askPickups(page: number, status = '0,101,102,103,104') {
  const values = { ...who('username', 'auth'), status, pagesize: 20 }
  const found = await askPart<{ list: UnreadList<Pick<OrderRecord, 'id' | 'fixed_type'>> }>(
    'brand/brandorder_new',
    { ...values, page },
  )
  return readList(found!.list)
}

async function bookForCash(): Promise<string> {
  const contact = { name: '陈小鹭', mobile: '13800000001', address: '漕溪北路398弄12号' }
  const region = { province: '上海市', city: '上海市', district: '徐汇区' }
  const order = { ...contact, ...region, date, weight: '5-10KG', fixed_type: 'fixed_fufei' }
  const { data } = await askService<{ brand_order_id: string }>('form/add', {
    ...signed('username'),
    ...order,
  })
  return data!.brand_order_id
}

/** How long a list is that comes page by page. */
async function countPages(ask: (page: number) => Promise<unknown[] | undefined>): Promise<number> {
  let sum = 0
  for (let page = 1; ; page++) {
    const { length } = (await ask(page))!
    if (!length) return sum
    sum += length
  }
}

test.each(Object.keys(wishes))(
  'where an expired login comes in the way of %s, it leads to the login',
  async (name) => {
    const { sends, fillIn, comesOnce } = wishes[name]
    await (comesOnce ? logInByWeixin(name) : logIn())
    const tap = await fillIn(false)
    answerWith(sends, () => Response.json({ isSucess: false, message: loginExpired }))
    dialogs.modals = []
    void tap()
    await vi.waitFor(() =>
      expect(dialogs.modals).toMatchObject([{ content: loginExpired, confirm: '重新登录' }]),
    )
    dialogs.modals[0].answer(false)
  },
)

const cases = Object.entries(wishes).flatMap(([name, { again }]) =>
  ['before', 'after'].flatMap((moment) =>
    ['knows', 'ignores'].flatMap((habit) =>
      [[0, 'the same'], [2, 'the same'], ...(again ? [[2, 'another']] : [])].map(
        ([minutes, next]) => [name, moment, habit, next, minutes] as const,
      ),
    ),
  ),
)

beforeAll(() => void vi.useFakeTimers({ toFake: ['Date'] }))
afterAll(() => void vi.useRealTimers())

test.each(cases)(
  '%s happens once: its answer got lost %s a service acted that %s the numbers; %s was wanted after %i minutes',
  async (name, moment, habit, next, minutes) => {
    const { sends, fillIn, count, proveSaid, comesOnce, again } = wishes[name]
    const connection = connect(sends, moment === 'after', habit === 'knows')
    dialogs.modals = []
    if (comesOnce) {
      await logInByWeixin([name, moment, habit, minutes].join())
    } else {
      await logIn()
      // an equal one from before is none of it
      void (await fillIn(false))()
      await vi.waitFor(proveSaid)
    }
    const before = await count()

    vi.mocked(redirect).mockClear()
    vi.mocked(open).mockClear()
    const tap = await fillIn(false)
    connection.breaks = true
    void tap()
    await vi.waitFor(() => expect(connection.isDown).toBe(true))
    expect(proveSaid).toThrow()

    vi.setSystemTime(Date.now() + Number(minutes) * 60_000)
    Object.assign(connection, { breaks: false, isDown: false })
    const isThere = moment === 'after'
    void (await fillIn(next === 'another'))()
    if (isThere && again === 'asks') {
      await vi.waitFor(() => expect(dialogs.modals.at(-1)?.content).toMatch(/^您之前/))
      expect(proveSaid).toThrow()
      expect(await count()).toBe(before + 1)
      dialogs.modals.at(-1)!.answer(true)
    }
    await vi.waitFor(proveSaid)
    const isMore = isThere && (again === 'asks' || next === 'another')
    expect(await count()).toBe(before + 1 + Number(isMore))
  },
)

test('a pickup that was cancelled and deleted is booked anew, though its first answer got lost', async () => {
  const { sends, fillIn, count, proveSaid } = wishes['a pickup']
  await logIn()
  const before = await count()
  const connection = connect(sends, true, true)
  connection.breaks = true
  void (await fillIn(true))()
  await vi.waitFor(() => expect(connection.isDown).toBe(true))
  Object.assign(connection, { breaks: false, isDown: false })

  const { id } = (await askPickups(1))[0]
  await openPage(useCancelPickup).logic({ id, cancelreason: '其他原因' })
  await askService('brand/delete_real', { ...signed('username'), id })
  expect(await count()).toBe(before)
  vi.mocked(redirect).mockClear()
  void (await fillIn(true))()
  await vi.waitFor(proveSaid)
  expect(await count()).toBe(before + 1)
})

test('a request that arrives late, after the next tap, books nothing more', async () => {
  const { sends, fillIn, count, proveSaid } = wishes['a pickup within two hours']
  await logIn()
  const before = await count()
  let arrive: (() => Promise<Response>) | undefined
  answerWith(sends, (serve) => {
    if (arrive) return serve()
    arrive = serve
    throw new TypeError('the connection broke')
  })
  void (await fillIn(true))()
  await vi.waitFor(() => expect(dialogs.toast?.text).toBe(notDone))
  // a service that hangs is waited for that long
  vi.setSystemTime(Date.now() + 90_000)
  void (await fillIn(true))()
  await vi.waitFor(proveSaid)
  await arrive!()
  expect(await count()).toBe(before + 1)
})

test.each([
  ['a pickup', 'brand/brandorder_new'],
  // it is placed by then, and not yet paid
  ['some goods', 'mall/orderlist'],
])('an answer that comes while a tap looks for %s orders nothing more', async (name, list) => {
  const { sends, fillIn, count, proveSaid } = wishes[name]
  await logIn()
  const before = await count()
  let arrive: (() => void) | undefined
  answerWith(sends, async (serve) => {
    if (!arrive) await new Promise<void>((resolve) => (arrive = resolve))
    return serve()
  })
  void (await fillIn(true))()
  await vi.waitFor(() => expect(arrive).toBeDefined())
  const tap = await fillIn(true)
  answerWith('alisign/get_sign', async (serve) => {
    await new Promise((resolve) => setTimeout(resolve, 200))
    return serve()
  })
  answerWith(list, async (serve) => {
    const found = await serve()
    arrive!()
    await new Promise((resolve) => setTimeout(resolve, 50))
    return found
  })
  vi.mocked(redirect).mockClear()
  void tap()
  await vi.waitFor(proveSaid)
  expect(await count()).toBe(before + 1)
})

/** A connection that breaks with the next request to an endpoint, before or after the service acts. */
function connect(endpoint: string, acts: boolean, knowsNumbers: boolean) {
  const connection = { breaks: false, isDown: false }
  const serve = vi.mocked(fetch).getMockImplementation()!
  vi.mocked(fetch).mockImplementation(async (url, request) => {
    if (connection.isDown) throw new TypeError('no connection')
    const headers = new Headers(request?.headers)
    if (!knowsNumbers) headers.delete('Idempotency-Key')
    return serve(url, { ...request, headers })
  })
  answerWith(endpoint, async (ask) => {
    if (connection.breaks && !acts) connection.isDown = true
    const answer = await ask()
    connection.isDown = connection.breaks
    if (connection.breaks) throw new TypeError('the connection broke')
    return answer
  })
  return connection
}
