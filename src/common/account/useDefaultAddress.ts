import { computed } from 'vue'
import { type Address, defaultAddress } from '@rules/address'
import { onBookChanged } from '@/common/pickup/chosenAddress'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { user } from '@/common/user'
import { showToast } from '@/platform/dialogs'
import { askAddresses } from './account'

/**
 * The default address of the address book, or of another one, asked for at each visit: `null` where
 * there is none, nothing while that isn't known: an order waits for it by `untilKnown`.
 */
export function useDefaultAddress(
  askBook: () => Promise<Address[] | undefined> = () => askAddresses({}),
) {
  const { answer: book, untilKnown, ...asked } = useOwnAnswer(askBook)
  onBookChanged(asked.load)
  const address = computed(() => {
    if (!user.value) return null
    return book.value && (defaultAddress(book.value) ?? null)
  })
  return {
    ...asked,
    book,
    address,
    /** how many there are: without a default one, the user has to choose */
    len: computed(() => book.value?.length),
    /** Gives false, and says so, when no answer came, or another address than the user was reading. */
    async untilKnown(): Promise<boolean> {
      const seen = JSON.stringify(address.value)
      if (!(await untilKnown())) {
        // nothing goes to an address from an earlier visit, which may have changed since
        book.value = undefined
        showToast('没有查到地址，请稍后再试')
        return false
      }
      const isRead = !address.value || JSON.stringify(address.value) === seen
      if (!isRead) showToast('刚查到地址，请核对后再提交')
      return isRead
    },
  }
}
