import type { Code } from '@rules/codes'

/** What people write about. */
export interface Topic {
  gid: Code
  title: string
  content: string
  thumb: string
  /** 507: only the operator writes here; 506: won prizes */
  catid: Code
  /** how many people take part, how many posts there are, and how often they were read */
  hots: Code
  post: Code
  hits?: Code
}
