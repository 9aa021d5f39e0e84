import { shallowRef } from 'vue'
import { type Address, defaultAddress } from '@rules/address'
import { askAddresses } from '@/common/account/account'
import { loadOnShow } from '@/common/loadOnShow'
import { chosenAddress } from '@/common/pickup/chosenAddress'
import { user } from '@/common/user'

/** Where goods go: the address that was chosen last, or else the default one, found at each show. */
export function useDeliveryAddress() {
  const address = shallowRef<Address>()
  loadOnShow(
    async () => {
      const chosen = chosenAddress()
      if (chosen || !user.value) return { found: chosen }
      const addresses = await askAddresses({ loading: '加载中' })
      return addresses && { found: defaultAddress(addresses) }
    },
    ({ found }) => (address.value = found),
  )
  return address
}
