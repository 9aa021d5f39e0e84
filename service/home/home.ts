/*
 * Answers the calls that fill the home tab with settings, notices, advertisements, tiles, benefits
 * and the pickup expected today. Answers are put together on the call from shared rules, the store
 * and what the areas offer. Tiles are gathered from the areas in their order, while a point event
 * goes the other way, out to the onPoint of the areas. A call without a user still gets the
 * general parts of step1 and step2; the personal ones are left out.
 */
import { animalProjects } from '../campaigns/animals'
import { hasFullSet } from '../eco/puzzlePages'
import { dayText, minuteText } from '../../rules/dates'
import { orderStatus } from '../../rules/orders'
import { rewardSettings, weightSettings } from '../../rules/rewardSettings'
import type { Area, Tile } from '../area'
import { fill } from '../core/advertisements'
import { type Call, type Endpoints, forAnyone } from '../core/endpoint'
import { hasGotCoupon } from '../mall/coupons'
import { mallNotice } from '../mall/front'
import { newBenefits } from '../rewards/cardPack'
import { runningPeriod } from '../rewards/lottery'
import { describeWhole, parcels } from '../records/orderRecords'
import { ordersOf, statusOf } from '../ledger/orders'
import { content } from '../core/store'
import { findUser, needUser, type User } from '../ledger/users'

/** Whether the app is drawn in grey, and whether iPhones offer the login by WeChat and Alipay. */
const appSwitches = content('appSwitches', () => ({ gray: 0, iosentryswitch: '1' }))

export const homeTab: Endpoints = {
  'credit/setting': forAnyone(({ store }) => {
    const { gray } = appSwitches(store)
    // gray stands after the spread, so the stored switch wins over a field of that name in
    // rewardSettings.
    const data = { ...rewardSettings, gray, weight_setting: weightSettings, renew_setting: '' }
    return { data }
  }),
  /** The notices of the app; with `tab` 1 those of the mall. */
  'gonggao/': forAnyone((call) => {
    if (call.text('tab') === '1') return { data: mallNotice(call) }
    return {
      iosentryswitch: appSwitches(call.store).iosentryswitch,
      redpacket: '1',
      data: {
        book_gonggao: 'true',
        book_message: '年底整理书架的人多，书籍回收可能晚到半天，快递出发前会先打电话。',
      },
      common: { pendingtip: '快递小哥会在预约的时间上门，请保持电话畅通哦~' },
    }
  }),
  'brand/brandlist'(call) {
    const welfaredata = newBenefits(call, needUser(call))
    return { welfarecounts: welfaredata.num, welfaredata }
  },

  'home/step1': forAnyone((call) => {
    // The pop-up at place 71 is taken out of the filled places first and put back for a newcomer
    // alone; the other places stay for everybody.
    const { '71': popUp, ...ad } = fill(call.text('adids'), call)
    const actlist = runningPeriod(call)
    return { data: { actlist, ad: isNewcomer(call) ? { ...ad, 71: popUp } : ad, has_zhenzhu: 12 } }
  }),
  'home/step2': forAnyone((call) => {
    const message = '换季回收开始啦！外套、毛衣、床单都可以寄，满5公斤免费上门，当天预约次日取件。'
    const user = findUser(call)
    // Without a user this is undefined, and the answer below carries an empty object instead. With
    // a user but no pickup today, only brandorder is undefined.
    const brandlist = user && {
      brandorder: todaysPickup(user, call),
      welfaredata: newBenefits(call, user),
    }
    return { data: { gonggao: { gonggao: 'true', message }, brandlist: brandlist ?? {} } }
  }),
  'home/app_setting': forAnyone(({ text, areas, settings: { pictureBase } }) => {
    const dress = text('channel') === 'newyear' ? newYearDress(pictureBase) : {}
    // The dress is spread last, so its two header settings replace the plain ones whole; nothing
    // is merged inside them.
    return { code: 200, data: { ...describeSettings(areas, pictureBase), ...dress } }
  }),

  'sell/last_progress': forAnyone(({ settings, now }) => ({
    data: {
      updated_at: dayText(new Date(now - 26 * 3_600_000)),
      actid: 8,
      thumb: [`${settings.pictureBase}/book/progress.png`],
      title: '第8期的326本绘本已送到云南怒江的三所小学，孩子们有了自己的图书角',
    },
  })),

  // counted by the operator; here it is enough to take them
  'recorddau/': forAnyone(() => ({})),
  'point/point': forAnyone((call) => {
    const user = findUser(call)
    const names = call.text('point_channel').split(',')
    if (user) for (const area of call.areas) area.onPoint?.(names, user, call)
    return {}
  }),
  'ad/click': forAnyone(() => ({})),
  'pushback/unibind': () => ({}),
}

