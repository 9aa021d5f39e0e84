import { reactive, toRefs } from 'vue'
import { writeAddress } from '@rules/address'
import type { Code } from '@rules/codes'
import { useDefaultAddress } from '@/common/account/useDefaultAddress'
import { findAddresses } from '@/common/pickup/chosenAddress'
import { open } from '@/common/routes'
import { useBusy } from '@/common/useBusy'
import { forgetWithUser } from '@/common/user'
import { useBenefitClaim } from './benefits'
import { showToast } from '@/platform/dialogs'

/** What a level gives once for enough clothes. */
export interface MemberGift {
  /** 1: of the user's own level */
  status?: Code
  thumb: string
  title: string
  /** in yuan */
  yprice: Code
  /** the words of its button, which tell what can be done */
  button?: string
  /** kilograms that have to come in within so many days, and those that did */
  weight: Code
  user_weight: Code
  days: Code
  mall_order_id?: Code
}

const nothing = () => ({
  gift: undefined as MemberGift | undefined,
  /** the notice about the missing weight, and the form */
  tipsFlag: false,
  giftFlag: false,
})

/** Claims the gift of the user's level: with too few clothes it says how many are missing. */
export function useGiftClaim(onClaimed: () => unknown) {
  const { address, len, untilKnown } = useDefaultAddress(findAddresses)
  const state = reactive(nothing())
  forgetWithUser(state, nothing)
  const { isBusy, once } = useBusy()

  /** Whether enough came in; the notice or the form opens. */
  function claim(gift: MemberGift): boolean {
    const isEnough = Number(gift.user_weight) >= Number(gift.weight)
    Object.assign(state, { gift, giftFlag: isEnough, tipsFlag: !isEnough })
    return isEnough
  }

  function toYuyue(): void {
    state.tipsFlag = false
    void open('/pages/yuyue/yuyue', { mallType: '1' })
  }

  const claimBenefit = useBenefitClaim({ title: '提示', cancel: '取消' }, true)
  const submit = once(async () => {
    if (!(await untilKnown())) return
    const { truename = '', mobile = '' } = address.value ?? {}
    const place = address.value ? writeAddress(address.value) : ''
    const to = { truename, mobile, address: place }
    const claimed = await claimBenefit({ type: 'gift', interest_id: '3', to })
    if (claimed === undefined) return
    if (claimed) showToast(claimed.message || '领取成功')
    state.giftFlag = false
    await onClaimed()
  })

  return { ...toRefs(state), address, len, isBusy, claim, toYuyue, submit }
}
