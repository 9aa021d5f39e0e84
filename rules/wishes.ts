/** The number of a quote, the moment and what proves it are others each time that the same is wished for. */
const passing = new Set(['assess_id', 'timestamp', 'sign'])

/** Writes down what is wished for: the same text each time that it is the same. */
export function writeWish(asked: unknown): string {
  return JSON.stringify(asked, (name, value) => (passing.has(name) ? undefined : value))
}
