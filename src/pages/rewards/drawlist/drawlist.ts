/*
 * Holds the state and the actions of a page that lists a user's benefits as coupons, goods, red
 * packets and others. Each kind loads its own answer, and the first three split it into a list and
 * a count for each state. A row's button names an act, which opens a page or a dialog, or keeps
 * the row in `prize` or `pet`. `ems` and `adoptorder` read that ref, so it has to be filled before
 * they run; after a success they empty it and load the kind again.
 */
import { computed, reactive, ref, shallowRef } from 'vue'
import { cardRefused } from '@rules/answers'
import { isCode, type UnreadList } from '@rules/codes'
import { useLoginOnce } from '@/common/account/useLoginOnce'
import { askListPart, askService, type Options, showRefusal } from '@/common/askService'
import { claimCoupon, type Coupon } from '@/common/mall/coupons'
import { readList } from '@/common/readAnswer'
import type { Recipient } from '@/common/rewards/recipient'
import { isClaimed, useWonGoods } from '@/common/rewards/wonGoods'
import { kefu, open } from '@/common/routes'
import { useBusy } from '@/common/useBusy'
import { useClaim } from '@/common/useClaim'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { useWish } from '@/common/useWish'
import { signed, who } from '@/common/who'
import { showToast } from '@/platform/dialogs'
import { usePage } from '@/platform/page'
import {
  type Act,
  formatWeight,
  type GoodsBenefit,
  type OtherBenefit,
  type RedPacket,
} from './rows'

/** What the service sends of one kind: how many there are, and a list for each state. */
interface Pack<Item> {
  counts?: number
  count1?: number
  count2?: number
  count3?: number
  list1?: UnreadList<Item>
  list2?: UnreadList<Item>
  list3?: UnreadList<Item>
}

/** One kind of benefits, asked for whenever the page is shown. */
function useKind<Answer extends object>(action: string, app: Partial<Record<'app', string>>) {
  const ask = (options: Options) => {
    const values = { ...app, ...signed('username', 'auth'), merchant_id: 1 }
    return askListPart<Answer>(`cardpack/${action}`, values, options)
  }
  // `ask` goes along with the loaded answer, so that `claimPet` can look at the rows with options
  // of its own, without replacing what the page shows.
  return { ...useOwnAnswer(() => ask({ refusal: 'login' })), ask }
}

/** A kind whose benefits are sorted by their state, of which one shows. */
function useStates<Item>(action: string, first = 0, app = who('app') as { app?: string }) {
  const kind = useKind<Pack<Item>>(action, app)
  // Counts from 0 while the service's fields count from 1: state 1 shows `list2`, whose number is
  // `count2`.
  const state = ref(first)
  const counts = computed(() => {
    const { count1, count2, count3 } = kind.answer.value ?? {}
    // A missing count gives NaN here, which `||` turns into 0.
    return [count1, count2, count3].map((count) => Number(count) || 0)
  })
  const list = computed<Item[]>(() => {
    const { list1, list2, list3 } = (kind.answer.value ?? {}) as Pack<Item>
    return readList([list1, list2, list3][state.value])
  })
  // `reactive` unwraps the refs, so `coupons.list` is read without `.value`. Taking `list` out by
  // destructuring would give a value that no longer follows the state.
  return reactive({ ...kind, state, counts, list })
}

