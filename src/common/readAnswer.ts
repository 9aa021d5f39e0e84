import type { UnreadList } from '@rules/codes'

/** A field that is null is a missing one, however deep. What stands in a list keeps its place. */
export function dropNulls<Data>(data: Data): Data {
  if (Array.isArray(data)) return data.map((one) => dropNulls(one ?? undefined)) as Data
  if (typeof data !== 'object' || !data) return data
  const fields = Object.entries(data).filter(([, value]) => value !== null)
  return Object.fromEntries(fields.map(([name, value]) => [name, dropNulls(value)])) as Data
}

/** An object inside an answer, or none: PHP writes one without fields as an empty list. */
export function readObject<Data extends object>(found?: Data | [] | '' | null): Data | undefined {
  return typeof found === 'object' && found && !Array.isArray(found) ? found : undefined
}

/** A list inside an answer, which leaves an empty one out or writes it in ways of its own. */
export function readList<Item>(list?: UnreadList<Item> | null): Item[] {
  if (typeof list !== 'object' || !list) return []
  const isList = Array.isArray(list) || Object.keys(list).every((key) => /^\d+$/.test(key))
  return isList ? Object.values(list) : []
}
