import { dayText } from '../../rules/dates'
import { type Call, type Endpoints, Refusal } from '../core/endpoint'
import { content } from '../core/store'
import { needUser, users } from '../ledger/users'
import { dayOf, pets } from './pet'

/** Promises of a good deed for a day, by user name: the days on which they were made. */
interface Pledges {
  adopt: string[]
  carbon: string[]
  /** which reminders were ordered */
  reminders: ('adopt' | 'carbon')[]
}

const kept = content<Record<string, Pledges>>('pledges', () => ({}))
const pledgesOf = ({ store }: Call, username: string): Pledges =>
  (kept(store)[username] ??= { adopt: [], carbon: [], reminders: [] })

const today = ({ now }: Call) => dayText(new Date(now))
const enough = 20

function pledge(call: Call, kind: 'adopt' | 'carbon') {
  const days = pledgesOf(call, needUser(call).username)[kind]
  if (days.includes(today(call))) throw new Refusal('今天已经说到啦，去做到吧')
  days.push(today(call))
  return { message: '今天也要说到做到哦' }
}

const kindOf = (template: string) => (template.includes('carbon') ? 'carbon' : 'adopt')

/** The same user may be named by any of three ids. */
function findById({ store, need }: Call) {
  const id = need('user_id')
  return users(store).find((user) => [user.alipayid, user.wxopenid, user.memberid].includes(id))
}

export const pledgePages: Endpoints = {
  'promotionanimal/adoptquery'(call) {
    const { username, regtime } = needUser(call)
    const { adopt } = pledgesOf(call, username)
    const pet = pets(call.store)[username]
    const done = pet ? dayOf(pet, call.now).done : []
    return {
      data: {
        reg_days: Math.floor((call.now / 1000 - regtime) / 86_400),
        say_days: adopt.length,
        did_days: pet?.days ?? 0,
        status: Number(adopt.includes(today(call))),
        is_interact: Number(done.length === 3),
        is_finish: Number((pet?.days ?? 0) >= enough),
        shequn: 0,
      },
    }
  },

  'promotionanimal/adoptsay': (call) => pledge(call, 'adopt'),

  'promotion/carbonquery'(call) {
    const { carbon } = pledgesOf(call, needUser(call).username)
    const data = { say_days: carbon.length, did_days: 0, is_club: 0, is_finish: 0, shequn: 0 }
    return { data }
  },

  'promotion/carbonjoin': (call) => pledge(call, 'carbon'),

  'templatemsg/querysubscribe'(call) {
    const user = findById(call)
    const { reminders } = user ? pledgesOf(call, user.username) : { reminders: [] as string[] }
    return { data: [{ is_sub: Number(reminders.includes(kindOf(call.text('templateId')))) }] }
  },

  'templatemsg/publicsubscribe'(call) {
    const user = findById(call)
    if (!user) throw new Refusal('请先登录')
    const { reminders } = pledgesOf(call, user.username)
    const kind = kindOf(call.text('templateId'))
    if (!reminders.includes(kind)) reminders.push(kind)
    return { message: '订阅成功' }
  },
}
