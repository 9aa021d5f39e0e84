import type { Goods } from './goods'

/** All combinations of the options by their places; a missing option counts as 0. */
export function combinationsOf({ options = [] }: Goods): string[] {
  const places = [0, 1, 2].map((option) => options[option]?.values.map((_, place) => place) ?? [0])
  return places[0].flatMap((a) => places[1].flatMap((b) => places[2].map((c) => `${a}-${b}-${c}`)))
}

/** The number by which a combination is ordered. */
export const skuidOf = ({ itemid }: Goods, key: string) => `${itemid}-${key}`

/** What a combination chooses of each option. */
export function choicesOf({ options = [] }: Goods, key: string): { name: string; value: string }[] {
  const places = key.split('-').map(Number)
  return options.map(({ name, values }, option) => ({ name, value: values[places[option]] }))
}

/** A combination in words, such as "颜色:粉色 头围:48-52cm"; goods without options need none. */
export function describeVariant(item: Goods, key: string): string {
  return choicesOf(item, key)
    .map(({ name, value }) => `${name}:${value}`)
    .join(' ')
}
