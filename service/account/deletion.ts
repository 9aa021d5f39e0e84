/*
 * Deletes an account in steps that the app calls one by one through a single endpoint. The list of
 * conditions serves three of them: one shows the texts, one reports what stands in the way, and
 * the last refuses while anything does. The two steps for the security questions share the day of
 * the last try, kept by user name.
 */
import { dayText, timeText } from '../../rules/dates'
import { orderStatus } from '../../rules/orders'
import { type Call, type Endpoints, type Reply, Refusal } from '../core/endpoint'
import { openMallOrders } from '../mall/orders'
import { ordersOf, statusOf } from '../ledger/orders'
import { securityQuestions } from './securityQuestions'
import { content } from '../core/store'
import { dropPictures } from '../core/uploads'
import { needUser, type User } from '../ledger/users'
import { forgetAnswersAbout } from '../ledger/wishes'

/** The steps by which a user deletes the account; `method` names the step. */
export const deletion: Endpoints = {
  'user/writeoff'(call) {
    const method = call.need('method')
    // Only the table's own keys are steps; 'constructor' would otherwise find an inherited
    // function and call it. After this, needUser runs for each step, even for the mere list of
    // conditions.
    if (!Object.hasOwn(steps, method)) throw new Refusal('没有这个步骤')
    return steps[method](call, needUser(call))
  },
}

/** The day on which each user last answered a question. */
const lastTries = content<Record<string, string>>('deletionTries', () => ({}))

const steps: Record<string, (call: Call, user: User) => Reply> = {
  condition: () => ({ data: conditions.map(({ title, text }) => ({ title, content: text })) }),

  check(call, user) {
    const obstacles = findObstacles(call, user)
    // Obstacles make the call unsuccessful but go out as data, so that the app can list them; an
    // account without any gets an empty reply.
    return obstacles.length ? { isSucess: false, data: obstacles } : {}
  },

  question({ store, now }, user) {
    // Fetching the questions doesn't use up the day's try; it is noted by the step 'used'.
    if (lastTries(store)[user.username] === dayOf(now)) throw new Refusal('今日机会已用完')
    return { data: securityQuestions(user) }
  },

  used({ store, now }, { username }) {
    lastTries(store)[username] = dayOf(now)
    return {}
  },

  run(call, user) {
    // Looks again instead of relying on an earlier 'check', as an order may have come in since. It
    // has to precede the removal, which a later refusal wouldn't undo.
    if (findObstacles(call, user).length) throw new Refusal('账户存在未结清的问题')
    console.info(`${user.username} deleted the account: ${call.text('off_reason')}`)
    call.store.forget(user.username)
    forgetAnswersAbout(user.username, call.store)
    dropPictures(call)
    return { message: '注销成功' }
  },
}

/**
 * Days are compared, not spans of 24 hours: a try at 23:59 doesn't block one at 0:01.
 */
const dayOf = (moment: number) => dayText(new Date(moment))

/**
 * What the user reads about one obstacle; a list of pickups or of mall orders comes along where
 * these are the cause.
 */
interface Obstacle {
  title: string
  content: string
  brandorder?: { id: string; created: string }[]
  order?: { itemid: string; addtime: string }[]
}

/** What an account has to fulfil, and what stands against it. */
const conditions: {
  title: string
  text: string
  find: (call: Call, user: User) => Obstacle | undefined
}[] = [
  {
    title: '没有进行中的回收订单',
    text: '已预约、取件中和运输中的订单，请先等它完成或取消预约。',
    find(call, { username }) {
      // Every status but signed counts as open, so a status added later blocks the deletion too.
      const open = ordersOf(call.store, username).filter(
        (order) => statusOf(order, call) !== orderStatus.signed,
      )
      if (!open.length) return undefined
      const brandorder = open.map(({ id, bookedAt }) => ({ id, created: timeText(bookedAt) }))
      return {
        title: '还有进行中的回收订单',
        content: '请等订单完成或取消预约后再来。',
        brandorder,
      }
    },
  },
  {
    title: '没有未收货的商城订单',
    text: '已经付款的商品，请先确认收货。',
    find({ store }, { username }) {
      const open = openMallOrders(store, username)
      if (!open.length) return undefined
      const order = open.map(({ itemid, addtime }) => ({ itemid, addtime }))
      return { title: '还有未收货的商城订单', content: '请收到商品并确认收货后再来。', order }
    },
  },
  {
    title: '账户处于正常状态',
    text: '没有因违反协议被禁用，也没有正在处理的争议。',
    find: (_, { partner }) =>
      partner === 'barred'
        ? { title: '账户被禁用', content: '您的合伙人账户处于禁用状态，请先联系客服处理。' }
        : undefined,
  },
]

/**
 * A condition that is met gives undefined, which becomes an empty list and vanishes: if only the
 * second one fails, the result has one entry.
 */
function findObstacles(call: Call, user: User): Obstacle[] {
  return conditions.flatMap(({ find }) => find(call, user) ?? [])
}
