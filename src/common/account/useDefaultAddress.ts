import { computed } from 'vue'
import { type Address, defaultAddress } from '@rules/address'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { user } from '@/common/user'
import { askAddresses } from './account'

/**
 * The default address of the address book, or of another one, asked for at each visit: `null` where
 * there is none, nothing while that isn't known: an order waits for it by `untilKnown`.
 */
export function useDefaultAddress(
  askBook: () => Promise<Address[] | undefined> = () => askAddresses({}),
) {
  const { answer: book, untilKnown, ...asked } = useOwnAnswer(askBook)
  const address = computed(() => {
    if (!user.value) return null
    return book.value && (defaultAddress(book.value) ?? null)
  })
  return {
    ...asked,
    address,
    async untilKnown(): Promise<void> {
      // nothing goes to an address from an earlier visit, which may have changed since
      if (!(await untilKnown())) book.value = undefined
    },
  }
}