/**
 * Whoever has registered today and not taken the welcome coupon yet. A puzzle goes first: only one
 * thing pops up at a time.
 */
function isNewcomer(call: Call): boolean {
  const user = findUser(call)
  // now is in milliseconds and regtime in seconds, hence the division. The 86,400 seconds run from
  // the moment of registration, not from midnight: whoever registered at 20:00 still counts at
  // 19:00 the next day.
  if (!user || call.now / 1000 - user.regtime > 86_400 || hasFullSet(call, user)) return false
  return !hasGotCoupon(call, user, 'newcomer')
}

/** The pickup for which a courier comes today; of several the one whose courier is on the way. */
function todaysPickup({ username }: User, call: Call) {
  const [today, time] = minuteText(call.now).split(' ')
  // The times are compared as text, which works because they are zero-padded. A window from 08:00
  // to 10:00 still counts at 09:59 and no longer at 10:00; one with an empty end counts all day.
  const todays = ordersOf(call.store, username).filter(
    ({ exdate, brandendtime }) => exdate === today && (!brandendtime || brandendtime > time),
  )
  // statusOf works the step out from the time of the call, as no running status is kept in the
  // order. Of several orders at the same step the first one kept is taken.
  const at = (status: number) => todays.find((one) => statusOf(one, call) === status)
  const order = at(orderStatus.collecting) ?? at(orderStatus.accepted)
  // An order at another step, such as already picked up, isn't shown even while its window lasts.
  if (!order) return undefined
  const { district, address, brandtime, brandendtime } = order
  const { deliverycompany } = describeWhole(order, call)
  // the company's number and the courier's own
  const expresstel = parcels(order, call)[0].express_tel?.split('或').at(-1)
  return { address: district + address, brandtime, brandendtime, deliverycompany, expresstel }
}

function describeSettings(areas: Area[], pictureBase: string) {
  const describe = ({ aid, picture, url }: Tile) => {
    const thumb = `${pictureBase}/${picture}`
    return { aid, thumb, introduce: 'navt', url, note: '', image_alt: '' }
  }
  const tiles = (place: 'across' | 'vertical') =>
    areas.flatMap((area) => area.tiles?.[place] ?? []).map(describe)
  return {
    app_top_setting: { url: '' },
    app_top_icon_setting: {},
    across_thumb_setting: tiles('across'),
    vertical_thumb_setting: tiles('vertical'),
    stray_animal_id: animalProjects.length,
    sell_title: '第9期：给山里孩子的新绘本',
    nft: { thumb: `${pictureBase}/home/puzzle.png` },
  }
}

/** The top of the home tab for those whom the New Year's campaign brings. */
function newYearDress(pictureBase: string) {
  const picture = (name: string) => [{ url: `${pictureBase}/home/newYear/${name}.png` }]
  // Both keys must be named as in describeSettings, or the plain header would stay beside this
  // one.
  return {
    app_top_setting: {
      atmosphere_up_thumb: picture('header'),
      atmosphere_down_thumb: picture('banner'),
      dynamic_effect_thumb: picture('button'),
      url: '/pages/huanqianYuyue/huanqianYuyue',
    },
    app_top_icon_setting: {
      icon1: picture('cash'),
      icon2: picture('coins'),
      icon3: picture('charity'),
      icon4: picture('gifts'),
    },
  }
}
