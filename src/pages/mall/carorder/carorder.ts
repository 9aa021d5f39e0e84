import { computed, ref, shallowRef, watch } from 'vue'
import type { Code } from '@rules/codes'
import { priceOrder, toCents, toYuan } from '@rules/mallPrice'
import { askUserInfo } from '@/common/account/userInfo'
import { askList, askService, type Reply } from '@/common/askService'
import { loadOnShow } from '@/common/loadOnShow'
import { moneyOf } from '@/common/mall/cart'
import { type Coupon, isRate } from '@/common/mall/coupons'
import { askToLookAgain, buyer, useCheckout } from '@/common/mall/useCheckout'
import { MD5, post } from '@/common/request'
import { user } from '@/common/user'
import { signed, who } from '@/common/who'
import { tell } from '@/platform/dialogs'
import { usePage } from '@/platform/page'
import { type PayableLine, writeLines } from './orderLines'

interface Usable extends Reply<{ key: string; coupon?: Code[] }[]> {
  /** the coupons that the order takes; its lines name those that count for them */
  coupon?: Coupon[]
}

/** Buys what was ticked in the cart, of several merchants together. */
export function useCarorder() {
  const { key = '' } = usePage().query

  /** the lines by merchant */
  const main = shallowRef<PayableLine[][]>()
  const load = loadOnShow(
    async () => {
      if (!user.value) return undefined
      const values = { key, ...signed('username'), version: 2 }
      return askList<PayableLine[]>('mall/showcart', values, { loading: '加载中', refusal: {} })
    },
    (groups) => (main.value = groups),
  )
  const credit = ref<number>()
  const loadCredit = loadOnShow(askUserInfo, (info) => (credit.value = Number(info.credit) || 0))

  const couponlist = shallowRef<Coupon[]>([])
  const couponsByLine = shallowRef<Record<string, Code[]>>({})
  const couponid = ref<Code>('')
  /** whether the buyer lets coins take something off */
  const checked = ref(true)

  const isChosen = (id: Code) => String(id) === String(couponid.value)

  const lines = computed(() => main.value?.flat() ?? [])
  const postage = computed(() =>
    (main.value ?? []).reduce((sum, [{ fee_start_1 }]) => sum + toCents(fee_start_1), 0),
  )
  const price = computed(() => {
    const coupon = couponlist.value.find(({ coupon_id }) => isChosen(coupon_id))
    return priceOrder(
      lines.value.map((line) => ({
        money: moneyOf(line),
        coins: Number(line.credit) || 0,
        off: toCents(line.rmb),
        hasCoupon: couponsByLine.value[line.key]?.some(isChosen),
      })),
      {
        postage: postage.value,
        balance: credit.value ?? 0,
        usesCoins: checked.value,
        coupon: coupon && { isRate: isRate(coupon), price: Number(coupon.price) },
      },
    )
  })

  const checkout = useCheckout(async () => {
    if (!main.value) await load()
    if (credit.value === undefined) {
      await loadCredit()
      return askToLookAgain()
    }
    if (!main.value) return undefined
    if (!lines.value.length) {
      await tell('您的购物车中没有商品！')
      return undefined
    }
    const odatas = writeLines(main.value, {
      price: price.value,
      delivery: checkout.delivery(),
      note: checkout.content.value,
      coupons: couponsByLine.value,
    })
    const { appkey } = who('appkey')
    const mainstr = odatas
      .map(({ itemid, amount, integral, number }) => `${itemid}${amount}${integral}${number}`)
      .join('')
    const sign = MD5({ appkey, coupon_id: couponid.value, mainstr, version: 3 })
    const extra = `action=order&coupon_id=${couponid.value}&${buyer()}&appkey=${appkey}&version=3&sign=${sign}`
    const [{ title, itemid }] = lines.value
    return {
      lines: odatas,
      send: (text) =>
        askService('mall/', { odatas: text, extra }, { send: post, loading: '加载中' }),
      payment: {
        paytype: 0,
        rmb: toYuan(price.value.total),
        title,
        itemid,
        amount: price.value.spentCoins,
        key,
        ispay: true,
      },
    }
  })
  const { address } = checkout

  /** Which coupons an order takes depends on what it holds, and where it goes. */
  let turn = 0
  watch([main, address], async () => {
    const own = ++turn
    if (!main.value || !address.value) return showCoupons()
    const { province, city } = address.value
    const { username, app, appkey } = who('username', 'app', 'appkey')
    const sign = MD5({ action: 'usable', app, appkey, city, province, username })
    const place = `province=${encodeURIComponent(province)}&city=${encodeURIComponent(city)}`
    const extra = `action=usable&username=${username}&app=${app}&${place}&appkey=${appkey}&sign=${sign}`
    const odatas = writeLines(main.value, { price: price.value, delivery: checkout.delivery() })
    const reply: Usable = await askService(
      'promotioncoupon/',
      { odatas: JSON.stringify(odatas), extra },
      { send: post },
    )
    if (own === turn) showCoupons(reply.ok ? reply : undefined)
  })

  /** The chosen coupon stays as long as the order takes it. */
  function showCoupons({ coupon, data }: Partial<Usable> = {}): void {
    couponlist.value = coupon ?? []
    couponsByLine.value = Object.fromEntries(
      (data ?? []).map((line) => [line.key, line.coupon ?? []]),
    )
    if (!couponlist.value.some(({ coupon_id }) => isChosen(coupon_id))) couponid.value = ''
  }

  return { main, lines, price, couponlist, couponid, checked, ...checkout }
}
