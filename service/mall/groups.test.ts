/*
 * Checks group buying from the signed order to the filled or refunded group. Time is the variable
 * seconds, added to a fixed start; a test orders, pays, moves seconds on and reads the status
 * again. Orders go through answerCall as the app would send them, while payments and lookups go
 * straight through change. Each test begins with a new store and user at second 0, so groups
 * joined in one test don't get in the way of the next.
 */
import { beforeEach, expect, test } from 'vitest'
import { readSettings } from '../../rules/settings'
import { signRequest, writeQuery } from '../../rules/signature'
import { answerCall, change } from '../api'
import type { Store } from '../core/store'
import { newUser, type User, users } from '../ledger/users'
import { openStore } from '../testing'
import { endOf, findGroup } from './groups'
import { pickLines } from './orders'
import { payments } from './payments'

/**
 * One order step lasts ten seconds here, and the times in the tests below are multiples of it.
 */
const settings = readSettings({ ORDER_STEP_SECONDS: '10' })
const start = Date.parse('2026-12-01T10:00:00')
let store: Store
let user: User
let seconds = 0

beforeEach(() => {
  store = openStore(now)
  user = newUser(store.chance, start)
  // The store gets a copy, and the tests go on reading the name and token from their own object.
  store.change(() => users(store).push({ ...user }))
  seconds = 0
})

/**
 * Being a function, it lets the store see each change of seconds without being opened again.
 */
const now = () => start + seconds * 1000
const surroundings = () => ({ store, settings })

/** Orders one piece of an activity, in a group or a new one, with a signature that fits. */
function order(activity: string, group: string, integral: string, option = '无规格') {
  const line = {
    itemid: '1',
    integral,
    number: 1,
    promotion_id: activity,
    promotion_type: 'promotion_collage',
    collage_id: group,
    buyer_name: '张三',
    buyer_mobile: '13900000001',
    buyer_address: '文三路100号',
    s1: `${option}(放门口(保安)处)`,
  }
  const values = { appkey: settings.appKey, brandorderid: '', version: '3', welfaretype: '' }
  // The signed text holds the price exactly as sent, between the two ones: 49.90 gives "149.901".
  // A price formatted differently here would no longer match the line.
  const sign = signRequest({ ...values, mainstr: `1${integral}1` }, settings.appSecret)
  const buyer = { action: 'order', buyer: user.username, token: user.tokens[0] }
  const query = writeQuery({ ...values, ...buyer, sign })
  const body = new URLSearchParams({ odatas: JSON.stringify([line]) })
  const request = new Request(`http://localhost/api/app/mall.php?${query}`, {
    method: 'POST',
    body,
  })
  return answerCall('mall', request, surroundings())
}

const due = (id: string) => change(surroundings(), (call) => payments.due(call, id))
const pay = (id: string) => change(surroundings(), (call) => payments.paid(call, id))
/**
 * An order here has a single line, so the first one with its gid is enough.
 */
const lineOf = (id: string) =>
  change(surroundings(), (call) => pickLines(call.store, ({ gid }) => gid === id)[0])
const statusOf = (id: string) => lineOf(id).status

/**
 * Checks the message first, so that a refused order fails here and not later on a missing id.
 */
async function placed(activity: string, group: string, integral: string): Promise<string> {
  const { data, message } = await order(activity, group, integral)
  expect(message).toBe('下单成功')
  return (data as { id: string }).id
}

// Sample group 31910 lacks one person, because its last two digits give index 0 and so size - 1
// members. The buyer fills it, and the status is 2 with no time passed.
test('the last one completes a group at once; a new one fills step by step', async () => {
  const joined = await placed('319', '31910', '49.90')
  expect(due(joined)).toBe(49.9)
  pay(joined)
  expect(statusOf(joined)).toBe('2')
  expect((await order('319', '31910', '49.90')).message).toBe(
    '您已经在这个团里了，邀请好友一起拼吧',
  )

  // An empty group number starts a new group. It takes three: after 19 seconds one whole step has
  // brought one newcomer, after 20 the second completes it.
  const started = await placed('319', '', '49.90')
  pay(started)
  seconds = 19
  expect(statusOf(started)).toBe('10')
  seconds = 20
  expect(statusOf(started)).toBe('2')
})

test('whoever has paid and waits for a group can not delete the account', async () => {
  pay(await placed('319', '', '49.90'))
  const [username, auth] = [user.username, user.tokens[0]]
  const query = writeQuery({ action: 'writeoff', method: 'run', username, auth })
  const request = new Request(`http://localhost/api/app/user.php?${query}`)
  expect(await answerCall('user', request, surroundings())).toMatchObject({
    isSucess: false,
    message: '账户存在未结清的问题',
  })
})

// The time runs out after eight steps of ten seconds. Even with a newcomer at each step the group
// is still not full at second 80, so the order turns to 6. The order at 0.01 carries a fitting
// signature and is refused for its price alone.
test('a group that stays too small is paid back; a changed price is refused', async () => {
  const started = await placed('326', '', '16.60')
  pay(started)
  seconds = 79
  expect(statusOf(started)).toBe('10')
  seconds = 80
  expect(statusOf(started)).toBe('6')
  expect((await order('326', '', '0.01')).message).toBe('商品价格有变化，请返回后重新下单')
})

// 31810 runs in rounds of 0.6 hours and 50162 in rounds of 26.5. One second before the end nothing
// has moved; at the end itself the division in endOfRound reaches the next whole number, so the
// new end is later.
test.each(['31810', '50162'])('the end of group %s stands still until another one begins', (id) => {
  const end = () => change(surroundings(), (call) => endOf(findGroup(call, id)!, call.now))
  const first = end()
  seconds = (first - start) / 1000 - 1
  expect(end()).toBe(first)
  seconds++
  expect(end()).toBeGreaterThan(first)
})

test.each([
  ['颜色:米白', '下单成功'],
  ['颜色:金色', '请选择规格'],
  ['无规格', '请选择规格'],
])('a piece that comes in three colours, ordered as %s: %s', async (option, message) => {
  const answer = await order('318', '', '15.80', option)
  expect(answer.message).toBe(message)
  // A refused order has no id to look up, so the note is compared just for the accepted colour.
  if (answer.isSucess) expect(lineOf((answer.data as { id: string }).id).note).toBe(option)
})
