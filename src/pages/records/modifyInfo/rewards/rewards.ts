import { computed, reactive, toRefs } from 'vue'
import type { Contact } from '@rules/address'
import { isCode } from '@rules/codes'
import { chosenGoods, type OrderDetail } from '@rules/orderRecord'
import type { RewardKind } from '@rules/orders'
import { brandPrices } from '@rules/pickupPrices'
import {
  charities,
  type Charity,
  type CharityCounts,
  rewardValues,
  supporters,
} from '@rules/rewards'
import { askList, askService } from '@/common/askService'
import type { Region } from '@/common/pickup/region'
import { globalState } from '@/common/state'
import { signed } from '@/common/who'
import { showToast } from '@/platform/dialogs'

interface Project {
  type: RewardKind
  picBig: string
  projectTitle: string
  subject: string
  count: number
}

/** Something new that a pickup of a given weight brings. */
interface Goods {
  itemid: string
  title: string
  thumb: string
  /** the kilograms that it takes */
  renewweight: number | string
}

interface Offers extends CharityCounts {
  equity_project?: Partial<
    Record<Charity['project'], { image: string; title: string; subtitle: string }>
  >
}

/** Whether the reward of an order can be changed at all. */
export function hasRewardChoice(order: OrderDetail): boolean {
  const { fixed_type = '', channel = '', type } = order
  const isFixed = ['', 'practice_certificate', 'fixed_ali'].includes(fixed_type)
  const isPartner = ['taobaoC', 'vivadurazi'].includes(channel)
  const isCampaign = [order.is_zmgo, order.is_star, order.is_new_zfb_order].some((flag) =>
    isCode(flag, 1),
  )
  return !isFixed && !isPartner && !isCampaign && type !== 'book'
}

/** What a booked pickup earns or gives, and what it could in its place. */
export function useReward(pickup: {
  main?: OrderDetail
  address?: Contact | null
  region?: Region
}) {
  const state = reactive({
    /** the reward chosen here, and the good cause looked at last */
    chosen: undefined as RewardKind | undefined,
    charity: undefined as RewardKind | undefined,
    gyDatas: [] as Project[],
    gyDialog: false,
    mallListData: undefined as Goods[] | undefined,
    /** the new thing picked here */
    goods: undefined as Goods | undefined,
    mallDialog: false,
  })
  const yyType = computed(() => state.chosen ?? (pickup.main?.fixed_type as RewardKind | '') ?? '')
  const ownGoods = computed(() =>
    pickup.main?.fixed_type === 'fixed_renew' ? chosenGoods(pickup.main) : {},
  )
  const project = computed(() => {
    const wanted = state.charity ?? pickup.main?.fixed_type
    return state.gyDatas.find(({ type }) => type === wanted) ?? state.gyDatas[0]
  })
  const goodsTitle = computed(() => state.goods?.title ?? ownGoods.value.mall_title ?? '未选择商品')

  /** Coins and yuan for a kilogram: as booked, unless another province or reward was chosen since. */
  const prices = computed(() => {
    const { main, address, region } = pickup
    const { lnb, price } = region?.welfare ?? {}
    const isBooked = (kind: RewardKind) =>
      main?.fixed_type === kind && main.province === address?.province
    // what a brand pays on its channel holds everywhere, and the region doesn't tell it
    const isBrands = brandPrices.has(main?.channel ?? '')
    const times = isCode(main?.credit_coupon_status, 1) ? 2 : 1
    return {
      coins: isBooked('fixed_credit')
        ? main?.equity_lnb_price
        : lnb && Number((lnb * times).toFixed(2)),
      cash: isBooked('fixed_fufei') || isBrands ? main?.equity_xj_price : price,
    }
  })

  void mallList()

  async function mallList(): Promise<void> {
    const list = { level: 1, showfree: 1, merchant_id: 1, pagesize: 20, orderby: 'orders' }
    const request = { ...signed('app'), channel: globalState.channelId, username: '', ...list }
    const goods = await askList<Goods>('promotionrenew/malllist', request)
    if (goods) state.mallListData = goods
  }

  /** Asks what the pickup can bring. */
  async function getQy(): Promise<void> {
    const reply = await askService<Offers>(
      'promotion/fixed_count',
      { ...signed('username', 'app'), channel: globalState.channelId },
      { refusal: false },
    )
    if (!reply.ok) return
    state.gyDatas = charities.flatMap((charity) => {
      const found = reply.data?.equity_project?.[charity.project]
      if (!found) return []
      const { image: picBig, title: projectTitle, subtitle: subject } = found
      const count = supporters(charity, reply.data)
      return [{ type: charity.kind, picBig, projectTitle, subject, count }]
    })
  }

  function qySelect(kind: RewardKind): void {
    state.chosen = kind
    if (charities.some((charity) => charity.kind === kind)) state.charity = kind
  }

  /** Opens the good causes; the one shown on the page is chosen by that. */
  function manyList(): void {
    if (project.value) qySelect(project.value.type)
    state.gyDialog = true
  }

  /** Leaves a moment to see the mark move. */
  function selectProject(kind: RewardKind): void {
    qySelect(kind)
    setTimeout(() => (state.gyDialog = false), 300)
  }

  /** Opens the new things, with the one that the order was booked for. */
  function mallShow(): void {
    qySelect('fixed_renew')
    const { mid } = ownGoods.value
    if (!state.goods && mid !== undefined && state.mallListData) {
      state.goods = state.mallListData.find(({ itemid }) => String(itemid) === String(mid))
      if (!state.goods) showToast('商品已下架，请选择其他商品')
    }
    state.mallDialog = true
  }

  /** What the order says of its reward; without a kind the service leaves it as it is. */
  function values() {
    const kind = yyType.value
    const { gongyi_heart_to_credit, fixed_content } = rewardValues(kind)
    const isRenewal = kind === 'fixed_renew'
    return {
      fixed_type: kind === 'practice_certificate' || kind === 'fixed_ali' ? '' : kind,
      gongyi_heart_to_credit,
      mall_id: isRenewal ? (state.goods?.itemid ?? ownGoods.value.mid ?? '') : fixed_content,
    }
  }

  return reactive({
    ...toRefs(state),
    yyType,
    project,
    goodsTitle,
    prices,
    getQy,
    qySelect,
    manyList,
    selectProject,
    mallShow,
    values,
  })
}

export type Reward = ReturnType<typeof useReward>
