import { dayText } from '../../rules/dates'
import { isInFanGroup } from '../community/fanGroup'
import { type Post, posts } from '../community/records'
import { type Call, type Endpoints, Refusal } from '../core/endpoint'
import { content, look } from '../core/store'
import { give } from '../ledger/entries'
import { alipayOf, needUser, type User, users } from '../ledger/users'
import { sendMessage } from '../messages/messages'
import { dayOf, pets } from './pet'

type Kind = 'adopt' | 'carbon'

/** Promises of a good deed for a day, by user name: the days on which they were made. */
interface Pledges extends Record<Kind, string[]> {
  /** which reminders were ordered, and the day of the last one */
  reminders: Kind[]
  reminded?: Partial<Record<Kind, string>>
  /** the days on which travelling green has brought its coins */
  rewarded?: string[]
}

const day = 86_400_000
/** How many days of a deed earn its medal. */
export const enough = 20

const kept = content<Record<string, Pledges>>('pledges', (now) => ({
  luniao: {
    adopt: Array.from({ length: 19 }, (_, ago) => dayText(new Date(now - (ago + 1) * day))),
    carbon: [],
    reminders: [],
  },
}))
const pledgesOf = ({ store }: Call, username: string): Pledges =>
  (kept(store)[username] ??= { adopt: [], carbon: [], reminders: [] })

const today = ({ now }: Pick<Call, 'now'>) => dayText(new Date(now))

function pledge(call: Call, kind: Kind) {
  const days = pledgesOf(call, needUser(call).username)[kind]
  if (days.includes(today(call))) throw new Refusal('今天已经说到啦，去做到吧')
  days.push(today(call))
  return { message: '今天也要说到做到哦' }
}

/** The topic in which people show how they travel. */
const travelTopic = '958'
const dayOfPost = ({ writtenAt }: Post) => dayText(new Date(writtenAt))

/** The days on which a user has travelled green: a post shows it, once it has passed the review. */
export function travelDays({ store }: Pick<Call, 'store'>, { username }: User): string[] {
  const shown = look(posts(store)).filter(
    (post) => post.username === username && post.gid === travelTopic && post.state === 'passed',
  )
  return [...new Set(shown.map(dayOfPost))]
}

/** Each day of travelling green brings a few coins. */
function rewardTravellers(call: Call): void {
  // samples have no steps
  const isNew = ({ gid, state, steps = 0 }: Post) =>
    gid === travelTopic && state === 'passed' && steps > 0
  for (const post of look(posts(call.store)).filter(isNew)) {
    const user = look(users(call.store)).find(({ username }) => username === post.username)
    const { rewarded = [] } = pledgesOf(call, post.username)
    if (!user || rewarded.includes(dayOfPost(post))) continue
    pledgesOf(call, post.username).rewarded = [...rewarded, dayOfPost(post)]
    give(call, user, 'coins', 3 + (Number(post.itemid) % 6), '低碳出行打卡')
  }
}

const reminders = {
  adopt: {
    hour: 12,
    title: '爱宠在等你',
    subhead: '说到也做到，今天照顾它了吗？',
    thumb: 'pets/task-animals.png',
    content: '<p>喂食、喝水、铲屎都完成，鹭鸟币自动到账。</p>',
    app_url: '/pages/lovePets/lovePets',
  },
  carbon: {
    hour: 8,
    title: '今天也低碳出行吧',
    subhead: '乘公交、地铁，或骑共享单车。',
    thumb: 'pets/travel.png',
    content: '<p>路上拍张照片，去社区打卡吧。</p>',
    app_url: '/pages/lowCarbonTravel/lowCarbonTravel',
  },
}

/** Sends the day's reminders once their hour has come. */
function remind(call: Call): void {
  const hours = new Date(call.now).getHours()
  const isDue = ({ reminded = {} }: Pledges, kind: Kind) =>
    hours >= reminders[kind].hour && reminded[kind] !== today(call)
  for (const [username, pledges] of Object.entries(kept(call.store))) {
    for (const kind of pledges.reminders.filter((one) => isDue(pledges, one))) {
      const { hour: _, ...message } = reminders[kind]
      const own = pledgesOf(call, username)
      own.reminded = { ...own.reminded, [kind]: today(call) }
      sendMessage(call, username, { type: '2', ...message })
    }
  }
}

export function settlePledges(call: Call): void {
  rewardTravellers(call)
  remind(call)
}

const kindOf = (template: string): Kind => (template.includes('carbon') ? 'carbon' : 'adopt')

/** Who asks, named by any of three ids. */
function needNamed(call: Call): User {
  const user = needUser(call)
  const { wxopenid, memberid } = user
  if (![alipayOf(user), wxopenid, memberid].includes(call.need('user_id')))
    throw new Refusal('请先登录')
  return user
}

export const pledgePages: Endpoints = {
  'promotionanimal/adoptquery'(call) {
    const user = needUser(call)
    const { adopt } = pledgesOf(call, user.username)
    const pet = pets(call.store)[user.username]
    const done = pet ? dayOf(pet, call.now).done : []
    return {
      data: {
        reg_days: Math.floor((call.now / 1000 - user.regtime) / 86_400),
        say_days: adopt.length,
        did_days: pet?.days ?? 0,
        status: Number(adopt.includes(today(call))),
        is_interact: Number(done.length === 3),
        is_finish: Number((pet?.days ?? 0) >= enough),
        shequn: Number(isInFanGroup(call, user)),
      },
    }
  },

  'promotionanimal/adoptsay': (call) => pledge(call, 'adopt'),

  'promotion/carbonquery'(call) {
    const user = needUser(call)
    const { carbon } = pledgesOf(call, user.username)
    const travelled = travelDays(call, user)
    const hasPosted = look(posts(call.store)).some(
      (post) =>
        post.username === user.username &&
        post.gid === travelTopic &&
        post.state !== 'refused' &&
        dayOfPost(post) === today(call),
    )
    return {
      data: {
        // whoever does it has said it: the app asks for the promise only once
        say_days: new Set([...carbon, ...travelled]).size,
        did_days: travelled.length,
        is_club: Number(hasPosted),
        is_finish: Number(travelled.length >= enough),
        shequn: Number(isInFanGroup(call, user)),
      },
    }
  },

  'promotion/carbonjoin': (call) => pledge(call, 'carbon'),

  'templatemsg/querysubscribe'(call) {
    const ordered = pledgesOf(call, needNamed(call).username).reminders
    return { data: [{ is_sub: Number(ordered.includes(kindOf(call.text('templateId')))) }] }
  },

  'templatemsg/publicsubscribe'(call) {
    const pledges = pledgesOf(call, needNamed(call).username)
    const kind = kindOf(call.text('templateId'))
    if (!pledges.reminders.includes(kind)) {
      pledges.reminders.push(kind)
      // the first one comes at its next hour
      const isOver = new Date(call.now).getHours() >= reminders[kind].hour
      if (isOver) pledges.reminded = { ...pledges.reminded, [kind]: today(call) }
    }
    return { message: '订阅成功' }
  },
}
