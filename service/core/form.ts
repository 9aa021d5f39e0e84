import { Refusal } from './endpoint'

type Fields = Record<string, string>

export interface Message {
  /** all fields, `sign` too */
  fields: Fields
  /** those that the signature covers */
  signed: Fields
  /** the login token: the app sends it in a header, some calls name it among their fields */
  token: string
}

/** Reads what a request carries in its address and in its form. */
export async function readMessage(request: Request): Promise<Message> {
  const pairs = readQuery(new URL(request.url).search)
  const form = request.method === 'POST' ? await readForm(request) : {}
  const fields: Fields = { ...Object.fromEntries(pairs), ...form }
  const [, bearer] = /^Bearer (.+)$/.exec(request.headers.get('Authorization') ?? '') ?? []
  const token = bearer ?? (fields.auth || fields.token || '')
  const place = pairs.findIndex(([name]) => name === 'sign')
  if (form.sign || place < 0) return { fields, signed: without(form, 'sign'), token }
  // what follows the signature was appended to the address without being signed; a form's empty one is none
  const [, sign] = pairs[place]
  return { fields: { ...fields, sign }, signed: Object.fromEntries(pairs.slice(0, place)), token }
}

/** Reads a query by percent-decoding alone: "+" stays. */
function readQuery(search: string): [string, string][] {
  return search
    .slice(1)
    .split('&')
    .filter(Boolean)
    .map((pair) => {
      const [, name, value] = /^([^=]*)=?(.*)$/s.exec(pair)!
      return [decode(name), decode(value)]
    })
}

async function readForm(request: Request): Promise<Fields> {
  const type = request.headers.get('content-type') ?? ''
  const text = await request.text()
  const isForm = type.startsWith('application/x-www-form-urlencoded') && /^$|=/.test(text)
  if (!isForm) throw new Refusal('请求的内容不是表单')
  return Object.fromEntries(new URLSearchParams(text))
}

/**
 * Reads the JSON in a field. What is nested deeper than anything that the app sends is refused: it
 * could be kept, but not be read again at the next start.
 */
export function readJson(text: string): unknown {
  const value: unknown = JSON.parse(text)
  if (isDeeper(value, 100)) throw new Refusal('请求的内容有误')
  return value
}

function isDeeper(value: unknown, levels: number): boolean {
  if (typeof value !== 'object' || value === null) return false
  return levels === 0 || Object.values(value).some((one) => isDeeper(one, levels - 1))
}

/** A text that isn't properly encoded is taken as it stands. */
function decode(text: string): string {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

function without(fields: Fields, name: string): Fields {
  const { [name]: _, ...others } = fields
  return others
}
