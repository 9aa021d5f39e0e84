import { type Call, type Endpoints, forAnyone, Refusal } from '../core/endpoint'
import { collectedOn, weightOn } from './collected'
import { moreTeams } from './moreTeams'

/** A team of the island: people who collect clothes and books together. */
export interface Team {
  itemid: string
  /** 4 brands, 1 companies, 2 universities, 3 charities; 0 fan clubs */
  category: string
  /** names the pickups that count for it */
  channel: string
  name: string
  title: string
  /** "0": a fan club */
  activity_type: string
  /** 1 clothes, 2 books, 3 both */
  type: '1' | '2' | '3'
  introduce: string
  introduction: string
  brand_color: string
  button_color: string
  record_color: string
  /** kilograms and helpers from before this service began */
  before: { clothes: number; books: number; clothesHelpers: number; bookHelpers: number }
  /** kilograms that have gone into projects */
  spent: number
  rewards: [first: Reward, second: Reward]
  /** the project that the team collects for; without one its name is still to be found */
  goal?: { title: string; weight: number }
}

interface Reward {
  name: string
  weight: number
  intro: string
}

const certificate: Reward = {
  name: '电子证书',
  weight: 500,
  intro: '累计回收满500公斤，团队获得公益电子证书，每位成员都可以保存。',
}
const flag: Reward = {
  name: '团队锦旗',
  weight: 2000,
  intro: '累计回收满2000公斤，官方寄出印有团队名称的锦旗一面。',
}

export const teams: Team[] = [
  {
    itemid: '601',
    category: '2',
    channel: 'star_qinghe',
    name: '青禾大学环保社',
    title: '青禾大学环保社',
    activity_type: '1',
    type: '3',
    introduce: '毕业季的旧衣旧书，都有下一站',
    introduction:
      '<p>我们是青禾大学的一群学生。毕业季的宿舍楼下总堆满带不走的衣服和课本，从2022年起，我们把它们收起来，寄给需要的人。</p><p>每学期两次集中回收，平时也可以在线预约，重量都算进团队。</p>',
    brand_color: '#2f9e6e',
    button_color: '#2f9e6e',
    record_color: '#e2f6ec',
    before: { clothes: 861, books: 342, clothesHelpers: 137, bookHelpers: 66 },
    spent: 300,
    rewards: [certificate, flag],
    goal: { title: '山区小学图书角', weight: 1000 },
  },
  {
    itemid: '602',
    category: '3',
    channel: 'star_nuanyang',
    name: '暖阳社区邻里队',
    title: '暖阳社区邻里队',
    activity_type: '1',
    type: '1',
    introduce: '楼上楼下一起整理，冬衣去更冷的地方',
    introduction:
      '<p>暖阳社区有1200户人家。几位热心邻居牵头，每月第一个周六一起整理旧衣，快递小哥统一来取。</p>',
    brand_color: '#d9692b',
    button_color: '#d9692b',
    record_color: '#ffeede',
    before: { clothes: 318, books: 0, clothesHelpers: 52, bookHelpers: 0 },
    spent: 0,
    rewards: [certificate, flag],
  },
  ...moreTeams.map((team) => ({ ...team, rewards: [certificate, flag] as Team['rewards'] })),
]

/** What a team can have done for its kilograms. */
export const ladderProjects = [
  { itemid: '1', name: '流浪动物过冬粮', clothes_weight: 300 },
  { itemid: '2', name: '山区小学图书角', clothes_weight: 1000 },
  { itemid: '3', name: '高原冬衣包裹', clothes_weight: 2000 },
  { itemid: '4', name: '樟子松公益林', clothes_weight: 5000 },
]

export function needTeam(itemid: string): Team {
  const team = teams.find((one) => one.itemid === itemid)
  if (!team) throw new Refusal('没有找到这个团队')
  return team
}

/** What has been collected for a team so far. */
export function teamFigures({ channel, before, spent }: Team, { store }: Call) {
  const clothes = Math.round((before.clothes + weightOn(store, channel, 'clothes')) * 10) / 10
  const books = Math.round((before.books + weightOn(store, channel, 'book')) * 10) / 10
  const weight = Math.round((clothes + books) * 10) / 10
  const helpers = (type: string) =>
    new Set(
      collectedOn(store, channel)
        .filter((order) => order.type === type)
        .map(({ username }) => username),
    ).size
  return {
    clothesweight: clothes,
    bookweight: books,
    weight,
    exchange_weight: Math.round((weight - spent) * 10) / 10,
    consume_weight: spent,
    clothescount: before.clothesHelpers + helpers('clothes'),
    bookcount: before.bookHelpers + helpers('book'),
  }
}

/** Whether couriers come to an address; nobody drives to these. */
export const courierReach: Endpoints = {
  'deptaddress/networkquery': forAnyone(({ need }) => {
    const isInside = Number(/岛|林场|保护区/.test(need('address')))
    return { data: { responseParam: { deptInfoList: { isInside: String(isInside) } } } }
  }),
}
