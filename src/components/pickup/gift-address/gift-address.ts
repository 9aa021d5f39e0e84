import { reactive, toRefs } from 'vue'
import type { Contact } from '@rules/address'
import { askAccount } from '@/common/account/account'
import { open } from '@/common/routes'
import { useBusy } from '@/common/useBusy'
import { useCountdown } from '@/common/useCountdown'

/** Asks where the new thing of an order goes; the button waits until the user has looked at it. */
export function useGiftAddress() {
  const state = reactive({ isOpen: false, address: undefined as Contact | undefined, openedAt: 0 })
  const secondsLeft = useCountdown(() => state.openedAt + 3000)
  const { isBusy, once } = useBusy()
  let order = ''
  let finish = (_message?: string) => {}

  /**
   * Ends when the user has confirmed an address, with what the service says to that, or leaves it
   * at the pickup's.
   */
  function ask(id: string, address: Contact): Promise<string | undefined> {
    order = id
    Object.assign(state, { isOpen: true, address, openedAt: Date.now() })
    return new Promise((resolve) => (finish = resolve))
  }

  function close(message?: string): void {
    state.isOpen = false
    setTimeout(finish, 300, message)
  }

  /** Confirms the address that the gift goes to. */
  const zerobtn = once(async () => {
    if (secondsLeft.value) return
    const { truename: name, mobile, province, city, district, address: street } = state.address!
    const address = province + city + district + street
    const values = { brandorderid: order, address, name, mobile }
    const reply = await askAccount('user/addrenewaddress', values)
    if (reply.ok) close(reply.message)
  })

  return reactive({
    ...toRefs(state),
    secondsLeft,
    isBusy,
    ask,
    zerobtn,
    zeroCancel: () => close(),
    areaList: () => open('/pages/areaList/areaList'),
  })
}
