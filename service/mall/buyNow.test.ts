/*
 * Buys goods for coins and follows the orders through payment, parcel tracking and the member's
 * discount. `order` signs and sends a line as the app does and gives back either the order's id or
 * the refusal, so that a test can pass the result on to `pay` or compare it with a message. The
 * clock is `morning` plus `minutes`, which tests set to move time.
 */
import { beforeEach, expect, test } from 'vitest'
import { readSettings } from '../../rules/settings'
import { signRequest } from '../../rules/signature'
import { askService, morning, openService, type Service } from '../testing'

const settings = readSettings({})
let minutes = 0
let service: Service
const ask = (endpoint: string, values = {}) => askService(service, endpoint, values)

beforeEach(() => {
  minutes = 0
  service = openService(() => morning + minutes * 60_000)
})

/** Orders one piece for coins; gives the order's number, or why it was refused. */
async function order(itemid: string, price: number, variant = {}): Promise<string> {
  const contact = {
    buyer_name: '陈小鹭',
    buyer_mobile: '13800000001',
    buyer_address: '漕溪北路1号',
  }
  const line = { itemid, price, amount: price, integral: 0, number: 1, ...contact, ...variant }
  const signed = { appkey: settings.appKey, brandorderid: '', coupon_id: '', recharge_mobile: '' }
  const values = { ...signed, version: 4, welfaretype: '' }
  // The string is the item, amount, integral 0 and number 1 without separators: item 831 at 144
  // gives 83114401. It has to match what the checkout joins from the line itself.
  const sign = signRequest({ ...values, mainstr: `${itemid}${price}01` }, settings.appSecret)
  const { isSucess, data, message } = await ask('mall/order', {
    ...values,
    sign,
    odatas: JSON.stringify([line]),
  })
  return isSucess ? data.id : message
}

test('only a variant that the goods have can be bought, at its price and under its name', async () => {
  // The text names another colour than the skuid; the note expected below shows that the skuid
  // decides.
  const socks = (skuid: string, price: number) => order('834', price, { skuid, s1: '颜色:金色()' })
  // A skuid has to match as text: a leading zero, missing places or another item's number are
  // refused before the price is looked at.
  for (const skuid of ['834-02-0-0', '834-3-0-0', '834-', '835-0-0-0'])
    expect(await socks(skuid, 405)).toBe('请选择规格')
  expect(await socks('834-2-0-0', 405)).toBe('商品价格有变化，请返回后重新下单')
  const itemid = await socks('834-2-0-0', 450)
  expect((await ask('mall/ordershow', { itemid })).data).toMatchObject([
    { note: '颜色:圣诞红绿', skuid: '834-2-0-0' },
  ])
})

const pay = async (id: string) => (await ask('mall/pay', { id, buyer: 'luniao' })).message

test('a parcel tells where it has been, and nothing of the hours ahead', async () => {
  const id = await order('831', 144)
  await pay(id)
  const events = async () =>
    (await ask('wuliu/query', { ids: id, type: 'mall' })).data[0].result.list
  for (const [now, count] of [
    [4, 0],
    [5, 1],
    [7, 2],
    [8, 3],
    [9, 4],
    [10, 5],
  ]) {
    minutes = now
    expect(await events()).toHaveLength(count)
  }
  expect((await events())[0].time).toBe('2026-12-24 09:10')
})

test("a member's discount counts twice a month, whenever its orders were placed", async () => {
  // All six are placed at the discounted 144 instead of 160 before any is paid, so the limit of
  // two can only show at payment.
  const orders = []
  for (let count = 0; count < 6; count++) orders.push(await order('831', 144))
  const over = '会员折扣已经失效，请关闭这笔订单，再重新下单'
  const payThree = async (ids: string[]) => {
    const answers = []
    // One after another, because the answer to each payment depends on those before it.
    for (const id of ids) answers.push(await pay(id))
    return answers
  }
  expect(await payThree(orders.slice(0, 3))).toEqual(['支付成功', '支付成功', over])
  expect(await pay(await order('831', 160))).toBe('支付成功')
  // Ten days after 24 December is another month, so two of the remaining orders can be paid at the
  // discount again.
  minutes = 10 * 24 * 60
  expect(await payThree(orders.slice(3))).toEqual(['支付成功', '支付成功', over])
})
