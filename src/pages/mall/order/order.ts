import { computed, ref, shallowRef, watch } from 'vue'
import { type Code, type Flag, isCode, isOn, type UnreadList } from '@rules/codes'
import { priceOrder, toCents, toYuan, twoPlaces } from '@rules/mallPrice'
import { isMallTopUpNumber } from '@rules/topUp'
import { pointReport } from '@/common/api'
import { askPart } from '@/common/askService'
import { loadOnShow } from '@/common/loadOnShow'
import { type Coupon, isRate } from '@/common/mall/coupons'
import type { GoodsAnswer } from '@/common/mall/goods'
import { useCheckout } from '@/common/mall/useCheckout'
import { readList } from '@/common/readAnswer'
import { axPay } from '@/common/request'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { signed, who } from '@/common/who'
import { tell } from '@/platform/dialogs'
import { usePage } from '@/platform/page'

/** What goods in coins cost after the user's discounts. */
interface CoinPrice {
  total_amount?: Code
  /** coins saved, and by what: each `price` is what is left, in tenths */
  reduction_amount?: Code
  coupon_list?: UnreadList<{ itemid: Code; price: Code }>
}

/** The coupons that an order takes. */
interface Usable {
  coupon?: UnreadList<Coupon>
  /** whether the buyer has had a first pickup, which some coupons wait for */
  has_finish_brand?: Flag
}

