import type { Code } from '@rules/codes'
import { user } from '@/common/user'

/** A figure of the account, which stands open until its answer has come. */
export function figure(answer: object | undefined, value: Code = 0): Code {
  if (user.value && !answer) return '–'
  return Number(value) === 0 ? 0 : value
}
