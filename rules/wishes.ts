/**
 * What may be another each time that the same is wished for: a quote's number, the moment, the
 * login, the signature.
 */
const passing = new Set(['assess_id', 'timestamp', 'auth', 'token', 'sign'])

/** Writes down what is wished for: the same text each time that it is the same. */
export function writeWish(asked: unknown): string {
  return JSON.stringify(asked, (name, value) => (passing.has(name) ? undefined : value))
}
