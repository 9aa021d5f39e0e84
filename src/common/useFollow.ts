import { showToast } from '@/platform/dialogs'
import { usePage } from '@/platform/page'
import { comesBack } from './leaving'

/** For what goes on without its page. */
export function useFollow() {
  const { id } = usePage()

  /** Opens what follows as soon as the page is on screen; who has closed it reads a note. */
  async function follow(next: () => unknown, note: string): Promise<void> {
    if (await comesBack(id)) await next()
    else showToast(note)
  }

  return { follow }
}
