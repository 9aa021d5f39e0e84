/*
 * Shows what each membership level brings and handles the gifts, goods and benefits on it. The
 * levels, the goods and the advertisement load separately; the user's own level follows from the
 * first, and `currentItemId` decides which level is in view and which goods appear. Claiming a
 * gift, whether an ordinary one or the birthday one, is given `loadLevels`, so the state of the
 * buttons can be fetched again. The taps are reported and lead to other pages.
 */
import { computed, ref, watch } from 'vue'
import { giftAbove, giftFree, giftTaken } from '@rules/answers'
import { type Code, isCode, type UnreadList } from '@rules/codes'
import type { Advertisement } from '@/common/advertisement'
import { pointReport } from '@/common/api'
import { askPart } from '@/common/askService'
import { askMemberGoods, type MemberGood } from '@/common/membership/memberGoods'
import { useBirthdayGift } from '@/common/membership/useBirthdayGift'
import { type MemberGift, useGiftClaim } from '@/common/membership/useGiftClaim'
import { readList } from '@/common/readAnswer'
import { adGet } from '@/common/request'
import { open } from '@/common/routes'
import { globalState } from '@/common/state'
import { useFreshAnswer } from '@/common/useFreshAnswer'
import { user } from '@/common/user'
import { signed } from '@/common/who'
import { onVisit, usePage } from '@/platform/page'

export interface Level {
  /** growth values at which it begins and ends */
  min: Code
  max: Code
  bgcolor: string
  bgimage: string
}

/** A benefit; the icon is dark while `status` isn't 1. */
interface Tile {
  type: string
  status: Code
  thumb: string
  dark_thumb: string
  content: string
  introduce: string
  cashreview_status: Code
}

interface Discount {
  /** tenths of a price, and how often: in all, and already used */
  discount: Code
  counts: Code
  use_counts: Code
  title: string
}

interface Levels {
  vip: Code
  growths: Code
  vip_expire_tip: string
  vip_setting: UnreadList<Level>
  /** by level */
  interest: Record<number, UnreadList<Tile>>
  gift: Record<number, UnreadList<MemberGift>>
  highworth: Record<number, UnreadList<{ num: Code; end_time: string }>>
  points_discount: Record<number, Discount>
}

