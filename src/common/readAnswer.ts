/** A field that is null is a missing one, however deep. What stands in a list keeps its place. */
export function dropNulls<Data>(data: Data): Data {
  if (Array.isArray(data)) return data.map((one) => dropNulls(one ?? undefined)) as Data
  if (typeof data !== 'object' || !data) return data
  const fields = Object.entries(data).filter(([, value]) => value !== null)
  return Object.fromEntries(fields.map(([name, value]) => [name, dropNulls(value)])) as Data
}

/**
 * A list inside an answer. An empty one comes in many ways: as "", as {}, or not at all; and PHP
 * writes a list whose numbers have gaps as an object.
 */
export function readList<Item>(
  list: Item[] | Record<number, Item> | string | null | undefined,
): Item[] {
  if (typeof list !== 'object' || !list) return []
  const isList = Array.isArray(list) || Object.keys(list).every((key) => /^\d+$/.test(key))
  return isList ? Object.values(list) : []
}
