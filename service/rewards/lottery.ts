import { dayText } from '../../rules/dates'
import { type Call, type Endpoints, Refusal } from '../core/endpoint'
import { content } from '../core/store'
import { needUser } from '../ledger/users'
import { givePropCard } from './propCards'

export const lottery: Endpoints = {
  'promotionhighworth/actlist': (call) => ({ data: runningPeriod(call) }),

  /** A page was browsed for long enough: once in each period that earns a prop card. */
  'promotionhighworth/send_odds_card'(call) {
    const user = needUser(call)
    const tasks = finishedTasks(call.store)
    const task = `${user.username} ${call.need('actid')} ${call.need('type')}`
    if (tasks.includes(task)) throw new Refusal('这一期的浏览任务已经完成过了')
    tasks.push(task)
    givePropCard(call, user, 'browse')
    return { code: 200 }
  },
}

/** "USERNAME PERIOD TASK" */
const finishedTasks = content<string[]>('finishedTasks', () => [])

const prizes = [
  ['thermos', '316不锈钢保温杯'],
  ['robot', '扫地机器人'],
  ['headphone', '头戴式降噪耳机'],
  ['blanket', '再生棉四件套'],
  ['lamp', '护眼台灯'],
]

/** Each day's prize is drawn at nine in the evening; from ten on the next one can be won. */
export function runningPeriod({ now, settings }: Call) {
  const draw = new Date(now + 2 * 3_600_000)
  draw.setHours(21, 0, 0, 0)
  const day = Math.floor(draw.getTime() / 86_400_000)
  const [picture, name] = prizes[day % prizes.length]
  const left = Math.max(0, Math.ceil((draw.getTime() - now) / 1000))
  return {
    itemid: day,
    open: `${dayText(draw)} 21:00:00`,
    countdown: left,
    endcountdown: left,
    is_close: Number(!left),
    headimg: `${settings.pictureBase}/lottery/${picture}.png`,
    name,
    act_user_counts: 12_800 - Math.floor(left / 8),
  }
}
