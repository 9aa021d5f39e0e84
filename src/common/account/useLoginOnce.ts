import { onVisit } from '@/platform/page'
import { open } from '../routes'
import { user } from '../user'

/**
 * Opens the login by itself for a guest who comes to the page, once. Whoever comes back from there
 * as a guest sees what a guest may see; `stayGuest` does more, such as leaving the page.
 */
export function useLoginOnce(stayGuest = () => {}): void {
  let isFirst = true
  onVisit(() => {
    if (!user.value) {
      if (isFirst) void open('/pages/login/login')
      else stayGuest()
    }
    isFirst = false
  })
}
