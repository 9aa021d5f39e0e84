/*
 * Plays the card draw against one service, from the login to the sending of a prize. The four
 * draws come first, because the later steps use what they won: the coins are reported, the coupon
 * is asked for by its id, and the goods go to an address. State carries over from step to step, so
 * their order matters.
 */
import { expect, test } from 'vitest'
import { askService, openService } from '../testing'

const service = openService()

const ask = (endpoint: string, values = {}) => askService(service, endpoint, values)

test('each card brings one prize: goods, coins, a coupon and a card that doubles, in turn', async () => {
  const { data: login } = await ask('member/login', { password: 'luniao123' })
  const auth = login.token ?? login.zivud_auth
  const coins = async () => (await ask('user/userinfo', { auth })).data.credit
  const before = await coins()
  const won = []
  for (let turn = 0; turn < 4; turn++) {
    won.push((await ask('promotionjgg/prize_draw')).data)
    await ask('promotionjgg/list')
  }
  expect(won.map(({ typeid }) => typeid)).toEqual([8, 9, 10, 11])
  expect(await ask('promotionjgg/prize_draw')).toMatchObject({ message: '抽奖卡不足！' })

  const [goods, coin, coupon] = won
  // The number after the last full-width colon finds the prize. The price of 5000 must not count,
  // since the coins were already booked with the draw.
  const reason = `九宫格抽奖，中奖id：${coin.itemid}`
  await ask('credit/add', { token: auth, type: 'promotion', reason, price: 5000 })
  expect(await coins()).toBe(before + Number(coin.introduce))
  expect(await ask('promotioncoupon/get', { did: coupon.coupon_id })).toMatchObject({
    isSucess: true,
  })

  const address = { buyer_name: '陈小鹭', mobile: '13800000001', address: '徐汇区漕溪北路88号' }
  const send = (to: object) => ask('promotion/updateorder', { auth, itemid: goods.itemid, ...to })
  expect((await send(address)).isSucess).toBe(true)
  expect((await send({ ...address, address: '另一个地址99号' })).isSucess).toBe(false)
  const { data: orders } = await ask('mall/orderlist', { auth, status: '2' })
  expect(orders.filter(({ title }: { title: string }) => title === goods.title)).toHaveLength(1)
})
