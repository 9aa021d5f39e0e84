import { computed, ref, shallowRef } from 'vue'
import { type Code, isCode } from '@rules/codes'
import { chosenGoods, type OrderDetail } from '@rules/orderRecord'
import { useLoginOnce } from '@/common/account/useLoginOnce'
import { askList, askPart, askService } from '@/common/askService'
import { readList } from '@/common/readAnswer'
import { globalState } from '@/common/state'
import { useAnswer } from '@/common/useAnswer'
import { signed, who } from '@/common/who'
import type { Advertisement } from '@/components/content/my-swiper.vue'
import type { Good } from '@/components/mall/my-good/my-good'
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

  const renew = shallowRef<Renewal>()
  /** whether the goods can be exchanged for now, on a page of their own */
  const isOffered = ref(false)
  async function loadRenewal(order: OrderDetail): Promise<void> {
    const channel = chosenGoods(order).mid ?? order.channel ?? ''
    const found = await askPart<{ renew_status: Code; renew?: Renewal }>(
      'promotionrenew/show',
      { ...signed(), brandorderid: id, channel },
      { loading: '加载中' },
    )
    renew.value = found?.renew
    isOffered.value = isCode(found?.renew_status, 0) && isCode(found?.renew?.is_free, 0)
  }

  const {
    answer: main,
    hasFailed,
    load,
  } = useAnswer<OrderDetail>(async () => {
    const reply = await askService<OrderDetail>(
      'brand/orderinfo',
      { ...signed(), id, version: 2 },
      { refusal: false },
    )
    if (reply.ok && isCode(reply.data?.renewstatus, 1)) void loadRenewal(reply.data!)
    return reply
  })

  const textdata = shallowRef<Partial<Good>[]>([])
  void askList<Partial<Good>>('mall/list', { level: 1, page: 1, ...who('app') }).then(
    (found) => (textdata.value = found?.slice(0, 6) || []),
  )

  const slot = async (adid: number) => {
    const values = { adid, ...who('app'), channel: globalState.channelId, ...who('username') }
    return readList((await askPart<{ ad?: Advertisement[] }>('news/list', values))?.ad)
  }
  const ad = shallowRef<Advertisement[]>([])
  const ax = shallowRef<Advertisement[]>([])
  void slot(60).then((found) => (ad.value = found))
  void slot(93).then((found) => (ax.value = found))

  /** in transit or signed for: what it has brought is known */
  const isCounted = computed(() => !main.value || isCode(main.value.status, 103, 104))
  const hasPacket = computed(() => isCode(main.value?.orderstatus, 1, 4, 5))
  const hasRenewal = computed(() => Number(main.value?.renewstatus) > 0)

  return {
    id,
    main,
    hasFailed,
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
