import type { Code } from '@rules/codes'

/** What a recommendation officer's red packet takes: new users and kilograms; and what it holds, in yuan. */
export interface Tier {
  inviter: Code
  weight: Code
  money: Code
}
