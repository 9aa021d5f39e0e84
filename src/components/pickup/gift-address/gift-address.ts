import { reactive, toRefs } from 'vue'
import type { Address } from '@rules/address'
import { askAccount } from '@/common/account/account'
import { useDefaultAddress } from '@/common/account/useDefaultAddress'
import { findAgain, onAddressChosen } from '@/common/pickup/chosenAddress'
import { open } from '@/common/routes'
import { useBusy } from '@/common/useBusy'
import { useCountdown } from '@/common/useCountdown'
import { showToast } from '@/platform/dialogs'

/** Asks where the new thing of an order goes; the button waits until the user has looked at it. */
export function useGiftAddress() {
  const state = reactive({ isOpen: false, openedAt: 0 })
  const secondsLeft = useCountdown(() => state.openedAt + 3000)
  const { isBusy, once } = useBusy()
  let order = ''
  let finish = (_message?: string) => {}

  /** the pickup's, until one is chosen for the gift alone */
  let chosen: Address | undefined
  const { address, book, load, untilKnown } = useDefaultAddress(async () =>
    chosen ? findAgain(chosen) : [],
  )
  onAddressChosen((tapped) => state.isOpen && take(tapped))

  /** An address shows at once, and then as the address book has it. */
  function take(wanted: Address): void {
    chosen = wanted
    book.value = [wanted]
    void load()
  }

  /**
   * Ends when the user has confirmed an address, with what the service says to that, or leaves it
   * at the pickup's.
   */
  function ask(id: string, pickupAddress: Address): Promise<string | undefined> {
    order = id
    take(pickupAddress)
    Object.assign(state, { isOpen: true, openedAt: Date.now() })
    return new Promise((resolve) => (finish = resolve))
  }

  function close(message?: string): void {
    state.isOpen = false
    setTimeout(finish, 300, message)
  }

  /** Confirms the address that the gift goes to. */
  const zerobtn = once(async () => {
    if (secondsLeft.value || !(await untilKnown())) return
    if (!address.value) return showToast('请选择收货地址')
    const { truename: name, mobile, province, city, district, address: street } = address.value
    const place = province + city + district + street
    const values = { brandorderid: order, address: place, name, mobile }
    const reply = await askAccount('user/addrenewaddress', values)
    if (reply.ok) close(reply.message)
  })

  return reactive({
    ...toRefs(state),
    address,
    secondsLeft,
    isBusy,
    ask,
    zerobtn,
    zeroCancel: () => close(),
    areaList: () => open('/pages/areaList/areaList'),
  })
}
