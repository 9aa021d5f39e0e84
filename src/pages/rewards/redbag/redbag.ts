/*
 * Loads the order named in the page's query and works out what the red packet page may show for
 * it. The order drives the rest: when it changes, a watcher loads the renewal, and flags are
 * computed from its status fields. Goods and the banners of two slots are loaded independently of
 * it, so they don't wait for the order.
 */
import { computed, watch } from 'vue'
import { type Code, isCode, type UnreadList } from '@rules/codes'
import { chosenGoods, type OrderDetail } from '@rules/orderRecord'
import { useLoginOnce } from '@/common/account/useLoginOnce'
import type { Advertisement } from '@/common/advertisement'
import { askList, askPart, askService } from '@/common/askService'
import type { Good } from '@/common/mall/goods'
import { readList, readObject } from '@/common/readAnswer'
import { globalState } from '@/common/state'
import { useAnswer } from '@/common/useAnswer'
import { useFreshAnswer } from '@/common/useFreshAnswer'
import { signed, who } from '@/common/who'
import { usePage } from '@/platform/page'

interface Renewal {
  /** the goods */
  mid: Code
  /** "0": they have to be exchanged for */
  is_free: Code
  redpacket_thumb: string
}

/** What a pickup has earned, or can still earn. */
export function useRedbag() {
  const { itemid: id = '' } = usePage().query
  useLoginOnce()

  const {
    answer: main,
    hasFailed,
    refusal,
    load,
  } = useAnswer<OrderDetail>(() =>
    askService('brand/orderinfo', { ...signed(), id, version: 2 }, { refusal: false }),
  )
  const { answer: renewal, load: loadRenewal } = useFreshAnswer(async () => {
    // Null stands for "nothing to renew" and is also the result while the order is still missing;
    // in neither case is a request sent.
    if (!main.value || !isCode(main.value.renewstatus, 1)) return null
    // The goods chosen in the order come first, then the order's own channel, and '' if neither is
    // there. Only null and undefined fall through, so a mid of 0 would be kept.
    const channel = chosenGoods(main.value).mid ?? main.value.channel ?? ''
    return askPart<{ renew_status: Code; renew?: Renewal }>(
      'promotionrenew/show',
      { ...signed(), brandorderid: id, channel },
      { loading: '加载中' },
    )
  })
  // A load that ran before the order was there ended in null, so this watcher is what brings the
  // renewal once the order has arrived.
  watch(main, loadRenewal)
  const renew = computed(() => readObject(renewal.value?.renew))
  /** whether the goods can be exchanged for now, on a page of their own */
  const isOffered = computed(
    () => isCode(renewal.value?.renew_status, 0) && isCode(renew.value?.is_free, 0),
  )

  const { answer: textdata } = useFreshAnswer(async () => {
    const values = { level: 1, page: 1, ...who('app') }
    return (await askList<Partial<Good>>('mall/list', values, { byData: true }))?.slice(0, 6)
  })

  /** The banners of a slot. */
  function useSlot(adid: number) {
    // Each call of useSlot has an answer of its own, so the two slots load and fail separately.
    const { answer } = useFreshAnswer(async () => {
      const values = { adid, ...who('app'), channel: globalState.channelId, ...who('username') }
      const found = await askPart<{ ad?: UnreadList<Advertisement> }>('news/list', values, {
        byData: true,
      })
      // A failed request stays distinct from an answer whose ad list is empty; the computed value
      // below turns a missing answer into an empty list for the page.
      return found && readList(found.ad)
    })
    return computed(() => answer.value ?? [])
  }
  const ad = useSlot(60)
  const ax = useSlot(93)

  /** in transit or signed for: what it has brought is known */
  const isCounted = computed(() => !main.value || isCode(main.value.status, 103, 104))
  const hasPacket = computed(() => isCode(main.value?.orderstatus, 1, 4, 5))
  // Wider than the condition for loading the renewal: a renewstatus of 2 sets this flag, yet only
  // 1 leads to a request. Without an order the number is NaN and the flag false.
  const hasRenewal = computed(() => Number(main.value?.renewstatus) > 0)

  return {
    id,
    main,
    hasFailed,
    refusal,
    load,
    renew,
    isOffered,
    textdata,
    ad,
    ax,
    isCounted,
    hasPacket,
    hasRenewal,
  }
}
