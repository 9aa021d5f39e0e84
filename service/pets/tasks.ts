/*
 * Earns food for a user's pet and lists the ways to earn it. A pickup or a visit passes the same
 * stages: the user must have a pet, the task is marked as done, and the grams go into the pet's
 * bag with a note. The list reads the same marks to show what is done. Marks are kept per username
 * together with their day, so they lapse when the day changes and nothing has to clear them.
 */
import { dayText } from '../../rules/dates'
import type { Call, Reply } from '../core/endpoint'
import { content } from '../core/store'
import { weighed } from '../ledger/earnings'
import type { Order } from '../ledger/orders'
import { findUser, type User } from '../ledger/users'
import { noteDown, pets } from './pet'

/** What brings food for a pet: a pickup, and visits that the service hears of. */
interface Task {
  /**
   * Stands in the marks of the day and in the file name of the task's picture.
   */
  name: string
  title: string
  describe: string
  /** the report of the visit that counts; none for a pickup */
  point?: string
  /**
   * What a visit brings. A pickup doesn't read it: countPickup works its grams out from the
   * weight.
   */
  grams: number
  url: string
}

const tasks: Task[] = [
  {
    name: 'pickup',
    title: '完成一次旧衣回收',
    describe: '每公斤旧衣得10克猫粮',
    grams: 10,
    url: '/pages/yuyue/yuyue',
  },
  {
    name: 'students',
    title: '看看助学计划',
    describe: '浏览得30克猫粮',
    point: 'pearl_student_browse',
    grams: 30,
    url: '/pages/PearlPlanIndex/PearlPlanIndex',
  },
  {
    name: 'animals',
    title: '看看流浪的猫猫',
    describe: '浏览得30克猫粮',
    point: 'wander_animal_browse',
    grams: 30,
    url: '/pages/stray/stray',
  },
  {
    name: 'books',
    title: '逛逛鹭鸟书社',
    describe: '浏览得30克猫粮',
    point: 'book_store_browse',
    grams: 30,
    url: '/pages/book/book',
  },
]

/** The tasks that a user has done on the day named. */
const finished = content<Record<string, { day: string; names: string[] }>>(
  'petTasksDone',
  () => ({}),
)

/**
 * Names of an earlier day are passed over, not deleted; the next finish overwrites them.
 */
function doneToday({ store, now }: Call, { username }: User): string[] {
  const last = finished(store)[username]
  return last?.day === dayText(new Date(now)) ? last.names : []
}

/**
 * Doesn't look for duplicates: two pickups in a day put the name in twice, which does no harm to
 * the includes checks.
 */
function finish(call: Call, user: User, name: string): void {
  const names = [...doneToday(call, user), name]
  finished(call.store)[user.username] = { day: dayText(new Date(call.now)), names }
}

/**
 * The test is written as !(grams > 0) so that NaN is turned away along with zero and negative
 * weights.
 */
function feedBag(call: Call, user: User, grams: number, note: string): void {
  const pet = pets(call.store)[user.username]
  if (!pet || !(grams > 0)) return
  pet.food += grams
  noteDown(call, user, { note, weight: grams })
}

/** Each pickup of clothes brings food by its weight. */
export function countPickup(order: Order, user: User, call: Call): void {
  // The pet is checked before finish, since the check in feedBag would come after the task was
  // marked.
  if (order.type !== 'clothes' || !pets(call.store)[user.username]) return
  finish(call, user, 'pickup')
  // 10 grams a kilogram, rounded: 3.26 kg brings 33 grams.
  feedBag(call, user, Math.round(weighed(order) * 10), '完成一次旧衣回收')
}

/** A visit brings food, once a day. */
export function countVisit(names: string[], user: User, call: Call): void {
  // A pickup has no point, so no report can match it. If the names fit several tasks, the first in
  // the list counts.
  const task = tasks.find(({ point }) => point && names.includes(point))
  if (!task || !pets(call.store)[user.username]) return
  // Has to come before finish, which adds the very name that is looked for here.
  if (doneToday(call, user).includes(task.name)) return
  finish(call, user, task.name)
  feedBag(call, user, task.grams, task.title)
}

export function listFoodTasks(call: Call): Reply {
  const user = findUser(call)
  const done = user ? doneToday(call, user) : []
  const rows = tasks.map((task) => {
    const isDone = done.includes(task.name)
    return {
      image: `${call.settings.pictureBase}/pets/task-${task.name}.png`,
      title: task.title,
      counter: Number(isDone),
      period_num: 1,
      describe: task.describe,
      type: 'visit',
      is_done: Number(isDone),
      button: isDone ? '已完成' : '去完成',
      method: 'navt',
      url: task.url,
      appid: '',
      params: '',
    }
  })
  // Sharing isn't in tasks, so it brings no food here and its counter stays 0.
  const share = {
    image: `${call.settings.pictureBase}/pets/task-share.png`,
    title: '分享给朋友',
    counter: 0,
    period_num: 1,
    describe: '让更多人认识它们',
    type: 'share',
    is_done: 0,
    button: '去分享',
    method: '',
    url: '',
    appid: '',
    params: '',
  }
  return { data: [...rows, share] }
}
