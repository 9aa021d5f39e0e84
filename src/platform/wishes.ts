import { randomText } from './random'

/*
 * What is tapped once happens once: each request carries a number, and keeps it until its answer has
 * come. When the same is asked again, the service knows by it that nothing new is wished for.
 */

/** The numbers of requests without an answer, by what they ask. */
const open = new Map<string, { number: string; at: number }>()

/** What is asked for much later, such as tomorrow's food for a pet, is another wish. */
export const wishLasts = 600_000

/** the number for the next request, whatever that asks */
let given: string | undefined

/** Lets the request that `run` sends at once carry a number that the caller keeps. */
export function sendAs<Answer>(number: string, run: () => Answer): Answer {
  given = number
  try {
    return run()
  } finally {
    given = undefined
  }
}

export function numberOf(request: string): string {
  const earlier = open.get(request)
  const now = Date.now()
  const number = given ?? (earlier && earlier.at > now - wishLasts ? earlier.number : randomText())
  given = undefined
  open.set(request, { number, at: now })
  return number
}

/**
 * A request has got its answer, or is known to be done by now though that got lost: the next equal
 * one is a new wish.
 */
export function settleWish(number: string | undefined): void {
  for (const [request, one] of open) if (one.number === number) open.delete(request)
}

/** No answer came: the service may have acted all the same. */
export class LostAnswer extends Error {
  constructor(
    /** the number that the request keeps */
    readonly wish: string,
    cause: unknown,
  ) {
    super('no answer came', { cause })
  }
}
