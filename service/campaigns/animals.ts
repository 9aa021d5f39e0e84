/*
 * Describes charity projects for animals by adding the paid-out pickups in the store to starting
 * figures written down here. A channel ties the two together: it is made of a project's itemid and
 * a target's aid, and pickups are found by it. From them describeProject works out kilograms, rate
 * and helpers for each target and then sums these for the project, while helpersOf and newsOf
 * supply the people and the dated news. The figures are worked out again on each call, so a pickup
 * counts as soon as it has been paid out and stops counting when its fixed_type changes.
 */
import { dayText } from '../../rules/dates'
import { type Call, type Endpoints, forAnyone } from '../core/endpoint'
import { countedFrom } from '../core/sampleTime'
import type { Store } from '../core/store'
import type { Order } from '../ledger/orders'
import { findUser, personOf } from '../ledger/users'
import { collectedOn, weightOf } from './collected'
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
  /**
   * helpers from before; describeProject adds the distinct users of the paid-out pickups
   */
  joined: number
  /** grams for a kilogram of clothes */
  aid_setting: number
  content: string
}

export interface AnimalProject {
  /**
   * a number in text form: it is part of the channel and of the head picture's name, and helpersOf
   * calculates with it
   */
  itemid: string
  name: string
  /**
   * sets the status to 0, drops the video and moves the played helpers 90 days further back
   */
  isOver?: boolean
  /** where its aid is: 1 being collected, 2 on its way, 3 delivered */
  transport: 1 | 2 | 3
  organize_name: string
  organize_introduction: string
  /**
   * needs at least one entry, as the drawings put the first one's aidtext on the project's banner
   */
  targets: Target[]
}

/**
 * The list endpoint answers in this order, and the payouts test relies on project 36 being first.
 */
export const animalProjects: AnimalProject[] = [
  {
    itemid: '36',
    transport: 1,
    name: '给暖窝猫舍的过冬粮',
    organize_name: '暖窝流浪猫舍',
    organize_introduction:
      '暖窝流浪猫舍住着86只被救助的猫，两位阿姨和十几位志愿者轮流照看。入冬后粮食和猫砂用得快，最缺的是铺窝的保暖棉。',
    targets: [
      target('food', '猫粮', '每公斤旧衣换25克', 800, 561, 92, 25, '给86只猫准备一个月的口粮'),
      target('litter', '猫砂', '每公斤旧衣换40克', 300, 291, 47, 40, '让猫舍保持干净、没有异味'),
      target('mat', '保暖棉', '集满后统一购买', 500, 120, 18, 10, '每个窝都铺得厚厚的'),
      target('medicine', '驱虫药', '集满后统一购买', 400, 402, 63, 5, '新来的猫先驱虫再合群'),
    ],
  },
  {
    itemid: '35',
    transport: 1,
    name: '青山犬舍的狗粮',
    organize_name: '青山流浪犬救助站',
    organize_introduction:
      '救助站在郊外的果园旁，收留了130多只狗。搬进新犬舍后，每天要吃掉40公斤狗粮。',
    targets: [
      target('dogfood', '狗粮', '每公斤旧衣换30克', 1200, 874, 133, 30, '让每只狗每天吃饱两顿'),
    ],
  },
  {
    itemid: '34',
    name: '小巷猫咪的绝育基金',
    isOver: true,
    transport: 2,
    organize_name: '老城小巷猫咪互助会',
    organize_introduction: '互助会的邻居们给小巷里的四十多只猫做绝育，再放回原来的地方。',
    targets: [target('medicine', '驱虫药', '集满后统一购买', 600, 600, 88, 5, '手术前后都要用到')],
  },
  {
    itemid: '33',
    name: '海边救助站的新犬舍',
    isOver: true,
    transport: 2,
    organize_name: '海边流浪犬救助站',
    organize_introduction: '台风吹坏了旧犬舍，救助站要在雨季前搭好新的屋顶。',
    targets: [target('mat', '保暖棉', '集满后统一购买', 900, 900, 152, 10, '铺满五十只狗的新窝')],
  },
  {
    itemid: '32',
    name: '给橘猫小院的一个月口粮',
    isOver: true,
    transport: 3,
    organize_name: '橘猫小院',
    organize_introduction: '退休的李老师在自家小院照顾着二十六只猫。',
    targets: [
      target('food', '猫粮', '每公斤旧衣换25克', 700, 700, 121, 25, '二十六只猫一个月的口粮'),
    ],
  },
]

/**
 * Has to stay a function declaration: the list above calls it while the module loads, which works
 * only because declarations are hoisted. A const arrow function here would throw.
 */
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

/** The paid-out pickups given to a project or to some of its targets, but those that were changed to cash. */
export function pickupsFor(
  store: Store,
  project: AnimalProject,
  targets = project.targets,
): Order[] {
  // The channel alone does not decide: a paid-out pickup on it still drops out unless its
  // fixed_type is 'fixed_animal'.
  return targets
    .flatMap((one) => collectedOn(store, channelOf(project, one)))
    .filter(({ fixed_type }) => fixed_type === 'fixed_animal')
}

/** What a pickup on a channel gives, where that belongs to a project. */
export function foodOn(channel: string): Order['food'] {
  const targets = animalProjects.flatMap((project) =>
    project.targets.map((aim) => ({ aim, channel: channelOf(project, aim) })),
  )
  // For example, 'animal_36_litter' finds the litter of project 36 and gives 猫砂 with 40 grams for
  // a kilogram. A channel of no target gives undefined.
  const found = targets.find((one) => one.channel === channel)?.aim
  return found && { name: found.aidtext, grams: found.aid_setting }
}

