import type { User } from '../ledger/users'

/** Kilograms of CO2e that a user's old clothes have saved. */
export function avoidedCarbon({ userweight }: User): number {
  return Math.round(userweight * 36) / 10
}

/** Kilograms of CO2e avoided at which the three achievement trees are lit. */
const trees = [20, 100, 500]

/** What the user's profile tells of it. */
export function carbonInfo(user: User) {
  const co2e = avoidedCarbon(user)
  return { all_co2e: co2e, tree: trees.filter((weight) => co2e >= weight).length }
}
