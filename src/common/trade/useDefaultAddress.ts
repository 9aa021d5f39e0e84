import { computed } from 'vue'
import { type Address, defaultAddress } from '@rules/address'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { user } from '@/common/user'

/**
 * The default address of a book, asked for at each visit: `null` where there is none, nothing while
 * that isn't known.
 */
export function useDefaultAddress(askBook: () => Promise<Address[] | undefined>) {
  const { answer: book } = useOwnAnswer(askBook)
  return computed(() => {
    if (!user.value) return null
    return book.value && (defaultAddress(book.value) ?? null)
  })
}
