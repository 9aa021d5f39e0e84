/*
 * Keeps the state of a question that follows a booking: to which address the new thing of that
 * order is sent. The caller awaits ask, which opens the question and stores the resolver of its
 * promise; zeroCancel calls that resolver, either directly or after zerobtn has had the address
 * accepted.
 */
import { reactive, toRefs } from 'vue'
import type { Address } from '@rules/address'
import { askService } from '@/common/askService'
import { findAddress } from '@/common/pickup/usePickupAddress'
import { open } from '@/common/routes'
import { useBusy } from '@/common/useBusy'
import { useCountdown } from '@/common/useCountdown'
import { user } from '@/common/user'
import { onShow } from '@/platform/page'

/** Asks where the new thing of an order goes; the button waits until the user has looked at it. */
export function useGiftAddress() {
  const state = reactive({ isOpen: false, address: undefined as Address | undefined, openedAt: 0 })
  const secondsLeft = useCountdown(() => state.openedAt + 3000)
  const { isBusy, once } = useBusy()
  let order = ''
  let finish = () => {}

  onShow(async () => {
    // The user may come back from the list with another choice. If no address is found, the one
    // shown so far stays.
    if (state.isOpen) state.address = (await findAddress()) ?? state.address
  })

  /** Ends when the user has confirmed an address, or leaves it at the pickup's. */
  function ask(id: string, address: Address): Promise<void> {
    order = id
    Object.assign(state, { isOpen: true, address, openedAt: Date.now() })
    return new Promise((resolve) => (finish = resolve))
  }

  function zeroCancel(): void {
    state.isOpen = false
    finish()
  }

  const zerobtn = once(async () => {
    // Opened at 10000 ms, the question takes no confirmation before 13000 ms.
    if (secondsLeft.value) return
    const { truename: name, mobile, province, city, district, address: street } = state.address!
    const { username, token: auth } = user.value!
    const address = province + city + district + street
    const request = { php: 'user', action: 'addrenewaddress', brandorderid: order, username, auth }
    const reply = await askService({ ...request, address, name, mobile })
    // After a refusal the question stays open, so the user can try again or cancel.
    if (reply.ok) zeroCancel()
  })

  return reactive({
    ...toRefs(state),
    secondsLeft,
    isBusy,
    ask,
    zerobtn,
    zeroCancel,
    areaList: () => open('/pages/areaList/areaList'),
  })
}
