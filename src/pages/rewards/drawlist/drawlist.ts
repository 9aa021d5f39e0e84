import { computed, reactive, ref, shallowRef, watch } from 'vue'
import { useLoginOnce } from '@/common/account/useLoginOnce'
import { askPart, askService } from '@/common/askService'
import { loadOnShow } from '@/common/loadOnShow'
import { claimCoupon, type Coupon } from '@/common/mall/coupons'
import type { Recipient } from '@/common/rewards/recipient'
import { sendWonGoods } from '@/common/rewards/wonGoods'
import { kefu, open } from '@/common/routes'
import { useBusy } from '@/common/useBusy'
import { user } from '@/common/user'
import { signed, who } from '@/common/who'
import { showToast, tell } from '@/platform/dialogs'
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
  list1?: Item[]
  list2?: Item[]
  list3?: Item[]
}

/** One kind of benefits, asked for whenever the page is shown. */
function useKind<Answer extends object>(action: string, app: Partial<Record<'app', string>>) {
  const data = shallowRef<Answer>()
  const hasFailed = ref(false)
  const load = loadOnShow(
    async () => {
      if (!user.value) return null
      const values = { ...app, ...signed('username'), merchant_id: 1 }
      const found = await askPart<Answer>(`cardpack/${action}`, values, { refusal: 'login' })
      hasFailed.value = !found && !data.value
      return found
    },
    (found) => (data.value = found),
  )
  watch(
    () => user.value?.username,
    () => (data.value = undefined),
  )
  return { data, hasFailed, load }
}

/** A kind whose benefits are sorted by their state, of which one shows. */
function useStates<Item>(action: string, first = 0, app = who('app') as { app?: string }) {
  const kind = useKind<Pack<Item>>(action, app)
  const state = ref(first)
  const counts = computed(() => {
    const { count1, count2, count3 } = kind.data.value ?? {}
    return [count1, count2, count3].map((count) => Number(count) || 0)
  })
  const list = computed<Item[]>(() => {
    const { list1, list2, list3 } = (kind.data.value ?? {}) as Pack<Item>
    return [list1, list2, list3][state.value] || []
  })
  return reactive({ ...kind, state, counts, list })
}

export function useCardPack() {
  const { index = 0, entityTab = 0 } = usePage().query
  useLoginOnce()

  const tab = ref(Number(index))
  const coupons = useStates<Coupon>('coupon')
  const goods = useStates<GoodsBenefit>('mall', Number(entityTab))
  const packets = useStates<RedPacket>('redpacket', 0, {})
  const others = reactive(useKind<{ counts?: number; lists?: OtherBenefit[] }>('other', who('app')))

  const { isBusy, once } = useBusy()

  const couponkey = ref('')
  /** Turns the number of a printed card into a coupon. */
  const cashcoupon = once(async () => {
    const request = { ...signed('username'), card_number: couponkey.value }
    const reply = await askService('promotioncoupon/cardtocoupon', request, { refusal: false })
    // it may have counted all the same
    if (reply.isLost) return coupons.load()
    if (!reply.ok) {
      const message = reply.message === '授权失败！' ? '兑换码错误或已被使用！' : reply.message
      await tell(message ?? '兑换失败，请稍后重试', { title: '提示' })
      return
    }
    showToast('兑换成功！', 'success')
    couponkey.value = ''
    await coupons.load()
  })
  const getCoupon = once(async (coupon: Coupon) => {
    await claimCoupon(coupon)
    await coupons.load()
  })

  /** what waits for somebody's name: a prize, or what a pet has brought */
  const prize = shallowRef<GoodsBenefit>()
  /** Has the goods that were won sent to an address. */
  const ems = once(async (recipient: Recipient) => {
    if (!(await sendWonGoods(prize.value!.mall_order_id!, recipient))) return
    prize.value = undefined
    await goods.load()
  })

  const pet = shallowRef<Pick<OtherBenefit, 'thumb' | 'title' | 'itemid'>>()
  const petContact = ref<Recipient>()
  const adoptorder = once(async ({ name, phone, address = '' }: Recipient) => {
    const isGift = tab.value === 1
    const itemid = pet.value!.itemid!
    const { ok } = await askService('promotionanimal/adoptorder', {
      ...signed('username', 'auth'),
      mobile: phone,
      truename: name,
      type: isGift ? 2 : 1,
      address,
      ...(isGift ? { itemid } : { aid: itemid }),
    })
    if (!ok) return
    pet.value = undefined
    petContact.value = undefined
    showToast('提交成功', 'success')
    await (isGift ? goods : others).load()
  })

  const showCustomModal = ref(false)

  const reward = reactive({ visible: false, weight: '', amount: '', brandorderid: '' })
  function openRewardModal(row: GoodsBenefit): void {
    const { order_weight, renew_bonus, brandorderid = '' } = row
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
