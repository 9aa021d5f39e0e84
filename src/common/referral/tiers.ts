import type { Code } from '@rules/codes'

/** What a recommendation officer's red packet takes: new users and kilograms; and what it holds, in yuan. */
export interface Tier {
  inviter: Code
  weight: Code
  money: Code
}

/** A list that may be missing, or be no list at all. */
export const listOf = <Item>(list?: Item[]): Item[] => (Array.isArray(list) ? list : [])
