/*
 * Follows one account through pickups, purchases, gifts and a withdrawal, and checks after each
 * stage that balances and statements have moved by the same amounts. takeStock gathers the figures
 * from several endpoints, and changes compares them with the previous reading. The stages build on
 * each other, since each starts from the stock that the last one left. Time stands still unless
 * minutes is set, and the restart at the end works on the same data file.
 */
import { mkdtempSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { readSettings } from '../rules/settings'
import { signRequest } from '../rules/signature'
import { deduct } from '../rules/topUp'
import { createService } from './app'
import { askService, samplePickup, stepsTo, testWorld } from './testing'

/**
 * The whole story has to stay within December 2026, because the statements are asked for that
 * month.
 */
const start = new Date('2026-12-24T09:00').getTime()
let minutes = 0
/**
 * A step of 60 seconds makes one minute of the test's clock one step of an order. The fresh
 * directory keeps runs apart, while reopening with these settings finds the same file.
 */
const settings = readSettings({
  ORDER_STEP_SECONDS: '60',
  DATA_FILE: join(mkdtempSync(join(tmpdir(), 'story-')), 'data.json'),
})
const world = testWorld(() => start + minutes * 60_000)
const open = () => createService(settings, world)
let service = open()
let auth = ''

const ask = (endpoint: string, values = {}) => askService(service, endpoint, { auth, ...values })

const month = { year: 2026, month: 12, type: 0 }
/**
 * Amounts may come as text, hence Number. Rounding to hundredths removes floating-point
 * remainders, so 0.1 and 0.2 give 0.3.
 */
const sum = (list: { amount: unknown }[]) =>
  Math.round(list.reduce((total, { amount }) => total + Number(amount), 0) * 100) / 100

/** All that the areas tell of what the user has: balances beside the statements of the month. */
async function takeStock() {
  const { data: user } = await ask('user/userinfo')
  const pages = async (endpoint: string, read: (data: never) => { amount: unknown }[]) => {
    const found = []
    // A page with fewer than 20 entries ends the loop; after exactly 20, one more page is fetched
    // and may be empty. An endpoint with smaller pages would be cut off after its first.
    for (let page = 1; ; page++) {
      const part = read((await ask(endpoint, { ...month, page })).data as never)
      found.push(...part)
      if (part.length < 20) return found
    }
  }
  const { data: team } = await ask('promotionstar/show', { pid: 601 })
  const { fufei_amount } = (await ask('envcash/cashlist', { type: 'fufei' })).data
  const { medelcount } = (await ask('user/attainment')).data
  return {
    coins: user.credit,
    coinStatement: sum(await pages('user/creditrecord', (data) => data)),
    hearts: user.heart,
    heartStatement: sum(
      await pages('heart/record', ({ heartdata }: { heartdata: [] }) => heartdata),
    ),
    money: Number(fufei_amount),
    kilograms: user.userweight,
    pickups: user.counts,
    growth: user.growths,
    medelcount,
    team: team?.weight,
  }
}
type Stock = Awaited<ReturnType<typeof takeStock>>

async function book(values: object): Promise<string> {
  const booked = await ask('form/add', {
    ...samplePickup,
    weight: '10-20KG',
    ...values,
  })
  // The order number is read from data if the answer has it, else from the top level.
  return (booked.data ?? booked).brand_order_id
}

async function buyBag(): Promise<void> {
  const contact = {
    buyer_name: '陈小鹭',
    buyer_mobile: '13800000001',
    buyer_address: '上海市徐汇区漕溪北路398弄12号',
  }
  const goods = { itemid: '801', price: 270, amount: 270, integral: 0, number: 1, s1: '无规格()' }
  const line = { ...goods, ...contact }
  const signed = { appkey: settings.appKey, coupon_id: '', version: 4, welfaretype: '' }
  const values = { ...signed, brandorderid: '', recharge_mobile: '' }
  // For one bag this gives "80127001". It goes into the signature but isn't sent by itself; the
  // order line in odatas carries the same values.
  const mainstr = `${line.itemid}${line.amount}${line.integral}${line.number}`
  const sign = signRequest({ ...values, mainstr }, settings.appSecret)
  const answer = await ask('mall/order', { ...values, sign, odatas: JSON.stringify([line]) })
  expect(answer).toMatchObject({ message: '下单成功' })
  const { data } = answer
  const paid = await ask('mall/pay', { id: data.id, buyer: 'luniao' })
  expect(paid.isSucess).toBe(true)
}

test('what pickups bring, goods cost and gifts take is the same wherever it is told, also after a restart', async () => {
  auth = (await ask('member/login', { password: 'luniao123' })).data.token
  const before = await takeStock()
  let last = before
  /** What has changed since the last time. */
  const changes = async () => {
    const now = await takeStock()
    const names = Object.keys(now) as (keyof Stock)[]
    const found = names.map((name) => [name, Math.round((now[name] - last[name]) * 100) / 100])
    // Moving the reference on makes each call report just what happened since the one before.
    last = now
    return Object.fromEntries(found.filter(([, change]) => change))
  }

  const ids = [
    await book({ fixed_type: 'fixed_credit', channel: 'star_qinghe' }),
    await book({ fixed_type: 'fixed_fufei' }),
  ]
  minutes = stepsTo('signed')
  const [forCoins, forCash] = await Promise.all(
    ids.map(async (id) => (await ask('brand/orderinfo', { id })).data),
  )
  const [teams, own] = [forCoins, forCash].map(({ weight }) => Number.parseFloat(weight))
  // Hearts are rounded for each pickup, not for the sum: two of 12.1 kg bring 48 each, 96
  // together, where 24.2 kg at once would give 97.
  const hearts = Math.round(teams * 4) + Math.round(own * 4)
  const coins = forCoins.credit
  // Figures that haven't changed are dropped, so a key that isn't listed here, such as medelcount,
  // must have stayed the same.
  expect(await changes()).toEqual({
    coins,
    coinStatement: coins,
    hearts,
    heartStatement: hearts,
    money: forCash.fixed_welfare,
    kilograms: Math.round((teams + own) * 10) / 10,
    pickups: 2,
    growth: expect.any(Number),
    team: teams,
  })

  await buyBag()
  expect(await changes()).toEqual({ coins: -270, coinStatement: -270 })

  // The service refuses sums other than its own, so the split has to start from the current
  // balance, which the last call of changes has just read.
  const { coins: amount, cash: integral } = deduct(last.coins, 30)
  const topUp = { method: 'order', mallid: '811', recharge_mobile: '13700000099' }
  const { data } = await ask('liferecharge/mobilerecharge', { ...topUp, amount, integral })
  const payment = { out_trade_no: data.id, subject: '话费', total_amount: integral }
  const { sign } = (await ask('alisign/get_sign', payment)).data
  await service.request('/alipay/pay', { method: 'POST', body: sign })
  // The number is the one whose top-ups fail, but the clock hasn't moved since payment, so the
  // refund isn't due and the coins are still gone.
  expect(await changes()).toEqual({ coins: -amount, coinStatement: -amount })

  await ask('promotionzhenzhu/zzhelp', { heart: 5, type: 1 })
  await ask('aliapp/bind', { authcode: 'mine' })
  await ask('envcash/add', { type: 'fufei', app: 'qln', amount: 20 })
  expect(await changes()).toEqual({ hearts: -5, heartStatement: -5, money: -20 })

  // The new service gets the same settings, world and token; an empty result shows that no figure
  // was lost or counted twice.
  service = open()
  expect(await changes()).toEqual({})
})
