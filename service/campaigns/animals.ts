import type { Call, Endpoints } from '../core/endpoint'
import type { Order } from '../ledger/orders'
import { findUser } from '../ledger/users'
import { collectedOn, weightOn } from './collected'
import { weighed } from '../ledger/earnings'

/** A thing that animals need, with the clothes that bring it. */
interface Target {
  aid: string
  aidtext: string
  /** how it is given */
  aid_type: string
  /** the goal in kilograms, and what came in before this service began */
  weight: number
  before: number
  joined: number
  /** grams for a kilogram of clothes */
  aid_setting: number
  content: string
}

export interface AnimalProject {
  itemid: string
  name: string
  isOver?: boolean
  organize_name: string
  organize_introduction: string
  targets: Target[]
}

export const animalProjects: AnimalProject[] = [
  {
    itemid: '36',
    name: '第36期：给暖窝猫舍的过冬粮',
    organize_name: '暖窝流浪猫舍',
    organize_introduction:
      '暖窝流浪猫舍住着86只被救助的猫，两位阿姨和十几位志愿者轮流照看。入冬后粮食和猫砂用得快，最缺的是过冬的垫子。',
    targets: [
      target('food', '猫粮', '每公斤旧衣换25克', 800, 561, 92, 25, '给86只猫准备一个月的口粮'),
      target('litter', '猫砂', '每公斤旧衣换40克', 300, 291, 47, 40, '让猫舍保持干净、没有异味'),
      target('mat', '保暖垫', '集满后统一购买', 500, 120, 18, 10, '每个窝都垫上厚垫子'),
      target('medicine', '驱虫药', '集满后统一购买', 400, 402, 63, 5, '新来的猫先驱虫再合群'),
    ],
  },
  {
    itemid: '35',
    name: '第35期：青山犬舍的狗粮',
    organize_name: '青山流浪犬救助站',
    organize_introduction:
      '救助站在郊外的果园旁，收留了130多只狗。搬进新犬舍后，每天要吃掉40公斤狗粮。',
    targets: [
      target('dogfood', '狗粮', '每公斤旧衣换30克', 1200, 874, 133, 30, '让每只狗每天吃饱两顿'),
    ],
  },
]

function target(
  aid: string,
  aidtext: string,
  aid_type: string,
  weight: number,
  before: number,
  joined: number,
  aid_setting: number,
  content: string,
): Target {
  return { aid, aidtext, aid_type, weight, before, joined, aid_setting, content }
}

/** Names the pickups that count for one target. */
const channelOf = (project: AnimalProject, { aid }: Target) => `animal_${project.itemid}_${aid}`

/** What a pickup on a channel gives, where that belongs to a project. */
export function foodOn(channel: string): Order['food'] {
  const targets = animalProjects.flatMap((project) =>
    project.targets.map((aim) => ({ aim, channel: channelOf(project, aim) })),
  )
  const found = targets.find((one) => one.channel === channel)?.aim
  return found && { name: found.aidtext, grams: found.aid_setting }
}

export function describeProject(project: AnimalProject, call: Call) {
  const { store, settings } = call
  const asking = findUser(call)?.username
  const aid = project.targets.map((one) => {
    const { aid: kind, aidtext, aid_type, weight, aid_setting, before, joined } = one
    const channel = channelOf(project, one)
    const brand_weights = Math.round((before + weightOn(store, channel)) * 10) / 10
    return {
      aid: kind,
      aidtext,
      aid_type,
      weight,
      aid_setting,
      channel,
      aidlogo: `${settings.pictureBase}/animals/${kind}.png`,
      brand_weights,
      rate: rate(brand_weights, weight),
      join: joined + new Set(collectedOn(store, channel).map(({ username }) => username)).size,
    }
  })
  const sum = (field: 'weight' | 'brand_weights' | 'join') =>
    Math.round(aid.reduce((total, one) => total + one[field], 0) * 10) / 10
  const own = aid
    .flatMap(({ channel }) => collectedOn(store, channel))
    .filter(({ username }) => username === asking)
  return {
    itemid: project.itemid,
    name: project.name,
    status: project.isOver ? 0 : 1,
    organize_name: project.organize_name,
    organize_introduction: project.organize_introduction,
    head: [`${settings.pictureBase}/animals/head${project.itemid}.png`],
    target_weights: sum('weight'),
    weights: sum('brand_weights'),
    rate: rate(sum('brand_weights'), sum('weight')),
    join: sum('join'),
    user_weights: Math.round(own.reduce((total, order) => total + weighed(order), 0) * 10) / 10,
    aid,
    aid_content: project.targets.map((one) => one.content),
  }
}

/** As the operator writes it: a bare 0 when nothing has come. */
function rate(done: number, goal: number): string | number {
  return done && `${Math.min(100, Math.floor((done * 100) / goal))}%`
}

export const animalList: Endpoints = {
  'promotionanimal/list': (call) => ({
    data: animalProjects.map((project) => describeProject(project, call)),
  }),
}
