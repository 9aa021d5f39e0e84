/*
 * Joins the account's endpoints, drawings and settling into one area; for a repeated endpoint name
 * the later group wins.
 */
import type { Area } from '../area'
import { accountChanges } from './changes'
import { deletion } from './deletion'
import { drawings } from './drawings'
import { login, noteArrival } from './login'
import { userInfo } from './userInfo'

export const account: Area = {
  endpoints: { ...login, ...accountChanges, ...deletion, ...userInfo },
  drawings,
  settle: noteArrival,
}
