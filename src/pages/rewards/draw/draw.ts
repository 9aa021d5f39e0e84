import { computed, ref, shallowRef, watch } from 'vue'
import { type Code, isCode, type UnreadList } from '@rules/codes'
import { pointReport } from '@/common/api'
import { askPart, askService, type Options, showRefusal } from '@/common/askService'
import { askContent, rememberPage } from '@/common/leaving'
import { claimCoupon } from '@/common/mall/coupons'
import { readList } from '@/common/readAnswer'
import type { Recipient } from '@/common/rewards/recipient'
import { useWonGoods } from '@/common/rewards/wonGoods'
import { asUser, open } from '@/common/routes'
import { isDevelopment } from '@/common/state'
import { useBusy } from '@/common/useBusy'
import { useFreshAnswer } from '@/common/useFreshAnswer'
import { user } from '@/common/user'
import { useWish } from '@/common/useWish'
import { signed } from '@/common/who'
import { ask, tell } from '@/platform/dialogs'
import { usePage } from '@/platform/page'

interface PrizeItem {
  id: Code
  title: string
  thumb: string
  /** how many coins, or the name of a coupon */
  introduce: string
}

/** The cards, and what the user can do with them. */
export interface PrizeConfig {
  items: UnreadList<PrizeItem & { section: Code }>
  /** can be won, though it lies under none of the cards */
  default_item?: PrizeItem
  user_join_count?: Code
  /** 0 together with no card left: the user has to book a pickup first */
  addstatus?: Code
  bg_images?: UnreadList<string>
  /** whose prizes these are, and what the next member level can win */
  vip?: Code
  next_vip?: Code
  next_items?: UnreadList<PrizeItem>
}

/** What a draw has brought. */
interface Won extends PrizeItem {
  /** 8: goods, 9: coins, 10: a coupon, 11: something else, any other: nothing to tell of */
  typeid: Code
  /** of the prize, and of a coupon */
  itemid: Code
  coupon_id?: Code
}

export type DrawPage = ReturnType<typeof useDraw>

/** more than anybody has */
const mostCards = 100

const askConfig = (options: Options) =>
  askPart<PrizeConfig>(
    'promotionjgg/list',
    { ...signed('username', 'app'), merchant_id: '1' },
    options,
  )

const cards = Array.from({ length: 9 }, (_, place) => place)

