import { computed, ref, shallowRef } from 'vue'
import type { UnreadList } from '@rules/codes'
import { readTime } from '@rules/dates'
import type { Advertisement } from '@/common/advertisement'
import { askUserInfo } from '@/common/account/userInfo'
import { pointReport, report } from '@/common/api'
import { askList, askPart, askService } from '@/common/askService'
import { loadOnShow } from '@/common/loadOnShow'
import type { Good } from '@/common/mall/goods'
import { readList } from '@/common/readAnswer'
import { globalState } from '@/common/state'
import { useAnswer } from '@/common/useAnswer'
import { useCountdown } from '@/common/useCountdown'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { usePagedList } from '@/common/usePagedList'
import { user } from '@/common/user'
import { who } from '@/common/who'
import { onShow } from '@/platform/page'

/** A coupon for the whole mall, in yuan … */
export interface WholeCoupon {
  price: string | number
  usable_status?: string | number
}
/** … and one for goods in coins, in tenths. */
export interface CoinCoupon {
  price: string | number
  subscript_text?: string
}

/** What changes daily in the mall. */
export interface MallNotice {
  /** "true": the flash sale runs, until the day named begins */
  mallseckill?: string
  mallseckillend?: string
  mallseckillcolor?: string
  /** two goods each */
  mallseckillmall?: UnreadList<Partial<Good>>
  new?: UnreadList<Partial<Good>>
  hot?: UnreadList<Partial<Good>>
  /** what others have ordered */
  order?: UnreadList<{ buyer_name: string; title: string }>
  mall_deduction_coupon?: UnreadList<WholeCoupon>
  points_discount_coupon?: UnreadList<CoinCoupon>
}

const visits = 'global_user,global_user_unique,global_new_user_unique'

export function useMall() {
  const channel = globalState.channelId
  report(visits)
  pointReport(`${visits},shop_browse,shop_browse_unique`)

  /** advertisements by their slot */
  const ads = shallowRef<{ 72?: UnreadList<Advertisement>; 73?: UnreadList<Advertisement> }>({})
  let adsAsked: Promise<unknown>
  loadOnShow(
    () => {
      const slots = { adid: '72,73', level: '2,3', channel: globalState.channelId }
      const asked = askPart<typeof ads.value>('mall/index', { ...slots, ...who('app', 'username') })
      adsAsked = asked
      return asked
    },
    (found) => (ads.value = { ...ads.value, ...found }),
  )
  const notice = shallowRef<MallNotice>()
  /** whether it has been asked for: until then its place is kept free, and that of the advertisements */
  const isAsked = ref(false)
  loadOnShow(
    async () => {
      await adsAsked
      const { code } = globalState
      const values = {
        code,
        channel,
        merchant_id: 1,
        tab: 1,
        ...who('username', 'app'),
        version: 3,
      }
      return askPart<MallNotice>('gonggao', values).finally(() => (isAsked.value = true))
    },
    (news) => (notice.value = news),
    // it tells which coupons are still to be had
    () => (notice.value = undefined),
  )
  const saleEnd = computed(() => {
    const { mallseckill, mallseckillend = '' } = notice.value ?? {}
    return mallseckill === 'true' ? readTime(mallseckillend.slice(0, 10)) : undefined
  })

  const { answer: info } = useOwnAnswer(() =>
    askUserInfo({ version: 2, ...who('app') }, { refusal: false }),
  )
  /** the user's coins, once they are known */
  const money = computed(() => {
    if (!user.value) return 0
    return info.value && (Number(info.value.credit) || 0)
  })

  /** the goods of the saving zone, which cost yuan: three are shown */
  const { answer: savings } = useAnswer(() => {
    const kind = { paytype: '2,3', merchant_id: 1, pagesize: 6 }
    return askService<UnreadList<Good>>(
      'mall/list',
      { ...kind, ...who('app', 'username') },
      { refusal: false },
    )
  })
  const sQZQ = computed(() => pickThree(readList(savings.value)))

  /** the price tab of the goods in coins, and whether it was tapped */
  const lnbtab = ref(0)
  let isTapped = false
  const lNBHG = usePagedList<Good>((page) => {
    const kind = { paytype: '1', price_section: lnbtab.value, merchant_id: 1 }
    const values = { ...kind, ...who('app', 'username') }
    return askList('mall/list', page > 1 || isTapped ? { ...values, page } : values)
  })

  /** Shows the goods for coins of another price. */
  function lnbSection(tab: number): void {
    if (tab === lnbtab.value) return
    lnbtab.value = tab
    isTapped = true
    void lNBHG.restart()
  }

  /** The goods come anew only for another user, since their prices are the user's own. */
  let usernameCache: string | undefined
  onShow(() => {
    const { username } = who('username')
    if (username === usernameCache) return
    usernameCache = username
    lnbtab.value = 0
    isTapped = false
    void lNBHG.restart()
  })
  const saleSeconds = useCountdown(saleEnd)
  return { ads, notice, isAsked, saleSeconds, money, sQZQ, lnbtab, lNBHG, lnbSection }
}

/** Three of the goods by chance, or all when there are no more. */
function pickThree<Item>(goods: Item[]): Item[] {
  if (goods.length <= 3) return goods
  const rest = [...goods]
  return [0, 1, 2].map(() => rest.splice(Math.floor(Math.random() * rest.length), 1)[0])
}
