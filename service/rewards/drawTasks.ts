/*
 * Tells which tasks earn a card for the draw and which of them a user has done today. No task
 * keeps a state of its own: each isDone looks through today's ledger entries or counts afresh on
 * every request, so all tasks open again when the day changes. The share is the one task that is
 * also completed here, by an endpoint that writes the very entry its test looks for.
 */
import { dayText } from '../../rules/dates'
import { type Call, type Endpoints, forAnyone } from '../core/endpoint'
import { countToday } from '../ledger/cards'
import { entriesOf, give } from '../ledger/entries'
import { findUser, needUser, type User } from '../ledger/users'
import { listFoodTasks } from '../pets/tasks'

/** What brings a card for the draw, once a day. */
interface Task {
  title: string
  subject: string
  button: string
  type?: string
  /** where it is done: a page as an earlier app names it, or the number of a tab */
  method?: string
  isDone: (call: Call, user: User) => boolean
}

/**
 * Both the gift in user/task and the test of the share task use this text; if they differed, each
 * share would bring another card.
 */
const shareReason = '分享幸运翻牌'

/** Whether a card came today for a reason. */
const hasCome = (reason: string) => (call: Call, user: User) =>
  entriesOf(call, user).some(
    (one) => one.asset === 'cards' && one.reason === reason && isToday(one.at, call),
  )
/**
 * Compares calendar days, not a span of 24 hours: an entry from 23:59 no longer counts at 00:01.
 */
const isToday = (at: number, { now }: Call) => dayText(new Date(at)) === dayText(new Date(now))

const counted = (name: keyof ReturnType<typeof countToday>) => (call: Call, user: User) =>
  countToday(call, user)[name] > 0

const tasks: Task[] = [
  {
    title: '每日签到',
    subject: 'calendar',
    button: '去签到',
    method: '../qiandao/qiandao_win',
    isDone: hasCome('每日签到'),
  },
  {
    title: '分享给微信好友',
    subject: 'handshake',
    button: '去分享',
    type: 'sharefriends',
    isDone: hasCome(shareReason),
  },
  {
    title: '预约旧衣回收',
    subject: 't-shirt',
    button: '去预约',
    method: '../yuyue/yue_win',
    isDone: counted('brand_order_clothes_count'),
  },
  {
    title: '预约旧书回收',
    subject: 'books',
    button: '去预约',
    method: '../bookyuyue/bookyuyue_win',
    isDone: counted('brand_order_book_count'),
  },
  {
    title: '捐出一颗爱心',
    subject: 'red-heart',
    button: '去捐赠',
    method: '../lovepickup/lovepickup_win',
    isDone: counted('heart_count'),
  },
  {
    title: '在社区写一条评论',
    subject: 'writing-hand',
    button: '去评论',
    method: '2',
    isDone: counted('club_reply_count'),
  },
]

export const drawTasks: Endpoints = {
  /** The tasks of the card draw, or those that bring food for a pet. */
  'promotion/tasklist': forAnyone((call) => {
    if (call.text('type') !== 'jgg') return listFoodTasks(call)
    const user = findUser(call)
    const data = tasks.map(({ title, subject, button, type = '', method = '', isDone }) => {
      // Without a user each task shows as open, and isDone is not called.
      const done = Boolean(user && isDone(call, user))
      return {
        image: `${call.settings.pictureBase}/draw/task-${subject}.png`,
        title,
        describe: '每天一次，得1张抽奖卡',
        button: done ? '已完成' : button,
        is_done: Number(done),
        type,
        method,
        url: '',
        appid: '0',
        params: '',
      }
    })
    return { is_success: true, data }
  }),

  'user/task'(call) {
    const user = needUser(call)
    // The first share of a day writes the entry that makes this test true, so later ones give
    // nothing yet still answer with success.
    if (!hasCome(shareReason)(call, user)) give(call, user, 'cards', 1, shareReason)
    return { is_success: true }
  },
}

export const taskSubjects = tasks.map(({ subject }) => subject)
