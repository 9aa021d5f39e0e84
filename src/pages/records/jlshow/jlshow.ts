import { computed, reactive, toRefs, watch } from 'vue'
import { type Code, isCode } from '@rules/codes'
import { type OrderDetail, readOrder } from '@rules/orderRecord'
import { orderStatus, statusTexts } from '@rules/orders'
import { pointReport } from '@/common/api'
import { askList, askPart } from '@/common/askService'
import { loadOnShow } from '@/common/loadOnShow'
import type { Good } from '@/common/mall/goods'
import { onPickupChanged } from '@/common/pickup/useOrderChange'
import { useFreshAnswer } from '@/common/useFreshAnswer'
import { usePartnerCentre } from '@/common/referral/partner'
import { asUser } from '@/common/routes'
import { signed, who } from '@/common/who'
import { showToast } from '@/platform/dialogs'
import { usePage } from '@/platform/page'

/** A piece of the puzzle that the order may have earned. */
interface Piece {
  /** the piece is new: it is announced with its picture */
  is_popup?: Code
  bottom_thumb?: string
  is_piece?: Code
}

/** The charity projects by the service's names for them. */
type Projects = Partial<Record<string, { title: string }>>

/** Partners whose cash orders can't be given to a good cause. */
const fixedChannels = new Set([
  'taobaoC',
  'meituan',
  'sousuojiajia',
  'env_shunfengjiadianhuishou',
  'env_shunfengjiadianhuishouapp',
])

export function useJlshow() {
  const { id } = usePage().query

  const state = reactive({
    textdata: [] as Good[],
    equityProject: {} as Projects,
    /** whether the order has earned a piece of the puzzle */
    nft: false,
    /** the announcement of a new piece, and the piece */
    mapbox: false,
    mapimg: '',
    /** whether giving the cash away may still be offered on this page */
    gyEquityFlag: true,
    gyBoxFlag: false,
  })
  const openCentre = usePartnerCentre()

  void nftis()
  pointReport('global_user,global_user_unique,global_new_user_unique')

  const order = useFreshAnswer(async () => {
    const request = { id, version: 4, ...signed() }
    const found = await askPart<OrderDetail>('brand/orderinfo', request, {
      loading: '加载中',
      refusal: {},
      byData: true,
    })
    return found && readOrder(found)
  })
  const { answer: main, hasFailed, refusal } = order
  onPickupChanged(order.load)
  const canGive = computed(() => state.gyEquityFlag && isCashOffer(main.value))
  watch(main, () => canGive.value && pointReport('zgyfc_show,zgyfc_show_unique'))

  const loads = [
    order.load,
    loadOnShow(
      () => askList<Good>('mall/list', who('username', 'app'), { byData: true }),
      (goods) => (state.textdata = goods.slice(0, 6)),
    ),
    loadOnShow(
      () => askPart<Projects>('brand/equity_project'),
      (projects) => (state.equityProject = projects),
    ),
  ]

  /** Asks whether the order has earned a piece of the puzzle. */
  async function nftis(): Promise<void> {
    const request = { event: 'brandorder', eventid: id }
    const piece = await askPart<Piece>('promotionnft/isnewpiece', { ...request, ...signed() })
    if (!piece) return
    state.nft = [piece.is_popup, piece.is_piece].some((flag) => isCode(flag, 1))
    state.mapbox = isCode(piece.is_popup, 1)
    state.mapimg = piece.bottom_thumb ?? ''
  }

  /** Opens the offer to give the cash away. */
  function give(): void {
    state.gyBoxFlag = true
    pointReport('zgyfc_click,zgyfc_click_unique,zgytc_show,zgytc_show_unique')
  }

  function given(): void {
    showToast('权益修改成功')
    for (const load of loads) void load()
  }

  return {
    ...toRefs(state),
    main,
    hasFailed,
    refusal,
    load: order.load,
    canGive,
    give,
    given,
    incomeHhr: () => asUser(openCentre),
  }
}

function isCashOffer(order?: OrderDetail): boolean {
  if (order?.fixed_type !== 'fixed_fufei' || order.type === 'book') return false
  const isBooked = order.statustext === statusTexts[orderStatus.booked]
  return isBooked && !fixedChannels.has(order.channel ?? '')
}
