/*
 * Drives the page of one article: which variant is chosen, how many, what that costs and whether
 * it can be bought. The chosen places give a stock key, which picks the stock and, together with
 * the number, is sent off for a quote. Until the quote is there, the price of the goods stands in.
 * Stock, quote and the user's limit then yield the texts that tell why buying or adding one more
 * isn't possible. `buy` only hands the choice on to the order page.
 */
import { computed, ref, shallowRef, watch } from 'vue'
import { type Code, isCode } from '@rules/codes'
import { myShare, pointReport } from '@/common/api'
import { askList, askPart, askService } from '@/common/askService'
import { loadOnShow } from '@/common/loadOnShow'
import { claimCoupon, type Coupon } from '@/common/mall/coupons'
import { readFavourite, switchFavourite } from '@/common/mall/favourites'
import {
  canBuy,
  describeChoice,
  type Good,
  type GoodsAnswer,
  lacksCoins,
  readValues,
  stockKey,
} from '@/common/mall/goods'
import { useGoods } from '@/common/mall/useGoods'
import { asUser, index, open, redirect } from '@/common/routes'
import { readScene } from '@/common/scene'
import { globalState } from '@/common/state'
import { useBusy } from '@/common/useBusy'
import { user } from '@/common/user'
import { signed, who } from '@/common/who'
import { given } from '@/components/mall/my-good/my-good'
import { ask, showToast } from '@/platform/dialogs'
import { isReturn, onVisit, usePage } from '@/platform/page'
import { stack } from '@/platform/pages'

/** What the chosen variant costs the user, in the chosen number. */
export interface Quote {
  /** yuan before and after what a coupon and coins take off */
  integral?: Code
  coupon_deduction?: Code
  credit_deduction?: Code
  user_after_deduction_rmb?: Code
  /** the same in coins */
  points_price?: Code
  points_discount_price?: Code
}

