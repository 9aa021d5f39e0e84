/*
 * Answers the membership pages with levels, benefits and their state, and lets a user claim gifts.
 * The level is worked out from the growth value by memberLevel, and picks the row of memberLevels
 * at index level minus one. A benefit counts as reached once the level is at least its from.
 * Claims leave a mark on the user, birthdayGiftYear or an entry in gifts, and later calls read
 * those marks to show the state or refuse a repeat.
 */
import { dayText } from '../../rules/dates'
import { type Call, type Endpoints, forAnyone, Refusal } from '../core/endpoint'
import { give } from '../ledger/entries'
import { rareUser } from '../ledger/rareOrders'
import { findUser, needUser, type User, users } from '../ledger/users'
import { giveCoupon } from '../mall/coupons'
import { claimGift, describeGift, firstGift } from './gifts'
import { growthOf } from './growth'
import { brings, hasBirthdayGift, levelEnd, memberLevel } from './member'
import { memberBenefits, memberLevels } from './table'
import { endOfMonth, vouchersLeft } from './vouchers'

const birthdayLines = (vip: number) => {
  // Levels count from 1 and rows from 0. V4 gives four lines: 300 coins, the ratio 90 and two
  // coupons; V1 has no ratio and no coupon, so only its 50 coins remain.
  const { coins, ratio, coupons } = memberLevels[vip - 1].birthday
  return [
    { name: '鹭鸟币奖励', content: coins },
    ...(ratio ? [{ name: '提现比率', content: ratio }] : []),
    ...Array.from({ length: coupons }, () => ({ name: '满减优惠券', content: '满20减5' })),
  ]
}

