import { Refusal } from './endpoint'

interface Attempts {
  count: number
  /** when the first of them was, in milliseconds since 1970 */
  since: number
}

/**
 * Stops whoever tries something too often, such as guessing a password: after so many attempts at
 * one thing there is a pause. It is kept apart from the data, since a refusal undoes all changes there.
 */
export function limitAttempts(most: number, pause: number, message: string) {
  const attempts = new Map<string, Attempts>()

  function current(key: string, now: number): Attempts | undefined {
    for (const [old, { since }] of attempts) if (now - since >= pause) attempts.delete(old)
    return attempts.get(key)
  }

  return {
    /** refuses when there were too many */
    check(key: string, now: number): void {
      if ((current(key, now)?.count ?? 0) >= most) throw new Refusal(message)
    },
    note(key: string, now: number): void {
      const { count, since } = current(key, now) ?? { count: 0, since: now }
      attempts.set(key, { count: count + 1, since })
    },
    forget: (key: string) => void attempts.delete(key),
  }
}
