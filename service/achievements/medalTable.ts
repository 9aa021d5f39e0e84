/*
 * Holds the table of medals in their groups, each with a function that measures how far a user has
 * come and the standard which that figure has to reach. The table lights nothing itself: callers
 * run reached and compare the result with standard. Medals with days are the exception, as
 * reaching the standard isn't enough for them and an entry in the stored awards is needed. Most
 * other code works on the flattened table and relies on its order.
 */
import { dayText } from '../../rules/dates'
import { givenBy } from '../charity/gifts'
import type { Call } from '../core/endpoint'
import { dataBegan } from '../core/sampleTime'
import { countGoods } from '../mall/orders'
import type { User } from '../ledger/users'
import { pets } from '../pets/pet'
import { enough, travelDays } from '../pets/pledges'
import { wateringsOf } from '../rewards/drops'

/** Kinds of medals, as the app knows them. */
export const medalKind = {
  welcome: 1,
  clothes: 2,
  founder: 3,
  anniversary: 4,
  heart: 5,
  activity: 7,
  limited: 8,
  coins: 10,
  partner: 12,
} as const

export type MedalKind = keyof typeof medalKind

export interface Medal {
  /**
   * Key of both the stored awards and the pictures, so it must be unique across the groups and
   * must not change once somebody holds the medal.
   */
  itemid: string
  kind: MedalKind
  /**
   * Drawn as that many stars; the highest level held is also what is reported for a kind.
   */
  level: number
  name: string
  description: string
  /** how far a user has come, and how far it takes */
  reached: (user: User, call: Call) => number
  /**
   * In the unit of reached, such as kilograms, gifts or coins; reaching it exactly is enough.
   */
  standard: number
  /** shown in place of the progress */
  hint?: string
  /** the page of the app where it can be earned */
  url?: string
  /** what the medal shows, where that isn't the sign of its kind */
  subject?: string
  /** of an activity's medal: its first and last day, counted from the one on which the data began */
  days?: [number, number]
}

interface MedalGroup {
  title: string
  medals: Medal[]
}

const day = 86_400_000

/** A day of an activity, as "2026-12-24". */
export const activityDay = (call: Call, distance: number) =>
  dayText(new Date(dataBegan(call) + distance * day))

/**
 * Within a kind the medals have to rise, because the first unlit one is taken as the next to earn.
 * Later groups also win where only the last few medals held are shown.
 */
