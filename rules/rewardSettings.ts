/** A red packet's range in yuan. */
interface Range {
  min: number
  max: number
}

/** What a pickup earns, until the service's settings come. */
export const rewardSettings = {
  /** coins per kilogram of clothes, and per unit of books */
  clothes_base_credit: 10,
  books_base_credit: 1,
  /** charity hearts per kilogram of clothes, and per unit of books */
  clothes_base_heart: 4,
  books_base_heart: 2,
  /** grams of Ant Forest energy per kilogram of clothes */
  clothes_base_energy: 158,
  books_base_alipoint: 50,
  award_price: 0.5,
  /** other than 0: the app is drawn in grey */
  gray: 0,
}

/** What a red packet may hold, by the pickup's weight in kilograms. */
export const weightSettings: Record<string, Range> = {
  weight_setting5_10: { min: 0.28, max: 8.88 },
  weight_setting10_20: { min: 0.8, max: 18.88 },
  weight_setting20_30: { min: 1.2, max: 28.88 },
  weight_setting30_100: { min: 1.5, max: 38.88 },
  weight_setting100: { min: 1.88, max: 88.88 },
}
