/*
 * Sends requests to one shared service to check who gets an answer. Two tests walk through the
 * endpoints that aren't marked public, once with bad logins and once with a valid login of another
 * user who names somebody's order number. The others compare an expired login with a guest and
 * count password guesses. The stranger is registered before the tests, because their tables and
 * bodies use its token.
 */
import { expect, test } from 'vitest'
import { loginExpired } from '../rules/answers'
import { writeQuery } from '../rules/signature'
import { areas } from './areas'
import { askService, openService } from './testing'

const service = openService()
const ask = (endpoint: string, values = {}) => askService(service, endpoint, values)
const stranger = (await ask('webln/bind', { username: '', code: 'stranger' })).data

/** Some hundred endpoints take their time on a busy machine. */
const patience = 30_000

/** All endpoints that don't say that they are for anyone. */
const closed = areas
  .flatMap(({ endpoints }) => Object.entries(endpoints))
  .filter(([, endpoint]) => typeof endpoint === 'function' || !endpoint.isPublic)
  .map(([name]) => name)

test.each([
  ['a name alone', ''],
  ['a guessed token', 'guessed'],
  ["somebody else's token", stranger.zivud_auth],
])(
  '%s opens nothing that is a user’s own',
  async (_, auth) => {
    // Names are collected and compared at the end, so that a failure lists all endpoints that
    // answered, not just the first.
    const answered: string[] = []
    for (const endpoint of closed) {
      const { message } = await ask(endpoint, { username: 'luniao', buyer: 'luniao', auth })
      if (message !== loginExpired) answered.push(endpoint)
    }
    expect(answered).toEqual([])
  },
  patience,
)

test('with an expired login nobody is told to have nothing; a guest is', async () => {
  for (const endpoint of [
    'promotionzhenzhu/index',
    'promotionzhenzhu/helplist',
    'promotionanimal/adoptanimalshow',
    'promotionnft/show',
    'promotionnft/nftinfo',
    'promotionnft/tasklist',
    'user/attainment',
  ]) {
    // A user name with a bad token must be refused, while no name and no token at all count as a
    // guest, who gets an ordinary answer.
    const expired = await ask(endpoint, { username: 'luniao', auth: 'expired' })
    expect(expired, endpoint).toMatchObject({ isSucess: false, message: loginExpired })
    const guest = await ask(endpoint, { username: '', auth: '' })
    expect(guest, endpoint).toMatchObject({ isSucess: true })
  }
})

test.each([
  ['pickup', '4820716935102846'],
  ['mall order', '3308156274'],
])(
  'the number of a %s opens nothing to somebody else',
  async (_, number) => {
    const own = async () => [
      await ask('brand/brandorder_new', { status: '0,101,102,103,104,110' }),
      await ask('mall/orderlist'),
    ]
    const before = await own()
    // The number must occur in the owner's own lists, or the search below would prove nothing.
    expect(JSON.stringify(before)).toContain(number)
    const fields = 'id ids itemid eventid brand_order_id brandorderid out_trade_no cashid'.split(
      ' ',
    )
    const { username, zivud_auth: auth } = stranger
    // Endpoints read a number under different names, so the same one goes into all of these fields
    // at once.
    const named = Object.fromEntries(fields.map((name) => [name, number]))
    const told: string[] = []
    for (const endpoint of closed) {
      // 'mall/orderlist' becomes /api/app/mall.php with action=orderlist.
      const [php, action] = endpoint.split('/')
      const query = writeQuery({ action, ...named, username, auth })
      const answer = await service.request(`/api/app/${php}.php?${query}`)
      if (/陈小鹭|13800000001|漕溪北路/.test(await answer.text())) told.push(endpoint)
    }
    expect(told).toEqual([])
    // The stranger's calls mustn't have changed the owner's orders either.
    expect(await own()).toEqual(before)
  },
  patience,
)

test('a password can be guessed a few times, then there is a pause for it, also for the right one', async () => {
  const logIn = (password: string) => ask('member/login', { auth: '', password })
  // Four misses stay below the limit of five, and the failed login by token between them doesn't
  // count.
  for (const guess of ['a', 'b', 'c', 'd']) await logIn(guess)
  await ask('member/login', { token: 'expired' })
  expect(await logIn('luniao123')).toMatchObject({ isSucess: true })
  // The successful login has cleared the count, so it takes five new misses until the right
  // password is refused too.
  for (const guess of ['a', 'b', 'c', 'd', 'e']) await logIn(guess)
  expect(await logIn('luniao123')).toMatchObject({ isSucess: false, message: /次数过多/ })
})
