import { randomText } from './random'

/*
 * What is tapped once happens once: each request carries a number, and keeps it until its answer has
 * come. When the same is asked again, the service knows by it that nothing new is wished for.
 */

/** The numbers of requests without an answer, by what they ask. */
const open = new Map<string, string>()

export function numberOf(request: string): string {
  const number = open.get(request) ?? randomText()
  open.set(request, number)
  return number
}

/**
 * A request has got its answer, or is known to be done by now though that got lost: the next equal
 * one is a new wish.
 */
export function settleWish(number: string | undefined): void {
  for (const [request, one] of open) if (one === number) open.delete(request)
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