export const medalGroups: MedalGroup[] = [
  {
    title: '旧衣回收',
    medals: ladder(1, 'clothes', ({ userweight }) => userweight, '/pages/yuyue/yuyue', [
      [5, '初心如故', '第一袋旧衣，从这里出发'],
      [20, '焕新达人', '约60件旧衣，有了新的去处'],
      [50, '循环先锋', '减下的碳，相当于种了10棵树'],
      [100, '衣路守护', '百公斤旧衣，没有一件被填埋'],
      [300, '地球卫士', '谢谢您，一直把小事做下去'],
    ]),
  },
  {
    title: '爱心公益',
    medals: ladder(
      2,
      'heart',
      (user, call) => givenBy(call, user),
      '/pages/lovepickup/lovepickup',
      [
        [1, '爱心萌芽', '您送出的第一颗爱心'],
        [10, '暖心使者', '十颗爱心，够一只流浪猫吃饱一周'],
        [50, '助学伙伴', '山里的孩子收到了新课本'],
        [200, '公益之星', '您的善意，被很多人记在心里'],
      ],
    ),
  },
  {
    title: '鹭鸟币',
    medals: ladder(3, 'coins', ({ credittop }) => credittop, '/pages/qiandao/qiandao', [
      [100, '小有积蓄', '累计获得100枚鹭鸟币'],
      [1000, '精打细算', '累计获得1000枚鹭鸟币'],
      [5000, '理财高手', '累计获得5000枚鹭鸟币'],
    ]),
  },
  {
    title: '限时活动',
    medals: [
      {
        itemid: '401',
        kind: 'activity',
        level: 1,
        name: '兑换能手',
        description: '活动期间在商城累计兑换3件商品',
        // Goods count from the activity's first day, so this -8 has to be changed together with
        // the first number of days.
        reached: (user, call) => countGoods(user, call, activityDay(call, -8)),
        standard: 3,
        url: '/pages/mall/mall',
        days: [-8, 9],
      },
      {
        itemid: '402',
        kind: 'activity',
        level: 1,
        name: '清爽衣柜周',
        description: '活动期间完成一次旧衣回收',
        // The figure stays at 0 and can't reach the standard, so an entry in the awards is the one
        // way to hold this medal.
        reached: () => 0,
        standard: 1,
        url: '/pages/yuyue/yuyue',
        days: [-160, -153],
      },
      {
        itemid: '403',
        kind: 'activity',
        level: 2,
        name: '浇水好手',
        description: '为大家的小树浇满3次水',
        // Without days, this medal needs no claim and lights by itself once three waterings are
        // counted.
        reached: (user, call) => wateringsOf(call, user),
        standard: 3,
        url: '/pagesMilepost/index/index',
        subject: 'deciduous-tree',
      },
      {
        itemid: '404',
        kind: 'activity',
        level: 3,
        name: '爱宠达人',
        description: '照顾小窝里的爱宠满20天',
        // A user without a pet counts as 0 days. The 20 in the description is plain text and
        // doesn't follow when enough is changed.
        reached: (user, { store }) => pets(store)[user.username]?.days ?? 0,
        standard: enough,
        url: '/pages/lovePets/lovePets',
        subject: 'paw-prints',
      },
      {
        itemid: '405',
        kind: 'activity',
        level: 4,
        name: '低碳出行',
        description: '拍照打卡，低碳出行满20天',
        reached: (user, call) => travelDays(call, user).length,
        standard: enough,
        url: '/pages/lowCarbonTravel/lowCarbonTravel',
        subject: 'bicycle',
      },
    ],
  },
  {
    title: '荣誉纪念',
    medals: [
      {
        itemid: '501',
        kind: 'welcome',
        level: 1,
        name: '鹭友集结',
        description: '欢迎加入青鹭鸟',
        // The constant meets the standard, so each known user holds this medal from the start.
        reached: () => 1,
        standard: 1,
        hint: '加入青鹭鸟即可点亮',
      },
      {
        itemid: '502',
        kind: 'anniversary',
        level: 1,
        name: '周年同行',
        description: '和青鹭鸟一起走过了一整年',
        // regtime is in seconds and now in milliseconds, hence the factor. Whole years of 365 days
        // are counted: 364 days give 0, 400 days give 1.
        reached: ({ regtime }, { now }) => Math.floor((now - regtime * 1000) / (365 * day)),
        standard: 1,
        hint: '赠给加入满一年的老朋友',
      },
      {
        itemid: '503',
        kind: 'founder',
        level: 1,
        name: '元年鹭友',
        description: '在2024年加入的第一批朋友',
        // Turns the comparison into 1 or 0 to fit the standard. A date without a time is parsed as
        // midnight UTC, so the boundary doesn't depend on the machine's time zone.
        reached: ({ regtime }) => Number(regtime * 1000 < Date.parse('2025-01-01')),
        standard: 1,
        hint: '仅赠给2024年加入的朋友',
      },
      {
        itemid: '505',
        kind: 'limited',
        level: 1,
        name: '地球日限定',
        description: '2025年地球日，我们一起关灯一小时',
        // As the figure stays at 0, this medal too is held through an entry in the awards alone.
        reached: () => 0,
        standard: 1,
        hint: '仅在2025年地球日发放',
      },
      {
        itemid: '504',
        kind: 'partner',
        level: 1,
        name: '环保合伙人',
        description: '带动身边的人，一起把旧衣送回来',
        // Any other state, 'barred' among them, gives 0; the medal then stays lit just for those
        // whose awards already note it.
        reached: ({ partner }) => Number(partner === 'active'),
        standard: 1,
        hint: '成为合伙人即可点亮',
      },
    ],
  },
]

/** Medals for ever more of one figure. */
function ladder(
  group: number,
  kind: MedalKind,
  reached: Medal['reached'],
  url: string,
  steps: [standard: number, name: string, description: string][],
): Medal[] {
  // The group and the step's place form the itemid: the third step of group 2 becomes "203" with
  // level 3. A step inserted in the middle would shift the later itemids, and stored awards would
  // then point to other medals.
  return steps.map(([standard, name, description], index) => ({
    itemid: `${group}0${index + 1}`,
    kind,
    level: index + 1,
    name,
    description,
    reached,
    standard,
    url,
  }))
}

/** How many medals a user's gifts have lit. */
export function litHeartMedals(user: User, call: Call): number {
  const medals = medalGroups.flatMap((group) => group.medals).filter(({ kind }) => kind === 'heart')
  // Goes by the present figure and doesn't read the awards: 12 gifts pass the standards 1 and 10
  // and give 2.
  return medals.filter(({ standard, reached }) => reached(user, call) >= standard).length
}
