import type { Code } from '@rules/codes'
import { showToast } from '@/platform/dialogs'
import { usePage } from '@/platform/page'
import type { Reply } from './askService'
import { comesBack, PageLeft } from './leaving'
import type { Kind } from './openWishes'
import { useWish } from './useWish'

interface Options<Claim, Data> {
  /** says why it was refused */
  send: (claim: Claim) => Promise<Reply<Data>>
  /** whether it is done by now; nothing when that can't be told */
  isDone: (claim: Claim) => Promise<boolean | undefined>
  /** tells the claims of one page apart */
  name?: string
  /** as `useWish` takes them */
  kind?: Kind
  subject?: (claim: Claim) => string
  hasAddress?: boolean
}

/** What the service has answered, unless that got lost. */
interface Done<Data> {
  data?: Data
  message?: string
}

/**
 * The same as `useWish` for what comes once, such as today's sign-in. It gives `false` when that was
 * refused, and nothing when nobody knows; the user has been told then. What follows a claim waits
 * until its page is back on screen; who has left it for good reads a note in its place.
 */
export function useClaim<Claim, Data extends object = object>({
  send,
  isDone,
  ...options
}: Options<Claim, Data>) {
  const { id: pageId } = usePage()
  const { fulfil } = useWish<Claim, Data & { id?: Code }>({
    ...options,
    comesOnce: true,
    send: send as (claim: Claim) => Promise<Reply<Data & { id?: Code }>>,
    async look(claim) {
      const found = await isDone(claim)
      return found === undefined ? undefined : found ? [{ id: 'done' }] : []
    },
  })

  return async (claim: Claim): Promise<Done<Data> | false | undefined> => {
    const end = await fulfil(claim)
    if (!(await comesBack(pageId))) {
      if (end && 'id' in end && end.message) showToast(end.message)
      throw new PageLeft('the user has left the page')
    }
    return end && 'refusal' in end ? false : end
  }
}
