import { computed } from 'vue'
import { useOwnAnswer } from '../useOwnAnswer'
import { user } from '../user'
import { askMobile } from './account'

/**
 * The number of the logged-in account, or the empty text. Until the service has told it, it is the
 * one of the login.
 */
export function useOwnMobile() {
  const { answer, load } = useOwnAnswer(askMobile)
  const ownMobile = computed(() => answer.value ?? user.value?.mobile ?? '')
  return { ownMobile, isTold: computed(() => answer.value !== undefined), load }
}
