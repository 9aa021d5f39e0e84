/** A number, or its decimal text. Compare it with `isCode`. */
export type Code = number | string

/** Yes or no, as the service writes it. Read it with `isOn`. */
export type Flag = Code | boolean | null

/**
 * A list inside an answer. Read it with `readList`: an empty one may come as "" or {}, and PHP
 * writes a list whose numbers have gaps as an object.
 */
export type UnreadList<Item> = Item[] | Record<number, Item> | ''

/** Whether a code is one of these. It comes as a number or as its text, and 1 and 0 also as a flag. */
export function isCode(code: unknown, ...codes: number[]): boolean {
  const text = String(typeof code === 'boolean' ? Number(code) : code)
  return codes.some((one) => String(one) === text)
}

/** Whether a flag is set: the service says no as 0, "0", false, "", or leaves it out. */
export function isOn(flag: unknown): boolean {
  return !['', '0', 'false'].includes(String(flag ?? ''))
}
