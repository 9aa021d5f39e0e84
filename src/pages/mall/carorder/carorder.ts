/*
 * Buys lines of the cart from several merchants in one order. The cart lines, the user's balance
 * and the usable coupons are loaded apart, and `price` is derived from whatever of them has
 * arrived. The coupon request itself carries the lines and the price so far; its answer then feeds
 * back into `price` through the chosen coupon. The shared checkout runs the loading and calls
 * `prepare` for the order's lines, values and payment, while `send` signs and posts them.
 */
import { computed, ref, shallowRef, watch } from 'vue'
import type { Code, UnreadList } from '@rules/codes'
import { priceOrder, toCents, toYuan } from '@rules/mallPrice'
import type { Values } from '@rules/signature'
import { askUserInfo } from '@/common/account/userInfo'
import { askList, askService, type Reply } from '@/common/askService'
import { loadOnShow } from '@/common/loadOnShow'
import { moneyOf } from '@/common/mall/cart'
import { type Coupon, isRate } from '@/common/mall/coupons'
import { buyer, useCheckout } from '@/common/mall/useCheckout'
import { readList } from '@/common/readAnswer'
import { MD5, post } from '@/common/request'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { signed, who } from '@/common/who'
import { tell } from '@/platform/dialogs'
import { usePage } from '@/platform/page'
import { type PayableLine, writeLines } from './orderLines'

interface Usable extends Partial<Reply<UnreadList<{ key: string; coupon?: UnreadList<Code> }>>> {
  /** the coupons that the order takes; its lines name those that count for them */
  coupon?: UnreadList<Coupon>
}

/** Buys what was ticked in the cart, of several merchants together. */
export function useCarorder() {
  const { key = '' } = usePage().query

  /** the lines by merchant */
  const { answer: main, load } = useOwnAnswer(async () => {
    const values = { key, ...signed('username'), version: 2 }
    const groups = await askList<UnreadList<PayableLine>>('mall/showcart', values, { refusal: {} })
    return groups?.map((group) => readList(group))
  })
  const { answer: info, load: loadInfo } = useOwnAnswer(() => askUserInfo())

  /** none until the service has answered */
  const usable = shallowRef<Usable>()
  const couponlist = computed(() => readList(usable.value?.coupon))
  // Both `price` and the written lines look up by this map which coupons count for a line; a line
  // the answer doesn't name has no entry.
  const couponsByLine = computed<Record<string, Code[]>>(() =>
    Object.fromEntries(
      readList(usable.value?.data).map((line) => [line.key, readList(line.coupon)]),
    ),
  )
  const couponid = ref<Code>('')
  /** whether the buyer lets coins take something off */
  const checked = ref(true)

  // Ids may come as numbers or as text, so they are compared as text: 17 and '17' are the same
  // coupon.
  const isChosen = (id: Code) => String(id) === String(couponid.value)

  // The order must stay that of `main.value.flat()`: `writeLines` flattens the same groups and
  // finds each line's `covered` and `shares` by its place there.
  const lines = computed(() => main.value?.flat() ?? [])
  // Only the first line of a merchant is read, so three lines of one merchant with a fee of 6 add
  // 600 cents, not 1800. A group without lines would throw here.
  const postage = computed(() =>
    (main.value ?? []).reduce((sum, [{ fee_start_1 }]) => sum + toCents(fee_start_1), 0),
  )
  // Goods of 178.60 with postage 6, a coupon of 15 percent (26.79) and 800 coins worth 8 yuan make
  // a total of 14981 cents.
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
        balance: Number(info.value?.credit) || 0,
        usesCoins: checked.value,
        coupon: coupon && { isRate: isRate(coupon), price: Number(coupon.price) },
      },
    )
  })

  /** Which coupons an order takes depends on what it holds, and where it goes. */
  const askCoupons = loadOnShow(
    async () => {
      if (!main.value || !address.value) return null
      const { province, city } = address.value
      const { username, app, appkey } = who('username', 'app', 'appkey')
      // The signature covers the plain names of province and city; only the text that is sent has
      // them percent-encoded.
      const sign = MD5({ action: 'usable', app, appkey, city, province, username })
      const place = `province=${encodeURIComponent(province)}&city=${encodeURIComponent(city)}`
      const extra = `action=usable&username=${username}&app=${app}&${place}&appkey=${appkey}&sign=${sign}`
      // Written without note and coupons: which coupons count for a line is just what this request
      // finds out.
      const odatas = writeLines(main.value, { price: price.value, delivery: checkout.delivery() })
      const reply: Usable = await checkout.askSavings(
        'promotioncoupon/',
        { odatas: JSON.stringify(odatas), extra },
        { send: post },
      )
      // who is refused pays without one
      return reply.isLost ? undefined : reply.ok ? reply : {}
    },
    (reply) => {
      // Has to come first, as `couponlist` derives from it and the check below must see the new
      // coupons.
      usable.value = reply
      // the chosen coupon stays as long as the order takes it
      if (!couponlist.value.some(({ coupon_id }) => isChosen(coupon_id))) couponid.value = ''
    },
  )

  const checkout = useCheckout({ lookUps: [load, loadInfo, askCoupons], prepare, send })
  const { address } = checkout

  // The price isn't watched although the request carries it: each answer changes the price, and so
  // would set off the next request.
  watch([main, address], () => askCoupons())

  async function prepare() {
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
    // The fields are joined without separators, in this order: item 12 with amount 700.00,
    // integral 69.80 and number 1 gives "12700.0069.801".
    const mainstr = odatas.map((one) => `${one.itemid}${one.amount}${one.integral}${one.number}`)
    const [{ title, itemid }] = lines.value
    return {
      lines: odatas,
      values: { coupon_id: couponid.value, mainstr: mainstr.join('') },
      payment: {
        paytype: 0,
        rmb: toYuan(price.value.total),
        title,
        itemid,
        amount: price.value.spentCoins,
        key,
        ispay: true,
      },
      coins: price.value.spentCoins,
    }
  }

  return { main, lines, price, couponlist, couponid, checked, ...checkout }
}

/** The order of a cart is signed by hand: `mainstr` counts for that, and isn't sent. */
function send(odatas: string, { coupon_id, mainstr }: Values) {
  const { appkey } = who('appkey')
  // The version stands here and again in `extra`, so both have to change together. Without a
  // coupon, the empty id is signed and sent as well.
  const sign = MD5({ appkey, coupon_id, mainstr, version: 3 })
  const extra = `action=order&coupon_id=${coupon_id}&${buyer()}&appkey=${appkey}&version=3&sign=${sign}`
  return askService<{ id: Code }>('mall/', { odatas, extra }, { send: post, loading: '加载中' })
}
