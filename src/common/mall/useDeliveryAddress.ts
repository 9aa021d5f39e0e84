import { defaultAddress } from '@rules/address'
import { askAddresses } from '@/common/account/account'
import { chosenAddress } from '@/common/pickup/chosenAddress'
import { useFreshAnswer } from '@/common/useFreshAnswer'
import { user } from '@/common/user'

/** Where goods go: the address that was chosen last, or else the default one, found at each show. */
export function useDeliveryAddress() {
  const { answer: address } = useFreshAnswer(async () => {
    const chosen = chosenAddress()
    if (chosen || !user.value) return chosen ?? null
    const addresses = await askAddresses({ loading: '加载中' })
    return addresses && (defaultAddress(addresses) ?? null)
  })
  return address
}
