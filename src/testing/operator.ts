/**
 * The operator's service means the same as the local one, and writes it in other ways, also from
 * one endpoint to the next: `numbers` gives ids and amounts as numbers and leaves the flag of
 * success out; `texts` gives them as texts, under the flag's other name, and an empty list as "". An
 * empty object is an empty list in both, and every other answer comes late.
 */
type Manner = 'numbers' | 'texts'

interface Envelope {
  isSucess?: boolean
  is_success?: boolean
  code?: unknown
  data?: unknown
  /** belongs to the data as it was; the operator leaves it out as well */
  sign?: string
}

/** The manner that the environment asks for, if any: `OPERATOR=texts npm test`. */
export function chosenManner({ OPERATOR: manner } = process.env): Manner | undefined {
  if (manner === 'numbers' || manner === 'texts') return manner
  if (manner) throw new Error(`OPERATOR is "numbers" or "texts", not "${manner}"`)
}

let answers = 0
/** also in tests that stop the clock */
const wait = setTimeout

/** Gives what the local service answers to a call as the operator would. */
export async function speak(manner: Manner, answer: Response): Promise<Response> {
  if (!answer.headers.get('Content-Type')?.includes('json')) return answer
  const { isSucess, sign: _, ...envelope }: Envelope = await answer.json()
  const data = write(manner, envelope.data)
  if (answers++ % 2) await new Promise((resolve) => wait(resolve, 30))
  return Response.json({ ...envelope, ...tellSuccess(manner, isSucess, envelope), data })
}

function tellSuccess(manner: Manner, isSucess: unknown, { code, data }: Envelope): Envelope {
  if (manner === 'texts') return { is_success: Boolean(isSucess) }
  if (!isSucess) return { isSucess: false }
  if (code !== undefined) return { isSucess: true }
  // with neither a flag nor a code nor data, nothing would say that it went well
  return data === undefined || data === null ? { code: 200 } : {}
}

/** What only looks like a number: nobody counts with it, and no id is called so. */
const words = /mobile|phone|name|code|passport|token|content|address/

function write(manner: Manner, value: unknown, name = ''): unknown {
  if (Array.isArray(value)) {
    return manner === 'texts' && !value.length ? '' : value.map((one) => write(manner, one, name))
  }
  if (value && typeof value === 'object') {
    const fields = Object.entries(value)
    if (!fields.length) return []
    return Object.fromEntries(fields.map(([field, one]) => [field, write(manner, one, field)]))
  }
  if (manner === 'texts') return typeof value === 'number' ? String(value) : value
  const isNumber = typeof value === 'string' && String(Number(value)) === value && !words.test(name)
  return isNumber ? Number(value) : value
}