export function describeProject(project: AnimalProject, call: Call) {
  const { store, settings } = call
  // Undefined when no user is found; then no pickup matches below and user_weights is 0.
  const asking = findUser(call)?.username
  const aid = project.targets.map((one) => {
    const { aid: kind, aidtext, aid_type, weight, aid_setting, before, joined } = one
    const given = pickupsFor(store, project, [one])
    // Rounded again because adding decimals can leave a long binary tail. Litter with 291 kg from
    // before and 4.2 kg of pickups gives 295.2, which is 98% of its 300.
    const brand_weights = Math.round((before + weightOf(given)) * 10) / 10
    return {
      aid: kind,
      aidtext,
      aid_type,
      weight,
      aid_setting,
      channel: channelOf(project, one),
      aidlogo: `${settings.pictureBase}/animals/${kind}.png`,
      brand_weights,
      rate: rate(brand_weights, weight),
      join: joined + new Set(given.map(({ username }) => username)).size,
    }
  })
  // Adds up the targets as already rounded. Project 36 without pickups has 1374 of 2000 kg, so
  // 68%. Someone who gave to two targets is one helper in each, and so counts twice in the
  // project's join.
  const sum = (field: 'weight' | 'brand_weights' | 'join') =>
    Math.round(aid.reduce((total, one) => total + one[field], 0) * 10) / 10
  const own = pickupsFor(store, project).filter(({ username }) => username === asking)
  return {
    itemid: project.itemid,
    name: project.name,
    status: project.isOver ? 0 : 1,
    organize_name: project.organize_name,
    organize_introduction: project.organize_introduction,
    organize_video: project.isOver ? '' : '/static/film/stray.mp4',
    head: [`${settings.pictureBase}/animals/head${project.itemid}.png`],
    target_weights: sum('weight'),
    weights: sum('brand_weights'),
    rate: rate(sum('brand_weights'), sum('weight')),
    join: sum('join'),
    head_bgcolor: ['#ffe3c2', '#f6f3f1'],
    card_picture: `${settings.pictureBase}/animals/head${project.itemid}.png`,
    joinuser: helpersOf(project, call).map(({ username }) => username),
    progress: newsOf(project, call),
    user_weights: weightOf(own),
    aid,
    aid_content: project.targets.map((one) => one.content),
  }
}

/** Whoever has helped a project, who brought most first: people who are played, and paid-out pickups. */
export function helpersOf(project: AnimalProject, call: Call) {
  const { store } = call
  // Kilograms fall by one from place to place: in project 36 the first has 31 + 1 / 2 = 31.5 and
  // the last of the 24 has 8.5. Their times go back 1.7 days a place, starting one day ago, or 90
  // for a project that is over.
  const played = nicknames.map((passport, place) => ({
    username: `stray${project.itemid}x${place}`,
    passport,
    kilograms: 31 - place + (Number(project.itemid) % 5) / 2,
    at: countedFrom(call, project) - (place * 1.7 + (project.isOver ? 90 : 1)) * 86_400_000,
  }))
  // Keyed by username, so that several pickups of one user add up to a single helper.
  const helpers = new Map(played.map((one) => [one.username, one]))
  for (const order of pickupsFor(store, project)) {
    const { username } = order
    const known = helpers.get(username)
    const kilograms = Math.round(((known?.kilograms ?? 0) + weighed(order)) * 10) / 10
    // The time of the latest pickup, in whatever order the store lists them.
    const at = Math.max(known?.at ?? 0, order.bookedAt)
    helpers.set(username, {
      username,
      passport: personOf(store, username).passport,
      kilograms,
      at,
    })
  }
  // The sort is stable: with equal kilograms, played people stay ahead of users who came in by a
  // pickup.
  return [...helpers.values()].toSorted((one, other) => other.kilograms - one.kilograms)
}

const nicknames =
  '橘子汽水 晚风 豆豆妈 小鱼干 九月 麦芽糖 老王的狗 三花 青椒 一颗土豆 雪糕 北纬三十 拿铁 阿布 米粒 山竹 灰灰 七七 柚子 木头人 小夏 团子 半糖 云朵'.split(
    ' ',
  )

/** How a project went on, the newest first. */
function newsOf(project: AnimalProject, call: Call) {
  const { itemid, organize_name, isOver, transport } = project
  const day = (ago: number) => dayText(new Date(countedFrom(call, project) - ago * 86_400_000))
  const thumb = [`${call.settings.pictureBase}/animals/head${itemid}.png`]
  // Conditions that fail leave a false or undefined entry, which the filter at the end removes.
  // The entries are not sorted, so they must be written with the smallest number of days first.
  const news = [
    transport === 3 && {
      time: day(70),
      content: `<p>物资已送到${organize_name}，清单和照片都在这里。</p>`,
      thumb,
    },
    transport > 1 && { time: day(82), content: '<p>物资装车出发。</p>', thumb: [] },
    isOver && { time: day(95), content: '<p>本期结束，感谢每一位助力的人。</p>', thumb: [] },
    !isOver &&
      itemid === '36' && {
        time: day(3),
        content: '<p>志愿者回访：最冷的两个晚上，猫咪们挤在一起取暖，就等保暖棉集满了。</p>',
        thumb,
      },
  ]
  return news.filter(Boolean)
}

/** As the operator writes it: a bare 0 when nothing has come. */
function rate(done: number, goal: number): string | number {
  // Rounded down, so that 100% appears only once the goal is reached: 299 of 300 kg is still 99%.
  // More than the goal stays at 100%.
  return done && `${Math.min(100, Math.floor((done * 100) / goal))}%`
}

export const animalList: Endpoints = {
  'promotionanimal/list': forAnyone((call) => ({
    data: animalProjects.map((project) => describeProject(project, call)),
  })),
}
