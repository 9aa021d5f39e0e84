import { people, person } from '../../core/people'
import { findGoods, type Goods } from '../../mall/goods'

/** One round of the daily lottery. */
export interface Period {
  /** its number, by which people know it too */
  id: string
  /** in milliseconds since 1970 */
  startsAt: number
  drawnAt: number
  endsAt: number
  prize: LotteryPrize
}

export interface LotteryPrize extends Pick<Goods, 'itemid' | 'title' | 'picture'> {
  /** the price in the shops, or what is in a red packet */
  yuan: number
  /** what is told of it */
  about: string
  isPacket?: true
  /** how many there are to be had for nothing by inviting friends */
  pieces: number
}

/** It can be joined for four minutes, and stands drawn for one. */
const length = 5 * 60_000
const openFor = 4 * 60_000

const goods = (itemid: Parameters<typeof findGoods>[0], pieces: number, about: string) => {
  const { title, picture, yuan = 0 } = findGoods(itemid)
  return { itemid: String(itemid), title, picture, yuan, about, pieces }
}

const packet = (yuan: number): LotteryPrize => ({
  itemid: '',
  title: `现金红包 ${yuan}元`,
  picture: 'lottery/packet.png',
  yuan,
  about: '开奖后直接存入中奖者的奖励金，可以提现到微信或支付宝。',
  isPacket: true,
  pieces: 0,
})

/** In their order: goods and red packets take turns. */
const prizes: LotteryPrize[] = [
  goods(7301, 6, '450毫升，316不锈钢内胆，早上装的热水到晚上还是热的。杯盖可以当小杯用。'),
  packet(8.88),
  goods(7304, 4, '用回收的旧棉衣纺成的再生棉，1.8米床适用：被套、床单各一条，枕套两只。'),
  packet(18.88),
  goods(7302, 0, '扫拖一体，自己回充，宠物毛发和猫砂都能收拾干净。'),
  packet(6.66),
  goods(7305, 5, '三档色温，无频闪，灯臂可以前后折叠，孩子写作业、睡前看书都合适。'),
  packet(28.88),
  goods(7303, 3, '主动降噪，续航四十小时，耳罩柔软不夹头，通勤路上也能安静一会儿。'),
  packet(12.88),
]

const periodNumber = (id: string) => (/^\d{7}$/.test(id) ? Number(id) : 0)

function periodOf(number: number): Period {
  const startsAt = number * length
  return {
    id: String(number),
    startsAt,
    drawnAt: startsAt + openFor,
    endsAt: startsAt + length,
    prize: prizes[number % prizes.length],
  }
}

/** The period that runs at a moment, or one so many places after it. */
export function periodAt(moment: number, after = 0): Period {
  return periodOf(Math.floor(moment / length) + after)
}

export function findPeriod(id: string): Period | undefined {
  return periodNumber(id) ? periodOf(periodNumber(id)) : undefined
}

/** The last period before a moment in which this could be won. */
export function lastPeriodWith(title: string, moment: number): Period | undefined {
  return prizes
    .map((_, back) => periodAt(moment, -1 - back))
    .find((one) => one.prize.title === title)
}

/** The people who are played: how many take part so far, and who of them wins. */
export function playedCount({ id, startsAt }: Period, now: number): number {
  const passed = Math.min(1, Math.max(0, (now - startsAt) / openFor))
  return Math.floor((1800 + ((Number(id) * 37) % 900)) * (0.4 + 0.6 * passed))
}

export const playedWinners = (period: Period) => playedPeople(period, 1 + (Number(period.id) % 4))

/** Some of the people who are played: others in each period. */
export function playedPeople({ id }: Period, count: number) {
  const first = (Number(id) * 5) % people.length
  return Array.from({ length: count }, (_, place) => {
    const { username, passport } = person(people[(first + place) % people.length])
    return { username, passport }
  })
}