/** Nine cards: they turn over, are shuffled, and the one that the user taps holds the prize. */
export function useDraw() {
  const { scrollTo } = usePage()
  pointReport('lucky_draw_browse,lucky_draw_browse_unique')

  const {
    answer: config,
    hasFailed,
    refusal,
    load: getPrizeConfig,
    untilKnown,
  } = useFreshAnswer(() => askConfig({ refusal: {} }))
  /** draws that are left */
  const times = ref(0)
  watch(config, (found) => (times.value = Number(found?.user_join_count) || 0))

  const items = computed(() =>
    readList(config.value?.items).toSorted((one, other) => +one.section - +other.section),
  )
  /** the pictures of a turn that has brought something */
  const turned = shallowRef<string[]>()
  const img = computed(() => turned.value ?? cards.map((place) => items.value[place]?.thumb ?? ''))

  const isFaceDown = ref(cards.map(() => false))
  const isShuffling = ref(false)
  /** a tap on a card draws */
  const isArmed = ref(false)
  let isTurning = false
  let isFirst = true

  /** Starts a turn: the cards turn over and are shuffled. */
  function puck(): void {
    if (isTurning) return
    isTurning = true
    if (!isFirst) void getPrizeConfig()
    isFirst = false
    turned.value = undefined
    isFaceDown.value = cards.map(() => true)
    setTimeout(() => (isShuffling.value = true), 600)
    setTimeout(() => (isArmed.value = true), 1000)
    setTimeout(() => (isShuffling.value = false), 1600)
  }

  /** Turns all cards face up. */
  function endTurn(): void {
    isFaceDown.value = cards.map(() => false)
    isTurning = false
  }

  /** A draw whose answer got lost has brought something, which lies among the user's benefits. */
  async function tellOfLost(): Promise<void> {
    endTurn()
    void getPrizeConfig()
    const words = '刚才网络开小差了，牌已经翻开，奖品放进了“我的奖品”'
    if (await ask(words, { cancel: '我知道了', confirm: '去看看' })) {
      void open('/pages/drawlist/drawlist')
    }
  }

  const wrapRoute = () =>
    asUser(() => {
      const { addstatus, user_join_count: left } = config.value ?? {}
      if (isCode(addstatus, 0) && isCode(left, 0)) void open('/pages/yuyue/yuyue')
      else puck()
    })

  /** the number that a tester wants to win; 0: any */
  const currentPrize = ref(0)
  const won = shallowRef<Won>()
  watch(
    () => user.value?.username,
    () => (turned.value = won.value = undefined),
  )
  const { isBusy, once } = useBusy()

  const { fulfil } = useWish<'draw', Won>({
    name: 'draw',
    send: () => {
      const request = { ...signed('username', 'app'), merchant_id: 1 }
      const wanted = isDevelopment() && { idx: currentPrize.value }
      return askService('promotionjgg/prize_draw', { ...request, ...wanted })
    },
    // each card less is a draw more
    async look() {
      const found = await askConfig({})
      const length = Math.max(0, mostCards - Number(found?.user_join_count))
      return found && Array.from({ length }, (_, place) => ({ id: String(place) }))
    },
  })
  /** Draws with a tap on a card: the service alone decides what lies under it. */
  const check = once(async (place: number) => {
    if (!isArmed.value) return undefined
    await untilKnown()
    if (!config.value) return undefined
    if (!times.value) return tell('今日抽奖次数已用完！', { confirm: '我知道了' })
    const untilBack = askContent(rememberPage)
    const end = await fulfil('draw')
    if (!end || 'refusal' in end) return undefined
    isArmed.value = false
    const { data } = end
    if (!data) return untilBack().then(tellOfLost)
    turned.value = layOut(img.value, items.value, place, data)
    setTimeout(() => {
      isFaceDown.value = cards.map((card) => card !== place)
      void succed(data, untilBack)
    }, 300)
    setTimeout(endTurn, 1000)
    return undefined
  })

  /** Shows what was drawn. */
  async function succed(prize: Won, untilBack: () => Promise<void>): Promise<void> {
    if (!prize.id) return
    scrollTo(0)
    times.value--
    const { default_item: extra } = config.value ?? {}
    const known = [extra, ...items.value].find((one) => String(one?.id) === String(prize.id))
    const found = { ...prize, introduce: known?.introduce ?? '' }
    if (isCode(prize.typeid, 9) && !(await add(found, untilBack))) return
    if (isCode(prize.typeid, 8, 9, 10, 11)) won.value = found
  }

  /**
   * Has won coins credited, also when the user has left the page. What went wrong is told there, and
   * the same request can go out again when no answer came.
   */
  async function add(
    { introduce: price, itemid }: Won,
    untilBack: () => Promise<void>,
  ): Promise<boolean> {
    const { username, auth: token, ...rest } = signed('username', 'auth')
    const reason = `九宫格抽奖，中奖id：${itemid}`
    const timestamp = Math.floor(Date.now() / 1000)
    const coins = { price, version: 4, type: 'promotion', reason, timestamp }
    const request = { ...rest, username, token, ...coins }
    for (;;) {
      const options = { anywhere: true, refusal: false } as const
      const reply = await askService('credit/add', request, options)
      if (reply.ok) return true
      await untilBack()
      if (!reply.isLost) {
        await showRefusal(reply)
        return false
      }
      const isAgain = await ask('网络开小差了，鹭鸟币还没有确认到账', {
        cancel: '稍后再说',
        confirm: '重试',
      })
      if (!isAgain) return false
    }
  }

  /** Puts the prize away; the cards lie as before. */
  function close(): void {
    won.value = undefined
    turned.value = undefined
    void getPrizeConfig()
  }

  /** A coupon that couldn't be claimed can be claimed again. */
  const getCoupon = once(async (coupon: Won) => {
    const { introduce: itemid, coupon_id = '' } = coupon
    if (!(await claimCoupon({ itemid, coupon_id }))) won.value = coupon
  })

  /** Has the goods that were won sent to an address. */
  const sendWonGoods = useWonGoods()
  const ems = once(async (to: Recipient) => {
    if (await sendWonGoods({ itemid: won.value!.itemid, to })) close()
  })

  return {
    config,
    hasFailed,
    refusal,
    getPrizeConfig,
    times,
    img,
    isFaceDown,
    isShuffling,
    isArmed,
    wrapRoute,
    check,
    currentPrize,
    won,
    isBusy,
    close,
    getCoupon,
    ems,
  }
}

/** The prize lies under the tapped card: what lay there changes places with it. */
export function layOut(
  pictures: string[],
  items: Pick<PrizeItem, 'id'>[],
  place: number,
  { id, thumb }: Pick<PrizeItem, 'id' | 'thumb'>,
): string[] {
  const origin = items.findIndex((item) => String(item.id) === String(id))
  if (origin === place) return pictures
  return pictures.map((picture, card) =>
    card === place ? thumb : card === origin ? pictures[place] : picture,
  )
}
