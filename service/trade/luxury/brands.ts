/** A brand with what its used things bring in yuan, by category: bags, watches, jewellery. */
interface Brand {
  /**
   * An order stores this number and its description looks the brand up by it, so a brand that has
   * orders must keep its number.
   */
  id: number
  /**
   * The heading under which the brand is listed. Groups come out in the order of the list below,
   * so that list is kept sorted by letter.
   */
  letter: string
  name: string
  /**
   * A category without a key is not bought from this brand: 315 has only 1001, so a 1002 thing of
   * that brand is refused. An order's quoted range and final price are reckoned from this figure.
   */
  prices: Partial<Record<string, number>>
}

/** Invented names: a stand-in trades in nobody's mark. */
export const luxuryBrands: Brand[] = [
  { id: 301, letter: 'A', name: '艾兰诺 Alano', prices: { 1002: 5200, 1003: 1800 } },
  { id: 302, letter: 'A', name: '奥蕾丝 Aurelis', prices: { 1001: 9800, 1003: 3600 } },
  { id: 303, letter: 'B', name: '柏禾 Bohe', prices: { 1002: 2600 } },
  { id: 304, letter: 'B', name: '贝兰蒂 Bellanti', prices: { 1002: 7400, 1003: 2200 } },
  { id: 305, letter: 'C', name: '晨曜 Chenyao', prices: { 1001: 4300 } },
  { id: 306, letter: 'D', name: '黛芙 Daifu', prices: { 1002: 3100, 1003: 1500 } },
  { id: 307, letter: 'G', name: '观澜 Guanlan', prices: { 1001: 12600 } },
  { id: 308, letter: 'H', name: '河畔 & 月 Hepan', prices: { 1002: 4100, 1003: 2700 } },
  { id: 309, letter: 'J', name: '锦川 Jinchuan', prices: { 1001: 3500, 1003: 5200 } },
  { id: 310, letter: 'L', name: '洛莎 Lossa', prices: { 1002: 8800 } },
  { id: 311, letter: 'L', name: '林间时 Linjianshi', prices: { 1001: 6700 } },
  { id: 312, letter: 'M', name: '米拉诺工坊 Milanno', prices: { 1002: 6300, 1003: 1900 } },
  { id: 313, letter: 'N', name: '南屿 Nanyu', prices: { 1003: 3300 } },
  { id: 314, letter: 'S', name: '石榴 Shiliu', prices: { 1002: 1900, 1003: 980 } },
  { id: 315, letter: 'S', name: '山时 Shanshi', prices: { 1001: 15800 } },
  { id: 316, letter: 'T', name: '藤原皮具 Tengyuan', prices: { 1002: 3700 } },
  { id: 317, letter: 'Y', name: '云锦珠宝 Yunjin', prices: { 1003: 7600 } },
  { id: 318, letter: 'Z', name: '钟楼 Zhonglou', prices: { 1001: 5400 } },
]

/** The brands of a category whose name holds a text, in groups by letter. */
export function luxuryGroups(category: string, keyword: string) {
  // A blank keyword becomes '', which every name includes, so the whole category is listed.
  const wanted = keyword.trim().toLowerCase()
  const found = luxuryBrands.filter(
    ({ name, prices }) => prices[category] && name.toLowerCase().includes(wanted),
  )
  // A Set keeps the order of first appearance: category 1001 without a keyword gives A, C, G, J,
  // L, S, Z.
  return [...new Set(found.map(({ letter }) => letter))].map((letter) => ({
    letter,
    brands: found
      .filter((brand) => brand.letter === letter)
      .map(({ id, name }) => ({ categoryId: category, name, brandId: id })),
  }))
}
