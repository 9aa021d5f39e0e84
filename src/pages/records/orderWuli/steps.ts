import { type Code, isCode } from '@rules/codes'
import { type OrderPackage } from '@rules/orderRecord'
import { orderStatus, type OrderStatus, statusTexts } from '@rules/orders'
import { readList } from '@/common/readAnswer'

const { booked, accepted, collecting, pickedUp, inTransit, signed, cancelled, deleted } =
  orderStatus

/** How far an order has come of the three stages: 1 to 3, with 1.5 while the courier is coming. */
export function stageOf(status?: Code): number {
  if (status === undefined || isCode(status, booked, accepted, cancelled, deleted)) return 1
  if (isCode(status, collecting)) return 1.5
  return isCode(status, pickedUp, inTransit) ? 2 : 3
}

export interface Step {
  /** below the picture base */
  picture: string
  text: string
  time: string
  /** what the step means for the user */
  note?: string
  /** whether the pickup is over before it came, so that a new one can be booked */
  isEnd: boolean
  /** whether a line leads on to the step before */
  hasLine: boolean
}

/** The pictures of each step: while it is the newest, and after that. */
const pictures: Record<OrderStatus, [now: string, before: string]> = {
  [booked]: ['one1', 'one_no1'],
  [accepted]: ['two', 'two_no'],
  [collecting]: ['three', 'three_no'],
  [pickedUp]: ['three', 'three_no'],
  [inTransit]: ['four', 'four_no'],
  [signed]: ['five', 'five_no'],
  [cancelled]: ['cancel', 'cancelno'],
  [deleted]: ['cancel', 'cancelno'],
}

/** The courier's steps, the newest first. What isn't known has no place among them. */
export function stepsOf(details: OrderPackage['details'] | undefined, isNamed: boolean): Step[] {
  const known = readList(details).filter(({ status }) => Object.hasOwn(pictures, status))
  return known.map(({ status, updated }, index) => {
    const code = Number(status) as OrderStatus
    return {
      picture: `image/ali/wuliu/${pictures[code][index ? 1 : 0]}.png`,
      text: statusTexts[code],
      time: updated,
      note: code === accepted ? '(上门当天快递短信会提前通知您哦~)' : undefined,
      isEnd: code === cancelled || code === deleted,
      hasLine: index < known.length - 1 && code !== booked && (code !== signed || isNamed),
    }
  })
}
