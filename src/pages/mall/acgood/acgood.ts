/*
 * Runs the page of a gift that comes with a pickup: it loads the goods, follows the choice of a
 * variant and leads on to the order. Two requests feed it, one for the goods and one for the
 * advertisements and the user's coins. Everything between them and the order is computed from
 * `chosen`: the stock key, the variant's record, the price and what stands in the way. Until the
 * choice is complete, the price comes from the goods themselves.
 */
import { computed, ref } from 'vue'
import { type Code, isCode, isOn, type UnreadList } from '@rules/codes'
import { later } from '@rules/dates'
import type { Advertisement } from '@/common/advertisement'
import { askPart } from '@/common/askService'
import {
  canBuy,
  describeChoice,
  type GoodsRecord,
  lacksCoins,
  readValues,
  stockKey,
} from '@/common/mall/goods'
import { useGoods } from '@/common/mall/useGoods'
import { readList } from '@/common/readAnswer'
import { asUser, open } from '@/common/routes'
import { globalState } from '@/common/state'
import { useCountdown } from '@/common/useCountdown'
import { useFreshAnswer } from '@/common/useFreshAnswer'
import { who } from '@/common/who'
import { tell } from '@/platform/dialogs'
import { onShow, usePage } from '@/platform/page'

/** Before a variant is chosen, the prices of all of them. */
const moneyOf = ({ mode, scop_integral, integral }: Partial<GoodsRecord> = {}) =>
  isCode(mode, 3) && isOn(scop_integral) ? scop_integral : integral

/** Goods that a pickup brings as a gift: `yuyueid` names that. */
export function useAcgood() {
  const { itemid = '', yuyueid = '', type = '' } = usePage().query

  /** the advertisements, and the user's coins, once they are known */
  const { answer: slot } = useFreshAnswer(() => {
    const place = { adid: 59, channel: globalState.channelId, merchant_id: 1 }
    const values = { ...who('username'), ...place, ...who('app') }
    return askPart<{ ad?: UnreadList<Advertisement>; credit?: Code }>('mall/acgood', values, {
      byData: true,
    })
  })

  const { answer, main, options, hasFailed, refusal, load } = useGoods(() => {
    const values = { itemid, ...who('username') }
    return askPart('mall/show', values, {
      refusal: { title: '提示' },
      loading: '加载中',
    })
  })
  // Holds one index for each option, at that option's place.
  const chosen = ref<number[]>([])
  const stockindex = computed(() => stockKey(options.value, chosen.value))
  // A place not filled yet is undefined, and `undefined >= 0` is false: with two options, `[1]` is
  // incomplete and `[1, 0]` complete. Goods without options count as chosen from the start.
  const isChosen = computed(() => options.value.every((_, place) => chosen.value[place] >= 0))
  const stock = computed(() =>
    isChosen.value ? answer.value?.stocks?.[stockindex.value] : undefined,
  )
  // Payment types 0 and 1 are priced in coins alone. Type 3 is priced in yuan and may take coins
  // besides, which is when `main.price` holds the coins and not the price.
  const isInCoins = computed(() => isCode(main.value?.paytype, 0, 1))
  const price = computed(() =>
    isInCoins.value
      ? (stock.value?.credit ?? main.value?.price)
      : (stock.value?.price ?? moneyOf(main.value)),
  )
  /** what goods that are sold for yuan take in coins besides */
  const coinsToo = computed(
    () => (isCode(main.value?.paytype, 3) && Number(main.value!.price)) || 0,
  )
  // An empty text means that nothing stands in the way. Coins come first, so a user who lacks them
  // reads that even if the variant is unavailable as well. Before a full choice there is no stock
  // to judge.
  const obstacle = computed(() => {
    const coins = isInCoins.value ? Number(price.value) : coinsToo.value
    if (lacksCoins(slot.value?.credit, coins)) return '积分不足,无法兑换'
    return stock.value && !canBuy(stock.value) ? '该规格暂不可购买' : ''
  })

  /** when the day is over, also for who comes back to the page on the next one */
  const dayEnd = ref(0)
  // Set anew on each show; a value taken once would stay in the past after midnight.
  onShow(() => (dayEnd.value = later(new Date(), 1).getTime()))

  const flag = ref(false)
  async function buy(): Promise<void> {
    // Leaves `flag` as it is, so the user can go on choosing.
    if (!isChosen.value) return tell('请选择规格')
    flag.value = false
    const s1 = describeChoice(options.value, chosen.value, '无规格')
    // The order page gets the choice twice, as words in `s1` and as the key of its stock record.
    await open('/pages/order/order', { itemid, yuyueid, type, s1, stockindex: stockindex.value })
  }

  return {
    main,
    hasFailed,
    refusal,
    load,
    ad: computed(() => readList(slot.value?.ad)),
    options: computed(() => readValues(options.value, chosen.value)),
    chosen,
    stock,
    isInCoins,
    price,
    coinsToo,
    obstacle,
    flag,
    // A guest logs in before the flag is set.
    choose: () => asUser(() => (flag.value = true)),
    buy,
    secondsLeft: useCountdown(dayEnd),
  }
}
