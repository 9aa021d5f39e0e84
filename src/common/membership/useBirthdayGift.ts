import { reactive, toRefs } from 'vue'
import type { UnreadList } from '@rules/codes'
import { askList } from '@/common/askService'
import { readList } from '@/common/readAnswer'
import { useBusy } from '@/common/useBusy'
import { forgetWithUser } from '@/common/user'
import { signed } from '@/common/who'
import { emit } from '@/platform/events'
import { useBenefitClaim } from './benefits'

/** A benefit of a member level, such as the birthday gift, with what it consists of. */
export interface Interest {
  type: string
  lines?: UnreadList<{ name: string; content: string | number }>
}

const nothing = () => ({
  /** whether the gift lies over the page */
  birthadyCheck: false,
  birthday_data: undefined as Interest | undefined,
})

/** The birthday gift of the user's member level. */
export function useBirthdayGift(memberLevel: () => number, onClaimed: () => void) {
  const state = reactive(nothing())
  const { once } = useBusy()
  forgetWithUser(state, nothing)

  const claim = useBenefitClaim(false)
  /** Claims the gift. What it consists of follows while it is being unwrapped. */
  const birthadyOk = once(async () => {
    if (!(await claim({ type: 'birthday', interest_id: '1' }))) return
    state.birthadyCheck = true
    onClaimed()
    emit('freshen', { mes: true })
    const levels = await askList<{ interest?: UnreadList<Interest> }>('membervip/viplist', {
      ...signed(),
      merchant_id: 1,
    })
    const level = levels?.[memberLevel() - 1]
    if (level)
      state.birthday_data = readList(level.interest).findLast(({ type }) => type === 'birthday')
  })

  return { ...toRefs(state), birthadyOk }
}
