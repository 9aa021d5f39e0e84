/*
 * Lists the daily ways to earn growth and reports a user's progress through them beside the base
 * score. One table drives both directions: countVisit hands the tasks that match a visit to
 * growDaily, and describeTask asks timesToday how often a task has counted today. That lookup goes
 * by the task's title, the same text that the sample entries carry as their reason, so a title
 * can't be reworded in one place alone. A second endpoint pages through the growth entries, and
 * growthSamples supplies such entries for two accounts.
 */
import { timeText } from '../../rules/dates'
import type { Call, Endpoints } from '../core/endpoint'
import { pageOf } from '../core/paging'
import type { Asset, Entry } from '../ledger/entries'
import { needUser, type User } from '../ledger/users'
import { baseScore, growDaily, growthEntries, growthOf, scoreOf, timesToday } from './growth'
import { levelEnd } from './member'

interface Task {
  title: string
  describe: string
  /** growth points, and how often they are given on a day */
  award: number
  /**
   * 0 means no daily limit: such a task shows a counter of 0 and stays open however often it is
   * done.
   */
  times: number
  subject: string
  button: string
  /** where the button leads, in one of the two forms that the app reads */
  method: string
  appid?: string
  type?: string
  /** the visit that the app counts when it is done */
  point?: string
  /** what it brings each time, where growth isn't */
  brings?: Asset
}

export const dailyTasks: Task[] = [
  {
    title: '回收旧衣、旧书',
    describe: '每回收1公斤成长值',
    award: 5,
    times: 0,
    subject: 't-shirt',
    button: '去回收',
    method: '../yuyue/yue_win',
    type: 'completebook',
  },
  {
    title: '每日签到',
    describe: '除第3、7天外，签到一次成长值',
    award: 1,
    times: 1,
    subject: 'calendar',
    button: '去签到',
    method: '../qiandao/qiandao_win',
    brings: 'cards',
  },
  {
    title: '看看旧书回收',
    describe: '浏览一次成长值',
    award: 1,
    times: 1,
    subject: 'books',
    button: '去看看',
    method: '../bookyuyue/bookyuyue_win',
    point: 'book_browse',
  },
  {
    title: '了解会员权益',
    describe: '浏览一次成长值',
    award: 1,
    times: 1,
    subject: 'crown',
    button: '去看看',
    method: "widget://html/vipBenefitse')",
    point: 'member_equity_browse',
  },
  {
    title: '逛逛社区',
    describe: '看看大家的旧物故事成长值',
    award: 1,
    times: 1,
    subject: 'speech-balloon',
    button: '去逛逛',
    method: '2',
    appid: '0',
    point: 'sq_browse',
  },
]

/** The app has counted a visit: it may be a task of the day. */
export function countVisit(names: string[], user: User, call: Call): void {
  // The loop doesn't stop at a match, so one call can count for several tasks; those without a
  // point are skipped.
  for (const task of dailyTasks) {
    if (task.point && names.includes(task.point)) growDaily(call, user, task)
  }
}

export const tasks: Endpoints = {
  'membervip/growth'(call) {
    const user = needUser(call)
    const { recycling, profile, reputation } = baseScore(call, user)
    const { base, gained, whole } = growthOf(call, user)
    // Only a total of exactly 100 counts as complete, so profile awards that add up to anything
    // else would leave this part open.
    const isComplete = scoreOf(profile) === 100
    const brandorder = {
      growth: scoreOf(recycling),
      list: recycling.map(({ type, title, award, isDone }) => ({
        title,
        describe: '基础分',
        award,
        type,
        is_done: Number(isDone),
        button: isDone ? '已完成' : '去回收',
      })),
    }
    const information = {
      growth: scoreOf(profile),
      list: profile.map(({ title, award }) => ({ title, describe: '基础分', award })),
      is_done: Number(isComplete),
      button: isComplete ? '已完成' : '去完善',
    }
    // A reputation of 0 is what selects the text for a blocked account.
    const describe = reputation ? '信誉良好，继续保持' : '账户被拉黑，暂无信誉分'
    return {
      data: {
        growths: whole,
        base_growth: base,
        growth: gained,
        vip_expire_tip: levelEnd(call, user),
        base_task: {
          brandorder,
          information,
          reputation: { growth: reputation, describe, button: '查看说明' },
        },
        growth_task: { day: dailyTasks.map((task) => describeTask(task, user, call)) },
      },
    }
  },

  'membervip/growthrecord'(call) {
    const user = needUser(call)
    // An empty, zero or non-numeric pageSize becomes 20.
    const found = pageOf(growthEntries(call, user), call, Number(call.text('pageSize')) || 20)
    const list = found.map(({ reason: title, at, amount }) => ({
      title,
      created_at: timeText(at),
      amount,
    }))
    // The total is worked out for the user as a whole, not from the entries on this page.
    return { data: { growths: growthOf(call, user).gained, list } }
  },
}

function describeTask(task: Task, user: User, call: Call) {
  const { title, describe, award, times, button, method, appid = '', type = '', subject } = task
  const counter = times ? timesToday(call, user, title, task.brings) : 0
  // Without the first condition a task with no limit would be done at once, since 0 >= 0 holds.
  // With times 1, a single count today finishes the task.
  const isDone = times > 0 && counter >= times
  return {
    image: `${call.settings.pictureBase}/members/task-${subject}.png`,
    title,
    period_type: times ? 2 : 1,
    counter,
    period_num: times,
    describe,
    award,
    type,
    is_done: Number(isDone),
    button: isDone ? '已完成' : button,
    method,
    url: '',
    appid,
    params: '',
  }
}

const day = 86_400_000

/** How the sample accounts have grown in the last months: two pages for one, a level for the other. */
export function growthSamples(now: number): Record<string, Entry[]> {
  const entry = (days: number, amount: number, reason: string): Entry => ({
    asset: 'growth',
    amount,
    reason,
    at: now - days * day,
  })
  // 17 visits, from 2 to 50 days back. With the five sign-ins they make 22 entries, which is more
  // than the default page of 20.
  const visits = Array.from({ length: 17 }, (_, index) => entry(index * 3 + 2, 1, '看看旧书回收'))
  // six days in a row, of which the third brought coins
  const signIns = [1, 2, 3, 5, 6].map((days) => entry(days, 1, '每日签到'))
  // These lie 12, 52, 92 and 132 days back and add up to 10,860 points.
  const large = [2600, 3100, 2480, 2680].map((amount, index) =>
    entry(index * 40 + 12, amount, '旧衣回收奖励'),
  )
  // The joined list isn't in order of time: the visit of 50 days ago stands before yesterday's
  // sign-in.
  return { luniao: [...visits, ...signIns], qingye: large }
}