export function useGood() {
  const { itemid = '', ...query } = readScene(usePage().query)
  pointReport('global_user,global_user_unique,global_new_user_unique')

  const textdata = shallowRef<Good[]>([])
  const { answer, main, options, hasFailed, refusal, load } = useGoods(async () => {
    // Read before the request, as an imported binding is live and may have changed once the answer
    // is in.
    const isQuiet = isReturn
    const values = { itemid, ...who('username', 'app') }
    const { ok, data, message } = await askService<GoodsAnswer>('mall/show', values, {
      refusal: false,
      loading: '加载中',
    })
    // Not awaited, so the goods don't wait for the recommendations. A refusal without data still
    // asks for them, with an empty category.
    void recommend(data?.show?.catid)
    if (ok) return data
    // Who comes back to the page isn't asked again; otherwise confirming the message leads to the
    // index.
    if (message && !isQuiet && (await ask(message))) index()
    return undefined
  })
  const fav = ref<string | 0>(0)
  // Each newly loaded answer sets the state anew, over what `switchFav` left.
  watch(main, (goods) => (fav.value = readFavourite(itemid, goods?.is_fav)))

  async function recommend(catid: Code = ''): Promise<void> {
    const values = { catid, typeid: 1, page: 1, ...who('username', 'app') }
    const found = await askList<Good>('mall/list', values)
    // The goods shown here are left out. `itemid` is text from the query, hence the comparison as
    // text.
    if (found) textdata.value = found.filter((one) => String(one.itemid) !== itemid)
  }

  /** the coupons for these goods */
  const listone = shallowRef<Coupon[]>([])
  const loadCoupons = loadOnShow(
    async () => {
      if (!user.value) return []
      const values = { ...signed('app', 'username'), mallid: itemid }
      return askList<Coupon>('promotioncoupon/coupon', values)
    },
    (coupons) => (listone.value = coupons),
    () => (listone.value = textdata.value = []),
  )

  /** the place of the chosen value of each option, and how many */
  const chosen = ref<number[]>([])
  const symbolNum = ref(1)
  // Only another number of options resets the choice: with two options, [1, 0] survives a reload
  // after a claimed coupon, while going from none to two gives [0, 0].
  watch(options, (now, before) => {
    if (now.length !== before.length) chosen.value = now.map(() => 0)
  })
  // Reacts to a new array only. Changing a place within the old one would leave the number as it
  // was, so a choice has to replace the array.
  watch(chosen, () => (symbolNum.value = 1))
  // who comes back, such as from the checkout, chooses anew
  onVisit(() => (chosen.value = options.value.map(() => 0)))
  const stockindex = computed(() => stockKey(options.value, chosen.value))
  const stock = computed(() => answer.value?.stocks?.[stockindex.value])
  // With options the stock of the variant counts, without them that of the goods; an unknown one
  // is 0.
  const residueAmount = computed(
    () => Number(options.value.length ? stock.value?.amount : main.value?.amounts) || 0,
  )

  const quote = shallowRef<Quote>()
  /** whether nobody could say what the choice costs */
  const isUnpriced = ref(false)
  /** until the service has worked that out, the price of the goods stands in */
  const specification = computed<Quote>(() => {
    // The goods name these three fields differently from a quote, so they are renamed to fit; the
    // others pass as they are.
    const { user_coupon_deduction, user_deduction_rmb, price, ...known } = main.value ?? {}
    return (
      quote.value ?? {
        ...known,
        coupon_deduction: user_coupon_deduction,
        credit_deduction: user_deduction_rmb,
        points_price: price,
      }
    )
  })
  const askQuote = loadOnShow(
    async () => {
      if (!main.value) return null
      const choice = { mall_id: main.value.itemid, a: symbolNum.value, attr: stockindex.value }
      const values = { ...choice, ...signed('app', 'username'), merchant_id: 1 }
      const found = await askPart<Quote>('mall/mall_deduction', values)
      // Set with every answer, so a later quote that succeeds clears it again.
      isUnpriced.value = !found
      return found
    },
    (found) => (quote.value = found),
    () => (quote.value = undefined),
  )
  watch([main, stockindex, symbolNum], askQuote)

  const isInCoins = computed(() => isCode(main.value?.paytype, 0, 1))
  /** why the chosen variant can't be bought, or the empty text */
  const obstacle = computed(() => {
    // The first reason that applies is the one told, so the member level goes before the stock,
    // and the stock before the coins.
    if (isCode(query.ban, 1)) return '会员等级不足'
    if (options.value.length ? !canBuy(stock.value) : !residueAmount.value)
      return '该规格暂不可购买'
    // Without a quote the true price is unknown, and a claim of too few coins could be wrong.
    if (isUnpriced.value) return ''
    const { points_discount_price, points_price } = specification.value
    const price = isInCoins.value ? Number(given(points_discount_price) || points_price) : 0
    return lacksCoins(main.value?.credit, price) ? '积分不足,无法兑换' : ''
  })

  const limit = computed(() => {
    // A limit of 5 with 3 already ordered leaves 2. Goods without a limit get Infinity, which no
    // number exceeds.
    const { islimit, limitnum, user_limit_num_order_counts } = main.value ?? {}
    return isCode(islimit, 2)
      ? Number(limitnum) - Number(user_limit_num_order_counts ?? 0)
      : Infinity
  })
  /** Why there can't be one more, or the empty text: of variants, the user's own limit is told first. */
  const excess = computed(() => {
    // If stock and limit are both 2 and 2 are chosen, both reasons apply to a third: variants tell
    // of the limit, other goods of the stock.
    const next = symbolNum.value + 1
    const reasons = [
      next > residueAmount.value && '超出剩余数量',
      next > limit.value && '超出限购数量',
    ]
    return (options.value.length ? reasons.toReversed() : reasons).find(Boolean) || ''
  })
  // Only a step up is checked against `excess`; a step down stops at 1.
  function add(step: 1 | -1): void {
    if (step > 0 && excess.value) showToast(excess.value)
    else symbolNum.value = Math.max(1, symbolNum.value + step)
  }

  const isChoosing = ref(false)
  function choose(): void {
    // Concerns only the user's own limit: 5 of 5 ordered leaves 0, and the choice doesn't open at
    // all.
    if (limit.value <= 0) showToast('已达到限购上限')
    else isChoosing.value = true
  }

  async function buy(): Promise<void> {
    isChoosing.value = false
    await open('/pages/order/order', {
      itemid,
      s1: describeChoice(options.value, chosen.value, '默认规格'),
      stockindex: stockindex.value,
      aliCouponType: query.aliCouponType ?? '',
      aliCouponPrice: query.aliCouponPrice ?? '0',
      symbolNum: String(symbolNum.value),
      memberOnly: isCode(query.memberOnly, 1) ? '1' : '0',
    })
  }

  /** Another coupon also changes the prices. */
  const reload = () => Promise.all([loadCoupons(), load()])
  const { isBusy, once } = useBusy()
  const claim = once(async (coupon: Coupon) => {
    // The reload follows whatever the claim returns, so the page shows what the service now holds.
    await claimCoupon(coupon)
    await reload()
  })
  const switchFav = once(async () => {
    // Takes the present state and keeps the one returned: a text for a favourite, 0 for none.
    fav.value = await switchFavourite(itemid, fav.value)
  })

  async function share(): Promise<void> {
    const question = '即将离开青鹭鸟APP，打开“微信”进行分享，是否允许？'
    if (!(await ask(question, { title: '提示', cancel: '取消', confirm: '允许' }))) return
    const page = `pages/good/good?itemid=${itemid}&inviter=${user.value?.username ?? ''}`
    const type = globalState.config.includes('www') ? 0 : 1
    const summary = '青鹭鸟-旧衣服环保助力 二手衣服上门回收一站式服务平台'
    const image = '/static/image/share/minishare.jpg'
    await myShare(page, `旧衣物不要扔，免费换${main.value?.title ?? ''}!`, summary, image, type)
  }

  /** Goods lead to other goods: of many pages the last one makes room. */
  function good(other: Code): void {
    // With five pages open the next one is put on top as the sixth; from six on it replaces the
    // current page, so a chain of goods doesn't grow the stack further.
    const move = stack.value.length < 6 ? open : redirect
    void move('/pages/good/good', { itemid: String(other) })
  }

  return {
    answer,
    main,
    hasFailed,
    refusal,
    load,
    textdata,
    listone,
    options: computed(() => readValues(options.value, chosen.value)),
    chosen,
    symbolNum,
    stock,
    residueAmount,
    specification,
    isUnpriced,
    isInCoins,
    obstacle,
    excess,
    isBanned: isCode(query.ban, 1),
    add,
    isChoosing,
    // The page gets this wrapped one, which has a user log in first, as the limit counts that
    // user's own orders.
    choose: () => asUser(choose),
    buy,
    fav,
    isBusy,
    claim,
    reload,
    switchFav: () => asUser(switchFav),
    share,
    good,
  }
}
