import { dayText } from '../../rules/dates'
import { type Endpoints, Refusal } from '../core/endpoint'
import { content } from '../core/store'
import { needUser } from '../ledger/users'
import { giveCoupon } from '../mall/coupons'

/** A period in which a user will have something to collect again. */
interface NextPickup {
  username: string
  fromdate: string
  todate: string
  /** when the user named it, in milliseconds since 1970 */
  at: number
}

const nextPickups = content<NextPickup[]>('nextPickups', () => [])

const pause = 15 * 86_400_000

/** What comes after a booking: a coupon for the next one. */
export const afterBooking: Endpoints = {
  'promotion/branddate'(call) {
    const { store, need, now } = call
    const user = needUser(call)
    const [fromdate, todate] = [need('fromdate'), need('todate')]
    if (fromdate <= dayText(new Date(now)) || todate < fromdate) {
      throw new Refusal('请选择明天以后的时段')
    }
    const isSoon = ({ username, at }: NextPickup) => username === user.username && now - at < pause
    if (nextPickups(store).some(isSoon)) throw new Refusal('您最近已经领过这张券了，过几天再来吧')
    nextPickups(store).push({ username: user.username, fromdate, todate, at: now })
    giveCoupon(call, user, 'pickup')
    return { message: '预约成功，3元券已放入您的卡包' }
  },
}
