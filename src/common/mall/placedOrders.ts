import type { Code } from '@rules/codes'
import { askList } from '../askService'
import { user } from '../user'

/** A line of an order as the records tell it, under the order's number. */
interface PlacedLine {
  gid: Code
  mallid: Code
  number: Code
  /** "0" and "1": not paid yet; "8": closed by the buyer */
  status: Code
}

/** What the user has ordered last, top-ups too. */
export function askPlacedLines(): Promise<PlacedLine[] | undefined> {
  const { username: buyer = '', token = '' } = user.value ?? {}
  const values = { buyer, token, mid: 16, merchant_id: 1, status: '' }
  return askList('mall/orderlist', values, { anywhere: true })
}