export const benefits: Endpoints = {
  /** All levels, and where the user stands; a guest stands at the first. */
  'membervip/vipinterest_new': forAnyone((call) => {
    const user = findUser(call)
    const own = user ? memberLevel(call, user) : 1
    const icon = (name: string) => `${call.settings.pictureBase}/${name}.png`
    // The lists below run parallel to memberLevels, so the client finds a level's part at index
    // vip minus one. Voucher use is counted in the user's own row alone: a V4 user with 1 of 3
    // left gets use_counts 2 there and 0 in the other rows.
    return {
      data: {
        vip: own,
        growths: user ? growthOf(call, user).whole : 0,
        vip_expire_tip: user ? levelEnd(call, user) : '',
        vip_setting: memberLevels.map(({ vip, min, max, colour }) => ({
          vip,
          min,
          max,
          bgcolor: colour,
          bgimage: icon(`members/level${vip}`),
        })),
        interest: memberLevels.map(({ vip }) =>
          memberBenefits.map((one) => ({
            type: one.type,
            status: Number(vip >= one.from),
            thumb: icon(one.icon),
            dark_thumb: icon(`${one.icon}_dark`),
            content: one.name,
            introduce: one.introduce,
            cashreview_status: Number(one.type === 'cash' && brings(vip, 'cashreview')),
          })),
        ),
        gift: memberLevels.map(({ vip }) =>
          // below the first level that has a gift, that one waits
          user ? [describeGift(call, user, Math.max(firstGift, vip))] : [],
        ),
        highworth: memberLevels.map(({ odds }) =>
          odds ? [{ num: odds, end_time: endOfMonth(call.now) }] : [],
        ),
        points_discount: memberLevels.map(({ vip, discount, vouchers }) => ({
          discount,
          counts: vouchers,
          use_counts: user && vip === own ? vouchers - vouchersLeft(call, user) : 0,
          title: '会员专属商品兑换折扣',
        })),
      },
    }
  }),

  /** What each level brings, for the sign-in. */
  'membervip/vipinterest': forAnyone((call) => {
    // Unlike the list above, this one leaves out benefits that a level doesn't reach: V1 gets
    // three entries. The birthday entry carries its coins as content, 50 for V1, where the others
    // carry their name.
    return {
      data: {
        all: memberLevels.map(({ vip, birthday }) =>
          memberBenefits
            .filter(({ from }) => vip >= from)
            .map(({ type, name }) => ({
              type,
              content: type === 'birthday' ? birthday.coins : name,
            })),
        ),
        points_discount: memberLevels.map(({ vip, discount, vouchers }) =>
          discount ? [{ did: `vip${vip}`, status: 1, counts: vouchers, discount }] : [],
        ),
        highworth: memberLevels.map(({ odds }) =>
          odds ? [{ num: odds, end_time: endOfMonth(call.now) }] : [],
        ),
      },
    }
  }),

  'membervip/viplist': forAnyone(() => ({
    data: memberLevels.map(({ vip, name, min, max }) => ({
      vip,
      name,
      min,
      max,
      interest: [{ type: 'birthday', lines: birthdayLines(vip) }],
    })),
  })),

  /** Each benefit with whether it can be used or claimed now. */
  'membervip/interestlist'(call) {
    const user = needUser(call)
    const vip = memberLevel(call, user)
    // Below V3 this describes the V3 gift, as something to reach. The other types get undefined,
    // which makes the spread of mall_info and mall_order_id below add nothing.
    const giftOf = (type: string) =>
      type === 'gift' ? describeGift(call, user, Math.max(firstGift, vip)) : undefined
    const data = memberBenefits.map((one) => {
      const { itemid, type, name, content, rule, icon, from } = one
      const picture = `${call.settings.pictureBase}/${icon}`
      const gift = giftOf(type)
      return {
        itemid,
        type,
        name,
        content,
        rule,
        status: '0',
        thumb: `${picture}.png`,
        dark_thumb: `${picture}_dark.png`,
        is_has: vip >= from ? '1' : '0',
        interest_status: stateOf(call, user, type, vip >= from),
        did: type === 'coupon' && vip >= from ? `vip${vip}` : '',
        vip,
        ...(gift && { mall_info: gift, mall_order_id: gift.mall_order_id }),
      }
    })
    return { data }
  },

  'membervip/getinterest'(call) {
    const user = needUser(call)
    const kind = call.text('type')
    if (kind === 'gift') {
      // claimGift throws a Refusal when the level, an earlier claim or the weight forbids it, so
      // the success message is reached only after the order is stored.
      claimGift(call, user)
      return { message: '领取成功，礼品七天内发货' }
    }
    if (kind !== 'birthday' || !hasBirthdayGift(user, call.now)) {
      throw new Refusal('现在没有可以领取的礼物')
    }
    const { coins, coupons } = memberLevels[memberLevel(call, user) - 1].birthday
    // This year is what stops a second claim, since hasBirthdayGift wants it to be below the
    // current one.
    user.birthdayGiftYear = new Date(call.now).getFullYear()
    give(call, user, 'coins', coins, '生日礼物')
    for (let count = 0; count < coupons; count++) giveCoupon(call, user, 'birthday')
    return { message: '领取成功' }
  },
}

/** "0": the level is too low, "1": to be used or claimed, "2": claimed. */
function stateOf(call: Call, user: User, type: string, isReached: boolean): string {
  // The level comes first, so the checks below may assume that it is reached; for a gift that
  // means V3 or higher.
  if (!isReached) return '0'
  // Gifts are kept by level, so a rise from V3 to V4 turns "2" back into "1". The weight isn't
  // looked at here; claimGift checks it.
  if (type === 'gift') return user.gifts?.[memberLevel(call, user)] ? '2' : '1'
  if (type !== 'birthday') return '1'
  if (hasBirthdayGift(user, call.now)) return '1'
  // A claim made this year stays "2" until the year ends. "0" also stands for a birthday that
  // isn't today and has no claim this year, even though the level is reached.
  return user.birthdayGiftYear === new Date(call.now).getFullYear() ? '2' : '0'
}

/** One sample account has its birthday today, whatever the day. */
export function celebrate({ store, now }: Call): void {
  const user = users(store).find(({ username }) => username === rareUser)
  // With a day text of 2026-12-24, slice(4) leaves -12-24, which makes the birthday 1990-12-24.
  const birthday = `1990${dayText(new Date(now)).slice(4)}`
  // The claim is reset only when the date has moved on. Without that comparison a gift claimed
  // today could be claimed again after the next call.
  if (user && user.birthday !== birthday) Object.assign(user, { birthday, birthdayGiftYear: 0 })
}
