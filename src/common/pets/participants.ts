import type { Code, UnreadList } from '@rules/codes'
import { askListPart } from '@/common/askService'
import { signed } from '@/common/who'

export interface Participant {
  username: string
  passport: string
  /** the team for which they helped, if any */
  team_name?: string
  team_logo?: string
  created: string
  /** ends in "kg" */
  weight: string
}

interface Participants {
  aid?: UnreadList<Participant>
  /** the user's kilograms and rank; 0 for none */
  user_weights: Code
  user_level: Code
}

export function askParticipants(id: string, page?: number) {
  const request = { ...signed('username'), id, ...(page && { page }), version: 1 }
  const options = page ? { loading: '' } : {}
  return askListPart<Participants>('promotionanimal/user', request, options)
}