/** The member's level and what each of the six brings. */
export function useVipBenefitse() {
  const { query, isShown } = usePage()
  const channel = globalState.channelId
  pointReport('member_equity_browse,member_equity_browse_unique')

  const {
    answer: levels,
    hasFailed,
    refusal,
    load: loadLevels,
  } = useFreshAnswer(async () => {
    const request = { ...signed('username'), merchant_id: '1' }
    const answer = await askPart<Levels>('membervip/vipinterest_new', request)
    // Without the settings of the levels there is nothing to show, so such an answer counts as
    // none.
    return answer?.vip_setting ? answer : undefined
  })
  const { answer: goods } = useFreshAnswer(askMemberGoods)
  const { answer: ad } = useFreshAnswer(async () => {
    const username = user.value?.username ?? ''
    // A failed request is swallowed here, and the page merely goes without its advertisement.
    const answer = await adGet<{ ad?: Record<string, UnreadList<Advertisement>> }>({
      adid: '98',
      channel,
      username,
    }).catch(() => undefined)
    return answer && readList(answer.data?.data?.ad?.[98])
  })

  // A missing, unreadable or zero level counts as 1, so `own - 1` is a valid place even before the
  // levels have loaded.
  const own = computed(() => Number(levels.value?.vip) || 1)
  /** the place of the level in view: at each visit, and when it changes, the user's own */
  const currentItemId = ref(0)
  // Places count from 0 and levels from 1: level 3 lies at place 2.
  const toOwnLevel = () => (currentItemId.value = own.value - 1)
  onVisit(toOwnLevel)
  // At the first visit the level may not have loaded; this moves the view as soon as it turns out
  // to be another than 1.
  watch(own, toOwnLevel)

  /** goods are seen from their level on */
  const vipmall = computed(() => {
    const level = currentItemId.value + 1
    // At place 2 the goods of levels 1 to 3 are listed. Those with a level of 0 or an unreadable
    // one appear nowhere.
    return (goods.value ?? []).filter(({ vip }) => Number(vip) >= 1 && Number(vip) <= level)
  })

  const claim = useGiftClaim(loadLevels)
  // The level is passed as a function, because it may still change after this line has run.
  const birthday = useBirthdayGift(() => own.value, loadLevels)
  /** whoever came for the birthday gift gets it once, as soon as the level is known */
  const isDue = ref(Boolean(query.come))
  // Waits until the page is shown, the user is known and the levels are there, in whatever order
  // that happens.
  watch(
    () => isDue.value && isShown.value && user.value && levels.value,
    (isReady) => {
      if (!isReady) return
      // Cleared before the request, so that loading the levels again or returning to the page
      // doesn't start a second one.
      isDue.value = false
      void birthday.birthadyOk()
    },
  )

  // The text on the button decides: a gift of a higher level leads to the score page, a free one
  // is claimed, and a taken one opens its order if it has one. Any other button does nothing.
  function giftClick(gift: MemberGift): void {
    // One tap is reported under two names: 'zslp_qsj_button' becomes
    // 'zslp_qsj_button_click,zslp_qsj_button_click_unique', followed by any further names as they
    // are.
    const report = (name: string, ...more: string[]) =>
      pointReport([`${name}_click`, `${name}_click_unique`, ...more].join(','))
    if (gift.button === giftAbove) {
      report('zslp_qsj_button')
      void open('/pages/score/score')
    } else if (gift.button === giftFree) {
      const notice = ['lplq_ban_pop_browse', 'lplq_ban_pop_browse_unique']
      // The claim runs while the arguments are put together, thus before the report is sent. If it
      // returns false, the two names of the notice are added.
      report('zslp_mflq_button', ...(claim.claim(gift) ? [] : notice))
    } else if (gift.button === giftTaken && gift.mall_order_id) {
      void open('/pages/mallordershow/mallordershow', { itemid: String(gift.mall_order_id) })
    }
  }

  function good({ itemid, status }: MemberGood): void {
    pointReport('member_exclusive_goods_click_unique')
    // Only status 1 opens the goods without the ban; any other status, or none, sets it.
    const ban = isCode(status, 1) ? '0' : '1'
    void open('/pages/good/good', { itemid: String(itemid), ban, memberOnly: '1' })
  }

  function goBenefitseExplain(type: string): void {
    // Cash has a page of its own for withdrawal; the other benefits are explained on their card,
    // picked by `type`.
    if (type === 'cash') void open('/pages/lnbWithdrawal/lnbWithdrawal')
    else void open('/pages/benefitseExplain/benefitseExplain', { type })
  }

  return {
    levels,
    hasFailed,
    refusal,
    ad,
    currentItemId,
    own,
    vipmall,
    claim,
    ...birthday,
    loadLevels,
    giftClick,
    good,
    goBenefitseExplain,
  }
}

/** What stands under a gift that another level unlocks. */
export function unlockLabel(place: number, index: number, own: number): string {
  // The first two places share one label that names level 3, whatever the gift's index, and it is
  // left out for a user of exactly that level.
  if (place < 2) return own === 3 ? '' : 'V3解锁'
  const isOwn = place === own - 1
  // From the third place on, the first gift belongs to the level in view and the second to the
  // next. At place 3 a user of level 4 sees no label and 'V5解锁'; users of other levels see 'V4解锁'
  // and 'V5解锁'. Further gifts have no label.
  if (index === 0) return isOwn ? '' : `V${place + 1}解锁`
  return index === 1 ? `V${place + 2}解锁` : ''
}
