/*
 * Connects the form for topping up a phone with the shared top-up flow. `paynow` checks the number
 * and either pays or asks for confirmation first, and `money` hands over to the flow, which gets
 * the goods from `product`. A number is remembered once the flow reports success, and from then on
 * `paynow` lets it pass without the question while it is among those offered.
 */
import { reactive, toRefs } from 'vue'
import { credits, isTopUpNumber } from '@rules/topUp'
import { useTopUp } from '@/common/membership/useTopUp'
import { open } from '@/common/routes'
import { onOtherUser } from '@/common/user'
import { tell } from '@/platform/dialogs'
import { useNumbers } from './numbers'

/** Sells mobile credit. */
export function usePhonePay() {
  const numbers = useNumbers()
  const state = reactive({
    value: numbers.offered()[0] ?? '',
    /** the chosen denomination, counted from 1 */
    nums: 0,
    /** whether the known numbers are offered below the field */
    show: false,
    reMask: false,
  })
  // The number belongs to the former user, so it goes together with the open question; the chosen
  // denomination stays.
  onOtherUser(() => Object.assign(state, { value: '', reMask: false }))

  const topUp = useTopUp({
    action: 'mobilerecharge',
    records: 'charge',
    slot: 74,
    product() {
      // With `nums` at 0 the index is -1, which finds nothing, so there is no product until a
      // denomination is chosen.
      const credit = credits[state.nums - 1]
      return (
        credit && {
          price: credit.yuan,
          title: credit.title,
          values: { mallid: credit.itemid, recharge_mobile: state.value, version: '2' },
        }
      )
    },
  })

  function money(): Promise<void> {
    state.reMask = false
    return topUp.money(state.value, ({ account, summary: text }) => {
      // Remembers the account that the flow reports as paid, not the field, which may have changed
      // meanwhile.
      numbers.add(account)
      return open('/pages/phoneSucceed/phoneSucceed', { text })
    })
  }

  /** A number that was topped up before needs no question. */
  function paynow(): void {
    if (!isTopUpNumber(state.value)) void tell('请检查需要充值的手机号码是否填写正确！')
    else if (numbers.offered().includes(state.value)) void money()
    else state.reMask = true
  }

  // `money` has to follow `...topUp`, whose own `money` it replaces.
  return { ...toRefs(state), ...topUp, numbers, money, paynow }
}
