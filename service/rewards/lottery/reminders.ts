/*
 * Keeps the messages that users have ordered about lottery periods and sends them when their
 * moment has come. `remind` adds to a list in the store, `isReminded` reads it, and
 * `sendReminders` takes out what is due by the clock of the call. Nothing here runs by itself:
 * messages go out when `sendReminders` is called.
 */
import type { Call } from '../../core/endpoint'
import { content, look } from '../../core/store'
import type { User } from '../../ledger/users'
import { sendMessage } from '../../messages/messages'
import { findPeriod, type Period } from './periods'

/** A message that somebody has ordered: when a period starts ("1"), or is drawn ("2"). */
interface Reminder {
  username: string
  period: string
  kind: '1' | '2'
}

const reminders = content<Reminder[]>('lotteryReminders', () => [])

/**
 * Either kind of reminder is enough. Without a user nothing matches, as no reminder has an
 * undefined name.
 */
export function isReminded({ store }: Call, user: User | undefined, { id }: Period): boolean {
  return look(reminders(store)).some(
    ({ username, period }) => username === user?.username && period === id,
  )
}

export function remind({ store }: Call, { username }: User, { id }: Period, kinds: string): void {
  const ordered = look(reminders(store))
  // Going through the known kinds, not the text, ignores unknown ones and makes "1,1" count once.
  for (const kind of ['1', '2'] as const) {
    const isOrdered = ordered.some(
      (one) => one.username === username && one.period === id && one.kind === kind,
    )
    if (kinds.split(',').includes(kind) && !isOrdered) {
      reminders(store).push({ username, period: id, kind })
    }
  }
}

/**
 * Period 5000000 starts at 1500000000000, and its draw is 240000 later.
 */
const momentOf = ({ period, kind }: Reminder) =>
  findPeriod(period)![kind === '1' ? 'startsAt' : 'drawnAt']

export function sendReminders(call: Call): void {
  const list = look(reminders(call.store))
  const due = list.filter((one) => momentOf(one) <= call.now)
  if (!due.length) return
  const waiting = list.filter((one) => momentOf(one) > call.now)
  // The due ones leave the store before the first message is sent, so a further call does not find
  // them again.
  reminders(call.store).splice(0, list.length, ...waiting)
  for (const { username, period, kind } of due) {
    const { prize } = findPeriod(period)!
    sendMessage(call, username, {
      type: '2',
      title: kind === '1' ? `第${period}期抽奖开始了` : `第${period}期抽奖开奖了`,
      subhead:
        kind === '1' ? `免费抽${prize.title}，四分钟后开奖。` : `来看看${prize.title}花落谁家。`,
      thumb: prize.picture,
      content: `<p>${prize.title}，0元参与，点击进入天天抽奖查看。</p>`,
      app_url: '/pages/gjzdraw/gjzdraw',
    })
  }
}
