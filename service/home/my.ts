import type { Endpoints } from '../core/endpoint'
import { needUser } from '../ledger/users'

/** What only the personal centre asks for. */
export const myPage: Endpoints = {
  'credit/exchangelist': (call) => ({ data: { fufei_amount: needUser(call).money } }),
}
