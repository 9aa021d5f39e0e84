import { computed, ref, watch } from 'vue'
import { isCode } from '@rules/codes'
import { askService } from '@/common/askService'
import { askBenefits, type Benefit, useBenefitClaim } from '@/common/membership/benefits'
import { useGiftClaim } from '@/common/membership/useGiftClaim'
import { readObject } from '@/common/readAnswer'
import { mall, open } from '@/common/routes'
import { useBusy } from '@/common/useBusy'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { signed } from '@/common/who'
import { usePage } from '@/platform/page'

/** How a benefit is used: what its button says, and where it leads. */
const uses: Record<string, { text: string; kind: string }> = {
  zero: { text: '去参加', kind: 'draw' },
  highworth: { text: '去抽奖', kind: 'draw' },
  cash: { text: '去提现', kind: 'coins' },
  cashreview: { text: '去提现', kind: 'wallet' },
  medal: { text: '点击查看', kind: 'medal' },
  coupon: { text: '查看券', kind: 'coupon' },
  goods: { text: '去兑换', kind: 'mall' },
}

/** The button of a benefit in its state; without a `kind` it does nothing. */
export function buttonOf({ type, interest_status, mall_order_id }: Benefit): {
  text: string
  kind?: string
} {
  const state = String(interest_status)
  if (type === 'birthday') {
    if (state === '1') return { text: '领取权益', kind: 'claim' }
    return { text: state === '0' ? '领取权益' : '已领取' }
  }
  if (state === '0') return { text: '未达到该等级' }
  if (Object.hasOwn(uses, type)) return uses[type]
  if (state === '1') return { text: '领取权益', kind: 'claim' }
  if (state !== '2') return { text: '已过期' }
  return { text: '已领取', kind: type === 'gift' && mall_order_id ? 'order' : undefined }
}

/** Explains each benefit on a card of its own, and lets the user take it there. */
export function useBenefitseExplain() {
  const { type } = usePage().query

  /** the place of the card in view, and whether the medal lies over the page */
  const tab = ref(0)
  const vip_medal = ref(false)

  const {
    answer: interests,
    hasFailed,
    refusal,
    load,
  } = useOwnAnswer(async () => (await askBenefits())?.filter(({ status }) => isCode(status, 0)))
  // the wanted card comes first; after that the user's own place counts
  watch(interests, (listed, before) => {
    if (!listed || before) return
    tab.value = Math.max(
      0,
      listed.findLastIndex((one) => one.type === type),
    )
  })

  const claim = useGiftClaim(load)
  const gifts = computed(() => interests.value?.findLast((one) => one.type === 'gift'))

  const claimBenefit = useBenefitClaim()
  /** Claims a benefit; a gift asks for an address first. */
  async function getinterest(benefit: Benefit): Promise<void> {
    if (benefit.type === 'gift') {
      const gift = readObject(gifts.value?.mall_info)
      if (gift) claim.claim(gift)
      return
    }
    if (await claimBenefit({ type: benefit.type, interest_id: benefit.itemid })) await load()
  }

  async function goCoupon({ did }: Benefit): Promise<void> {
    if (did) {
      const request = { ...signed('username'), cid: '', did, type: 'promotion_coupun' }
      const { isLost } = await askService('promotioncoupon/get', request, { refusal: false })
      if (isLost) return
    }
    await open('/pages/drawlist/drawlist')
  }

  const { isBusy, once } = useBusy()
  const act = once(async (benefit: Benefit) => {
    const acts: Record<string, () => unknown> = {
      draw: () => open('/pages/gjzdraw/gjzdraw'),
      coins: () => open('/pages/lnbWithdrawal/lnbWithdrawal'),
      wallet: () => open('/pages/myWallet/myWallet'),
      medal: () => (vip_medal.value = true),
      coupon: () => goCoupon(benefit),
      mall,
      order: () =>
        open('/pages/mallordershow/mallordershow', { itemid: String(benefit.mall_order_id) }),
      claim: () => getinterest(benefit),
    }
    await acts[buttonOf(benefit).kind ?? '']?.()
  })

  return { interests, hasFailed, refusal, load, tab, vip_medal, gifts, claim, isBusy, act }
}
