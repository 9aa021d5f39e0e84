import { computed, watch } from 'vue'
import { type Code, isCode, type UnreadList } from '@rules/codes'
import { askList, askPart, askService } from '@/common/askService'
import type { Good } from '@/common/mall/goods'
import { groupValues, type Person } from '@/common/mall/groupBuy'
import { couponsOf, type OrderLine, totalOf } from '@/common/mall/orderLine'
import { open } from '@/common/routes'
import { useBusy } from '@/common/useBusy'
import { useFreshAnswer } from '@/common/useFreshAnswer'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { who } from '@/common/who'
import { ask } from '@/platform/dialogs'
import { usePage } from '@/platform/page'

/** What the page of an order tells besides. */
interface DetailedLine extends OrderLine {
  /** "6" and "7" can't be refunded */
  typeid?: Code
  /** coins saved, and the discounts that did, in tenths */
  discount?: Code
  use_coupon_list?: UnreadList<{ price: Code }>
  collage_price?: Code
  /** what a claim at the price of zero has saved */
  yprice?: Code
  buyer_name: string
  buyer_mobile: string
  buyer_address: string
  send_no?: string
  addtime: string
  send_time?: string
  /** how many parcels there are, and how many of them are on their way */
  ordercounts?: Code
  ordercodecounts?: Code
  wuliu_status?: string
  wuliu_time?: string
}

interface Group {
  remain_join_num: Code
  collage: UnreadList<Person & { is_master?: Code }>
  c_end?: string
}

export function useMallordershow() {
  const { itemid, cid = '', pystatus } = usePage().query

  const {
    answer: lines,
    hasFailed,
    refusal,
    load,
  } = useOwnAnswer(async () => {
    const { username: buyer, auth: token } = who('username', 'auth')
    const values = { buyer, token, itemid, version: 3 }
    const options = { loading: '加载中', refusal: 'login', byData: true } as const
    const found = await askList<DetailedLine>('mall/ordershow', values, options)
    return found?.length ? found : undefined
  })
  const data = computed(() => lines.value ?? [])
  const first = computed(() => data.value[0])
  const last = computed(() => data.value.at(-1))
  const isGroup = computed(() => (first.value?.promotion_type || pystatus) === 'promotion_collage')

  /** what coupons take off, and what was paid, in cents */
  const coupon_sum = computed(() => couponsOf(data.value))
  const relint = computed(() => totalOf(data.value))

  /** the group that the order waits for; the order names it where the page was opened without */
  const groupId = computed(() => cid || String(last.value?.collage_id ?? ''))
  const { answer: group, load: loadGroup } = useOwnAnswer(async () => {
    if (!groupId.value) return null
    const values = { cid: groupId.value, ...groupValues() }
    return askPart<Group>('promotioncollage/userlist', values, { byData: true })
  })
  watch(groupId, loadGroup)

  const { answer: textdata } = useFreshAnswer(() =>
    askList<Good>('mall/list', { level: 1, page: 1, ...who('username', 'app') }),
  )

  /** Whether a line has cost something that can be given back. */
  function canRefund({ status, typeid, paytype, collage_price }: DetailedLine): boolean {
    if (!isCode(status, 2) || isCode(typeid, 6, 7)) return false
    if (isGroup.value) return Number(collage_price) > 0
    return isCode(paytype, 1) ? Number(last.value?.amount) > 0 : relint.value > 0
  }

  const { once } = useBusy()
  const refund = once(async ({ itemid: id }: DetailedLine) => {
    if (!(await ask('申请提交后无法取消,请确认是否退款？', { cancel: '再想想' }))) return
    const values = { id, ...groupValues() }
    await askService('mall/orderrefund', values, { refusal: 'toast', loading: '加载中' })
    await load()
  })

  function wuliu(): void {
    const ids = data.value.map((line) => line.itemid).join(',')
    void open('/pages/wuliu/wuliu', { itemid: ids })
  }
  const goct = () =>
    open('/pages/goct/goct', {
      actid: String(last.value?.promotion_id ?? ''),
      cid: groupId.value,
    })

  return {
    data,
    hasFailed,
    refusal,
    load,
    first,
    last,
    isGroup,
    coupon_sum,
    relint,
    group,
    textdata,
    canRefund,
    refund,
    wuliu,
    goct,
  }
}
