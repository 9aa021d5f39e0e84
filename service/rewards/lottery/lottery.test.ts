/*
 * Plays the lottery through its endpoints, against a service whose clock is the variable `now`.
 * Before a test the clock returns to the start of a goods period, a service is opened and the
 * sample user logs in. The tests then push `now` forward to reach the draw or to let friends help,
 * and read the outcome from the answers, the orders and the money.
 */
import { beforeEach, expect, test } from 'vitest'
import { askService, morning, openService, type Service } from '../../testing'

const minute = 60_000
/** the prizes come back every fifty minutes: goods first, then a red packet */
const goodsPeriod = Math.ceil(morning / (50 * minute)) * 50 * minute

let now: number
let service: Service
let user: { username: string; auth: string }

beforeEach(async () => {
  // The tests move the clock, so it has to be put back here. The number of this period is a
  // multiple of ten, which picks the first prize in the list, goods with six pieces to be had for
  // nothing.
  now = goodsPeriod
  service = openService(() => now)
  const { data } = await ask('member/login', { username: 'luniao', password: 'luniao123' })
  user = { username: data.username, auth: data.token ?? data.zivud_auth }
  // what the samples have won is out of the way
  await lottery('pop')
})

/**
 * `user` is read when a call is made: at the very first login it is still undefined and spreads to
 * nothing. `values` come last, so they replace fields of the same name.
 */
const ask = (endpoint: string, values = {}) => askService(service, endpoint, { ...user, ...values })

const lottery = (action: string, values = {}) => ask(`promotionhighworth/${action}`, values)
const current = async () => (await lottery('actlist', { version: 2 })).data.first[0]
const cards = async (act_id: string) =>
  (await lottery('odds_card_list', { act_id })).data.not_used_list as { id: string }[]
const useAll = async (act_id: string) =>
  lottery('use_odds_card', { act_id, card_ids: (await cards(act_id)).map(({ id }) => id).join() })
const won = {
  truename: '陈小鹭',
  buyer_name: '陈小鹭',
  mobile: '13800000001',
  address: '漕溪北路398弄',
}

test('the highest level of the odds wins; the goods become one order', async () => {
  const { itemid: actid } = await current()
  await lottery('join', { actid })
  expect((await useAll(actid)).isSucess).toBe(true)
  expect(await current()).toMatchObject({ isjoin: '1', rate_level: 4, rate_diff: 0 })

  // The draw is due exactly four minutes after the start, while the period itself runs on for one
  // more.
  now += 4 * minute
  expect((await lottery('pop')).data).toMatchObject({ is_pop: '1', status: '2', address_id: 0 })
  expect((await lottery('pop')).data).toEqual({ is_pop: '0' })
  const orders = async () => (await ask('mall/orderlist', { token: user.auth })).data.length
  const before = await orders()
  const order = () => lottery('order', { actid, ...won })
  expect((await order()).isSucess).toBe(true)
  // The same win can't be ordered twice, and the count below shows that the refused try left no
  // order behind.
  expect((await order()).isSucess).toBe(false)
  expect(await orders()).toBe(before + 1)
})

test('a red packet is paid with its draw', async () => {
  // One period further on the prize is the packet of 8.88 yuan.
  now += 5 * minute
  const { itemid: actid, mall_yprice } = await current()
  await lottery('join', { actid })
  await useAll(actid)
  const money = async () => Number((await ask('envcash/reviewlist', { type: 'fufei' })).data.amount)
  const before = await money()
  now += 4 * minute
  // Read before the result pops up, so the payment must not depend on the user having seen it.
  expect(await money()).toBeCloseTo(before + Number(mall_yprice))
  expect((await lottery('pop')).data).toMatchObject({ status: '2', prize_type: '2' })
})

test('whoever has less gets a card for the next time, and nobody joins or uses cards after the draw', async () => {
  const { itemid: actid } = await current()
  await lottery('join', { actid })
  const before = await cards(actid)
  now += 4 * minute
  expect((await lottery('pop')).data).toMatchObject({ status: '1', comfort_reward_value: 1 })
  expect(await cards(actid)).toHaveLength(before.length + 1)
  // The card won just now means that there is at least one id to send, so an empty list can't be
  // the reason for the refusal.
  expect((await useAll(actid)).isSucess).toBe(false)
  expect((await lottery('join', { actid: String(Number(actid) - 1) })).isSucess).toBe(false)
})

test('the tasks bring enough for a win, each once in a period', async () => {
  const { itemid: actid } = await current()
  const browse = () => lottery('send_odds_card', { actid, type: '18' })
  expect((await browse()).isSucess).toBe(false)
  await lottery('join', { actid })
  const before = await cards(actid)
  expect((await browse()).isSucess).toBe(true)
  // The period is still open after two minutes, so it is the repetition that is refused here.
  now += 2 * minute
  expect((await browse()).isSucess).toBe(false)
  for (let time = 0; time < 2; time++) {
    await ask('point/point', { point_channel: 'hw_task_shequn,hw_task_shequn_unique' })
  }
  const { data } = await lottery('odds_task_list', { actid })
  expect(data.list.map((task: { button_status: number }) => task.button_status)).toEqual([1, 2, 2])
  expect(await cards(actid)).toHaveLength(before.length + 2)
})

test('friends bring a prize for nothing, which becomes one order', async () => {
  const { itemid: actid } = await current()
  const place = { province: '上海市', city: '上海市', district: '徐汇区' }
  const begin = (id = actid) => lottery('zerojoin', { actid: id, ...won, ...place })
  // Two periods on there are goods again, so the refusal is about the time. One period on there
  // would be a packet, which is refused earlier, for having no such offer.
  expect(await begin(String(Number(actid) + 2))).toMatchObject({ message: /还没有开始/ })
  await begin()
  // Starting again in the same period while the claim is running is accepted but adds nothing, so
  // a double tap does no harm.
  await begin()
  now += 3 * minute
  const offer = async () => (await lottery('zeroshow', { actid })).data
  const { act, invite } = await offer()
  expect(invite).toHaveLength(3)
  // Three friends take off 38, 26 and 18 percent, so about 18 percent of the price is left as
  // balance.
  expect(act.bargain + act.balance).toBeCloseTo(Number(act.mall_yprice))
  now += 2 * minute
  expect((await lottery('zerostatus', { actid })).data).toMatchObject({
    zero_status: 1,
    zero_limit: 1,
  })
  // The fifth friend takes off whatever is left instead of a rounded 7 percent, which brings the
  // balance to exactly 0.
  expect((await offer()).act).toMatchObject({ balance: 0, zero_invite: 0 })
  const { data } = await ask('mall/orderlist', { token: user.auth, status: 2 })
  const isPrize = ({ title }: { title: string }) => title === act.mall_title
  expect(data.filter(isPrize)).toHaveLength(1)
  expect((await begin()).isSucess).toBe(false)
})