/** Buys some goods at once. */
export function useOrder() {
  const { query } = usePage()
  const { itemid, s1 = '', stockindex = '', yuyueid = '', type = '' } = query
  const symbolNum = Number(query.symbolNum) || 1

  const { answer, load } = useOwnAnswer(async () => {
    const values = { itemid, ...who('username', 'appkey') }
    const found = await askPart<GoodsAnswer>('mall/show', values, { refusal: {} })
    return found?.show && found
  })
  const main = computed(() => answer.value?.show)
  const stock = computed(() => answer.value?.stocks?.[stockindex])
  const isInCoins = computed(() => isCode(main.value?.paytype, 0, 1))
  /** whether discounts in coins count, in place of coupons */
  const isExchange = computed(() => isCode(main.value?.paytype, 1))
  const isTopUp = computed(() => isCode(main.value?.catid, 501))
  /** the price of one, in coins or yuan */
  const unit = computed(() => {
    const { price, integral } = main.value ?? {}
    if (isInCoins.value) return stock.value?.credit ?? price ?? 0
    return stock.value?.price ?? integral ?? '0.00'
  })

  /** what the user's coins take off, once that is known */
  const deduction = shallowRef<{ coins: number; off: number }>()
  const checked = ref(true)
  /** Asks how much of the price the user's coins can take off. */
  const getDk = loadOnShow(
    async () => {
      if (!isCode(main.value?.paytype, 3)) return null
      const choice = { itemid, attr: stockindex, quantity: symbolNum }
      const values = { ...choice, ...signed('username') }
      const { ok, isLost, data } = await checkout.askSavings<
        UnreadList<{ credit: Code; rmb: Code }>
      >('mall/pricermbrate', values, { refusal: false })
      // who is refused pays without them
      return isLost ? undefined : readList(ok ? data : [])
    },
    ([{ credit, rmb } = { credit: 0, rmb: 0 }]) =>
      (deduction.value = { coins: Number(credit) || 0, off: toCents(rmb) }),
  )
  watch(answer, () => getDk())

  /** none until the service has answered */
  const found = shallowRef<Coupon[]>()
  const couponlist = computed(() => found.value ?? [])
  const needsPickup = ref(false)
  const couponid = ref<Code>('')
  const chosen = computed(() => couponlist.value.find((one) => one.coupon_id === couponid.value))
  const LnbYH = shallowRef<CoinPrice>()

  const postage = computed(() => toCents(main.value?.fee_start_1))
  /** before anything is taken off: in cents, or in coins */
  const money = computed(() => (isInCoins.value ? 0 : toCents(unit.value) * symbolNum))
  const wholeCoins = computed(() => Number(unit.value) * symbolNum)
  const price = computed(() => priceWith(checked.value, chosen.value))
  const coins = computed(() =>
    isInCoins.value
      ? Number(LnbYH.value?.total_amount ?? wholeCoins.value)
      : price.value.spentCoins,
  )

  function priceWith(usesCoins: boolean, used?: Coupon) {
    const coupon = used && { isRate: isRate(used), price: Number(used.price) }
    const terms = { postage: postage.value, balance: Infinity, usesCoins, coupon }
    const { coins: needed, off } = deduction.value ?? { coins: 0, off: 0 }
    const line = { money: money.value, coins: needed, off, hasCoupon: Boolean(coupon) }
    return priceOrder([line], terms)
  }

  /** Coupons depend on the goods, and on where they go, but not on what is chosen already. */
  const askCoupons = loadOnShow(
    async () => {
      if (!main.value || !address.value) return null
      const { province, city } = address.value
      const values = { ...signed('app', 'username'), province, city }
      const { total, spentCoins } = priceWith(true)
      const line = writeLine(isInCoins.value ? wholeCoins.value : spentCoins, total)
      const data = JSON.stringify([{ ...line, coupon_integral: toYuan(money.value) }])
      const action = isExchange.value ? 'usable_points_coupon' : 'usable_new'
      const reply = await checkout.askSavings<CoinPrice & Usable>(
        `promotioncoupon/${action}`,
        { ...values, data },
        { send: axPay },
      )
      if (reply.ok) return reply.data ?? {}
      // who is refused pays without coupons; a price in coins is told here alone
      return reply.isLost || isExchange.value ? undefined : {}
    },
    (reply) => {
      if (isExchange.value) {
        LnbYH.value = reply
        return
      }
      const hasChoice = couponlist.value.length > 0
      const wanted = String(hasChoice ? couponid.value : main.value?.user_coupon_id)
      found.value = readList(reply.coupon)
      needsPickup.value = !isOn(reply.has_finish_brand ?? 1)
      const known = couponlist.value.find((one) => String(one.coupon_id) === wanted)
      couponid.value = known?.coupon_id ?? ''
    },
  )

  const checkout = useCheckout({
    lookUps: [load, getDk, askCoupons],
    prepare,
    onPlaced: (id) => isCode(query.memberOnly, 1) && pointReport('member_exclusive_mallfinish', id),
  })
  const { address, content } = checkout

  /** The fields that the questions about coupons and the order have in common; `total` is in cents. */
  function writeLine(inCoins: number, total: number) {
    const { title, thumb, username: seller, fee_start_1: fee, catid } = main.value!
    return {
      itemid: main.value!.itemid,
      title,
      thumb,
      price: inCoins,
      integral: toYuan(total - postage.value),
      number: symbolNum,
      amount: twoPlaces(inCoins),
      seller,
      fee,
      ...checkout.delivery(),
      s1: `${s1}(${content.value})`,
      skuid: isCode(main.value!.mode, 3) ? (stock.value?.skuid ?? '') : '',
      catid,
    }
  }

  watch([answer, address], () => askCoupons())

  async function prepare() {
    if (!main.value) return undefined
    const recharge_mobile = isTopUp.value ? content.value : ''
    if (isTopUp.value && !isMallTopUpNumber(recharge_mobile)) {
      await tell(
        recharge_mobile
          ? '请检查需要充值的手机号码是否填写正确！'
          : '话费充值请填写需要充值的手机号码！',
      )
      return undefined
    }

    const { total, coupon, spentCoins, off } = price.value
    const line = {
      // the service takes the coupon off itself
      ...writeLine(coins.value, total + coupon),
      coupon_sum: chosen.value ? toYuan(coupon) : '不使用',
      deduction_amount: spentCoins ? toYuan(off) : 0,
      discount: LnbYH.value?.reduction_amount ?? '',
    }
    const points = readList(LnbYH.value?.coupon_list).map((one) => one.itemid)
    const values = {
      ...signed(),
      brandorderid: yuyueid,
      coupon_id: isExchange.value ? points.join(',') : couponid.value,
      mainstr: `${line.itemid}${line.amount}${line.integral}${line.number}`,
      recharge_mobile,
      version: 4,
      welfaretype: type,
    }
    return {
      lines: [line],
      values,
      payment: {
        paytype: main.value.paytype,
        rmb: toYuan(total),
        title: main.value.title,
        coupon: values.coupon_id,
      },
      coins: coins.value,
      success: { title: isExchange.value ? '兑换成功' : '支付成功' },
    }
  }

  return {
    main,
    stock,
    s1,
    symbolNum,
    unit,
    isInCoins,
    isExchange,
    isTopUp,
    price,
    coins,
    LnbYH,
    couponlist,
    areCouponsKnown: computed(() => Boolean(found.value)),
    couponid,
    needsPickup,
    checked,
    ...checkout,
  }
}