export function useCardPack() {
  const { index = 0, entityTab = 0 } = usePage().query
  useLoginOnce()

  // The query brings text, and `adoptorder` compares the tab with the number 1: left as '1', a
  // gift would be sent as an adoption.
  const tab = ref(Number(index))
  const coupons = useStates<Coupon>('coupon')
  const goods = useStates<GoodsBenefit>('mall', Number(entityTab))
  // Red packets are asked for without the `app` value that the other kinds send.
  const packets = useStates<RedPacket>('redpacket', 0, {})
  const others = reactive(
    useKind<{ counts?: number; lists?: UnreadList<OtherBenefit> }>('other', who('app')),
  )

  const { isBusy, once } = useBusy()

  const couponkey = ref('')
  const { fulfil: redeem, follow } = useWish({
    name: 'code',
    async send(card_number: string) {
      const request = { ...signed('username', 'auth'), card_number }
      // `cashcoupon` shows a refusal itself, partly in other words, so the request leaves that to
      // it.
      const options = { refusal: false } as const
      const reply = await askService<object>('promotioncoupon/cardtocoupon', request, options)
      return { ...reply, message: reply.message || '兑换失败，请稍后重试' }
    },
  })
  /**
   * Turns the number of a printed card into a coupon. The service takes it once; no list tells which
   * coupon it has brought, so after a lost answer the user looks.
   */
  const cashcoupon = once(async () => {
    const end = await redeem(couponkey.value)
    if (!end) return coupons.load()
    if ('refusal' in end) {
      // Only a message equal to `cardRefused` is reworded. For any other, the spread of `false`
      // adds nothing and the refusal keeps its own words.
      const isWrong = end.refusal.message === cardRefused
      return showRefusal({ ...end.refusal, ...(isWrong && { message: '兑换码错误或已被使用！' }) })
    }
    await follow(async () => {
      showToast('兑换成功！', 'success')
      // Emptied only after a success, so that a refused number stays in the field and can be
      // corrected.
      couponkey.value = ''
      await coupons.load()
    }, '兑换成功！')
  })
  // Loads the coupons again whatever `claimCoupon` returns, so the list is refreshed after a
  // failed claim too.
  const getCoupon = once(async (coupon: Coupon) => {
    await claimCoupon(coupon)
    await coupons.load()
  })

  /** what waits for somebody's name: a prize, or what a pet has brought */
  const prize = shallowRef<GoodsBenefit>()
  /** Has the goods that were won sent to an address. */
  const sendWonGoods = useWonGoods()
  const ems = once(async (to: Recipient) => {
    // `prize` was set by the act `showadd`. When sending fails it stays, so the user can try again
    // for the same goods.
    if (!(await sendWonGoods({ itemid: prize.value!.mall_order_id!, to }))) return
    prize.value = undefined
    await goods.load()
  })

  const pet = shallowRef<Pick<OtherBenefit, 'thumb' | 'title' | 'itemid'>>()
  const petContact = ref<Recipient>()
  const claimPet = useClaim<{ isGift: boolean; id: string; to: Recipient }>({
    name: 'pet',
    subject: ({ id }) => `pet ${id}`,
    send({ isGift, id, to: { name: truename, phone: mobile, address = '' } }) {
      // One form serves two requests: a gift with id '7' goes out as type 2 with `itemid` '7', an
      // animal with id '7' as type 1 with `aid` '7'.
      const request = {
        ...signed('username', 'auth'),
        mobile,
        truename,
        type: isGift ? 2 : 1,
        address,
        ...(isGift ? { itemid: id } : { aid: id }),
      }
      return askService('promotionanimal/adoptorder', request)
    },
    async isDone({ isGift, id }) {
      if (isGift) return isClaimed('itemid', id)
      // An adoption is looked up in a fresh answer: the row of type 'adopt' with this id has to
      // have status 2. Without such a row the result is undefined.
      const found = await others.ask({})
      const isIt = ({ type, itemid }: OtherBenefit) => type === 'adopt' && String(itemid) === id
      const row = readList(found?.lists).find(isIt)
      return row && isCode(row.status, 2)
    },
  })
  const adoptorder = once(async (to: Recipient) => {
    // Read once before the request, so that changing the tab meanwhile doesn't alter which kind is
    // loaded afterwards.
    const isGift = tab.value === 1
    if (!(await claimPet({ isGift, id: String(pet.value!.itemid), to }))) return
    pet.value = undefined
    petContact.value = undefined
    showToast('提交成功', 'success')
    await (isGift ? goods : others).load()
  })

  const showCustomModal = ref(false)

  const reward = reactive({ visible: false, weight: '', amount: '', brandorderid: '' })
  function openRewardModal(row: GoodsBenefit): void {
    const { order_weight, renew_bonus, brandorderid = '' } = row
    // Fills the object in place, since the page holds this very one. A weight of '2.5' shows as
    // 2.50, and a missing bonus as 0.
    Object.assign(reward, {
      visible: true,
      weight: formatWeight(order_weight),
      amount: String(renew_bonus || 0),
      brandorderid,
    })
  }
  function handleRewardView(): void {
    reward.visible = false
    void open('/pages/myWallet/myWallet')
  }

  // Being a record over `Act`, it doesn't compile until a new act has its entry here.
  const acts: Record<Act, (row: GoodsBenefit & RedPacket & OtherBenefit) => unknown> = {
    acgood: ({ mid = '', brandorderid }) =>
      open('/pages/acgood/acgood', { itemid: mid, yuyueid: brandorderid, type: 'renewstatus' }),
    showadd: (row) => (prize.value = row),
    OtherPet: (row) => (pet.value = row),
    showGetModal: () => (showCustomModal.value = true),
    openRewardModal,
    kefu,
    order: ({ mall_order_id = '' }) =>
      open('/pages/mallordershow/mallordershow', { itemid: mall_order_id }),
    redbag: ({ credit, brandorderid }) =>
      open('/pages/redbag/redbag', { credit: String(credit), itemid: brandorderid }),
    yuyue: () => open('/pages/yuyue/yuyue'),
    bill: () => open('/pages/bill/bill'),
  }

  /** Does what a row's button says. */
  function act(name: Act, row: GoodsBenefit | RedPacket | OtherBenefit): void {
    // The cast claims the fields of all three kinds at once. It holds as long as `rows.ts` gives a
    // row only acts whose fields that kind has, such as `redbag` for red packets.
    void acts[name](row as GoodsBenefit & RedPacket & OtherBenefit)
  }

  return {
    tab,
    coupons,
    goods,
    packets,
    others,
    isBusy,
    couponkey,
    cashcoupon,
    getCoupon,
    prize,
    ems,
    pet,
    petContact,
    adoptorder,
    showCustomModal,
    reward,
    handleRewardView,
    act,
  }
}
