/**
 * Holds the phones that can be sold with their prices, and finds them by words. The prices are
 * written down by brand and flattened once, on loading, into the list of models that endpoints and
 * drawings share. A model's id is its place in that list, so the order of brands and of their
 * phones decides which picture belongs to a phone and which phone a stored quote or order means.
 */
interface Brand {
  id: number
  name: string
  /** the colour in which its phones are drawn */
  colour: string
}

/**
 * The name begins with its brand's name, so a search can hold either or both.
 */
export interface PhoneModel {
  id: number
  brand: number
  name: string
  /** the average price in yuan */
  price: number
}

/**
 * Each brand needs an entry in the price table under its id, even an empty one, since
 * Object.entries throws on undefined while the models are built.
 */
export const brands: Brand[] = [
  { id: 100001, name: '苹果', colour: '#5b6770' },
  { id: 100006, name: '华为', colour: '#3d7a5f' },
  { id: 100003, name: '小米', colour: '#d97a3a' },
  { id: 100002, name: '三星', colour: '#4a68a8' },
  { id: 100004, name: 'OPPO', colour: '#4d9a8a' },
  { id: 100005, name: 'vivo', colour: '#6a78c8' },
  { id: 100007, name: '荣耀', colour: '#7aa4c8' },
]

/** What the partner buys, the newest first: the name without its brand, and the average price. */
const wanted: Record<number, Record<string, number>> = {
  100001: {
    'iPhone 12 Pro Max': 8300,
    'iPhone 16 Pro Max': 7450,
    'iPhone 16 Pro': 6320,
    'iPhone 16 Plus': 4980,
    'iPhone 16': 4560,
    'iPhone 15 Pro Max': 5680,
    'iPhone 15 Pro': 4820,
    'iPhone 15 Plus': 3760,
    'iPhone 15': 3480,
    'iPhone 14 Pro Max': 4350,
    'iPhone 14 Pro': 3720,
    'iPhone 14 Plus': 2680,
    'iPhone 14': 2560,
    'iPhone 13 Pro Max': 3280,
    'iPhone 13 Pro': 2750,
    'iPhone 13': 2060,
    'iPhone 13 mini': 1580,
    'iPhone 12 Pro': 1820,
    'iPhone 12': 1260,
    'iPhone 12 mini': 860,
    'iPhone 11 Pro Max': 1340,
    'iPhone 11': 920,
    'iPhone SE 3': 980,
  },
  100006: {
    'Pura 70 Ultra': 5860,
    'Mate 60 Pro': 4280,
    'Mate 60': 3560,
    'Mate X5': 6980,
    'P60 Pro': 2680,
    'nova 12 Pro': 1720,
    'Mate 50 Pro': 2150,
    'P50 Pocket': 1680,
    'nova 11': 980,
    'Mate 40 Pro': 1380,
    'P40 Pro': 820,
    '畅享 70': 420,
  },
  100003: {
    '小米 14 Ultra': 3980,
    '小米 14 Pro': 2860,
    '小米 14': 2350,
    'Redmi K70 Pro': 1780,
    '小米 13 Ultra': 2240,
    '小米 13': 1560,
    'MIX Fold 3': 3160,
    'Redmi Note 13': 620,
    '小米 12S Pro': 1080,
    '小米 11': 680,
  },
  100002: {
    'Galaxy S24 Ultra': 5260,
    'Galaxy Z Fold5': 4480,
    'Galaxy S23 Ultra': 3620,
    'Galaxy Z Flip5': 2080,
    'Galaxy S23': 1860,
    'Galaxy A54': 760,
  },
  100004: { 'Find X7 Ultra': 3380, 'Find N3': 4260, 'Reno 11 Pro': 1460, 'Find X6 Pro': 2020 },
  100005: { 'X100 Pro': 2980, 'X Fold3 Pro': 4720, 'S18 Pro': 1640, 'iQOO 12': 1980 },
  100007: { 'Magic6 至臻版': 3150, 'Magic V2': 3480, '荣耀 100 Pro': 1520, X50: 640 },
}

/**
 * '小米 14' already begins with its brand and stays as it is, while 'Redmi K70 Pro' becomes '小米
 * Redmi K70 Pro'. The 23 phones of the first brand get the ids 1 to 23 and the next brand goes on
 * at 24, so a phone put in anywhere but at the end shifts the ids behind it.
 */
export const models: PhoneModel[] = brands
  .flatMap(({ id, name: brand }) =>
    Object.entries(wanted[id]).map(([name, price]) => ({
      brand: id,
      name: name.startsWith(brand) ? name : `${brand} ${name}`,
      price,
    })),
  )
  .map((model, index) => ({ id: index + 1, ...model }))

export const popularWords = ['iPhone 15', 'Mate 60', '小米 14', 'iPhone 13', 'Galaxy S23', 'X100']

/** The models whose names hold all words of a text, whatever its letters' case. */
export function findModels(text: string): PhoneModel[] {
  const words = text.toLowerCase().split(/\s+/).filter(Boolean)
  // Without this, blank text would match every model, because every() is true for an empty list.
  if (!words.length) return []
  // Words match in whatever order and also inside longer ones: 'pro 15' finds the iPhone 15 Pro
  // Max and the iPhone 15 Pro, in the order of the list.
  return models.filter(({ name }) => words.every((word) => name.toLowerCase().includes(word)))
}
