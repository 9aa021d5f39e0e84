/*
 * Builds the pickups that the main sample account starts with, newest first, from one an hour old
 * to one of 70 days. The rows go through the function from sampleOrder, which supplies the
 * defaults and the prices, so each names only what is special about it. All times hang on the
 * `now` that is passed in, and the pickup being collected also gets a courier window that fits
 * that moment.
 */
import { dayText, later } from '../../rules/dates'
import { orderStatus } from '../../rules/orders'
import { courierWindows, isOver, windowTimes } from '../../rules/pickup'
import type { Settings } from '../../rules/settings'
import type { Order } from './orders'
import { redPacketChannel } from './earnings'
import { stands } from './road'
import { sampleOrder } from './sampleOrder'

/**
 * In milliseconds, while the ages in the rows are plain hours. The cancelled order needs both:
 * booked 480 hours ago, it ended 478 * hour before `now`, two hours after its booking.
 */
const hour = 3_600_000
/**
 * Numbers of steps along the road, not statuses; a cancelled order therefore stands at `booked`
 * and carries its status separately.
 */
const { booked, accepted, collecting, inTransit, signed } = stands

/** Pickups of the sample account: one in every state, and a few that seldom occur. */
export function sampleOrders(now: number, { appKey, wxSourceKey }: Settings): Order[] {
  // Orders get this app key unless their row names another, as the one with `wxSourceKey` does.
  const order = sampleOrder(now, appKey)
  // Another person and address for some pickups. They still belong to the sample account, since
  // `username` isn't among these fields.
  const parents = {
    truename: '陈建国',
    mobile: '13900000028',
    province: '四川省',
    city: '成都市',
    district: '武侯区',
    address: '玉林西路147号院3栋2单元501',
  }

  // The ids are fixed text, so an order can be asked for by a known number. They can't become
  // numbers: 9240573618812367 is above Number.MAX_SAFE_INTEGER and would be rounded.
  return [
    order('4820716935102846', 1, booked, {
      weight: '10-20KG',
      fixed_type: 'fixed_fufei',
      brandnote: '带打包袋；三楼没电梯',
    }),
    order('7316084529416073', 3, booked, {
      weight: '50KG以上',
      coupon: 'sample',
      brandtime: '14:00',
      brandendtime: '16:00',
    }),
    order('2951438067725914', 5, booked, {
      type: 'appliances',
      weight: '180',
      fixed_type: '',
      more: { appliances_type: 1, appliances_options: { order_type: 1, attr: '双门 · 能制冷' } },
    }),
    order('6047192835561738', 22, accepted, {
      ...parents,
      exdate: dayText(later(new Date(now), 1)),
      weight: '10-20KG',
      fixed_type: 'fixed_crowd',
      gongyi_heart_to_credit: '1',
    }),
    order('8193360274849025', 26, collecting, {
      ...comingNow(now),
      fixed_type: 'fixed_animal',
      brandnote: '放门口了；',
    }),
    order('5502817643907251', 31, inTransit, {
      type: 'book',
      appkey: wxSourceKey,
      weight: '5-30本',
      fixed_type: 'fixed_fufei',
    }),
    order('3678425190334460', 33, inTransit, {
      weight: '20-50KG',
      coupon: 'sample',
      hasEnergy: true,
      parcels: 2,
    }),
    order('9240573618812367', 80, signed, {
      weight: '10-20KG',
      channel: redPacketChannel,
    }),
    order('6150948237716594', 24 * 6, signed, {
      ...parents,
      weight: '10-20KG',
      fixed_type: 'fixed_renew',
      fixed_content: '7103',
      isShared: true,
      rating: { level: 'comment_good', tags: '流程简单', comment: '', isRewarded: true },
    }),
    order('7702518436902175', 24 * 9, signed, {
      channel: 'nft_1',
      fixed_type: '',
      isShared: true,
      more: { can_get_flower: 1 },
      rating: {
        level: 'comment_good',
        tags: '上门准时,奖励到账快',
        comment: '',
        isRewarded: true,
      },
    }),
    order('1485906327570982', 24 * 12, signed, {
      ...parents,
      fixed_type: 'fixed_fufei',
      hasEnergy: true,
      isShared: true,
      more: { search_cash_status: 1 },
      rating: {
        level: 'comment_good',
        tags: '上门准时,态度热情',
        comment: '师傅帮忙把袋子搬下楼，称重也当面看。',
        isRewarded: true,
      },
    }),
    // too light for its gift
    order('5038172649150386', 24 * 17, signed, {
      fixed_type: 'fixed_renew',
      fixed_content: '7103',
    }),
    order('6731280459926548', 24 * 20, booked, {
      channel: redPacketChannel,
      status: orderStatus.cancelled,
      endedAt: now - (24 * 20 - 2) * hour,
    }),
    order('4417260395810412', 24 * 25, signed, {
      fixed_type: 'fixed_renew',
      fixed_content: '7104',
    }),
    order('2806539174420963', 24 * 33, signed, { channel: redPacketChannel, isPacketOpen: true }),
    order('4069835172240816', 24 * 41, signed, {
      ...parents,
      weight: '10-20KG',
      fixed_type: 'fixed_sell',
      gongyi_heart_to_credit: '1',
      rating: {
        level: 'comment_general',
        tags: '上门稍晚',
        comment: '晚了一会儿，不过提前打了电话。',
      },
    }),
    // nobody came for its gift
    order('7190462835570824', 24 * 70, signed, {
      fixed_type: 'fixed_renew',
      fixed_content: '7109',
    }),
  ]
}

/** The window in which couriers are out now; before the first and after the last one, that one. */
function comingNow(now: number) {
  const date = dayText(new Date(now))
  const windows = courierWindows.slice(1)
  // Takes the first window that isn't over, which is the current or next one as long as
  // courierWindows stand in order of time.
  const window = windows.find((brandtime) => !isOver({ date, brandtime }, new Date(now)))
  // After the last window `find` gives undefined and the last one steps in. The `!` needs
  // courierWindows to hold at least two, since the first was cut off.
  const { start, end } = windowTimes(window ?? windows.at(-1)!, new Date(now))
  return { exdate: date, brandtime: start, brandendtime: end }
}
