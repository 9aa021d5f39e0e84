/*
 * Pays two sample orders through requests to one opened service, and checks both the answers and
 * the coin ledger. Both tests share that service and the login made before them, so each reads the
 * ledger first and compares differences instead of fixed balances. The first order costs money and
 * coins and goes from refusal to payment; the second costs coins alone.
 */
import { expect, test } from 'vitest'
import { openService } from '../testing'

const service = openService()

/**
 * Filled after the login; `ask` passes this same object on, so later calls carry the token.
 */
const headers: Record<string, string> = {}
const ask = async (call: string) => (await service.request(`/api/app/${call}`, { headers })).json()
const transfer = (body: string) => service.request('/alipay/pay', { method: 'POST', body })

const order = '3308156274'

const sign = (amount: number, id = order) =>
  ask(`alisign.php?action=get_sign&out_trade_no=${id}&subject=刀&total_amount=${amount}`)
const login = await ask('member.php?action=login&username=luniao&password=luniao123')
headers.Authorization = `Bearer ${login.data.token}`
const ledger = async () => {
  const { data } = await ask(`user.php?action=userinfo`)
  return [data.credit, data.creditconsume]
}

test('an order is paid once its whole price has come, and it comes once', async () => {
  const query = () => ask(`alisign.php?action=tradequery&out_trade_no=${order}`)
  const unpaid = async () => {
    const { data } = await ask(`mall.php?action=orderlist&status=0`)
    return data.map(({ gid }: { gid: string }) => gid)
  }
  const [coins, spent] = await ledger()
  expect(await sign(0.01)).toMatchObject({ isSucess: false, message: '支付金额有误，请重新下单' })
  expect(await sign(29.9, '20260001')).toMatchObject({ isSucess: false, message: '订单不存在' })

  const { data } = await sign(29.9)
  expect(await ask(`mall.php?action=pay&id=${order}`)).toMatchObject({ isSucess: false })
  // The altered string keeps its `sign`, but its amount no longer equals the one in the trade, so
  // the order must stay unpaid.
  expect((await transfer(data.sign.replace('29.90', '0.01'))).ok).toBe(false)
  expect((await query()).data.trade_status).toBe('WAIT_BUYER_PAY')
  expect(await unpaid()).toContain(order)

  // The second transfer finds the trade paid and must not take the 200 coins again.
  for (const _ of [1, 2]) expect((await transfer(data.sign)).ok).toBe(true)
  expect((await query()).data.trade_status).toBe('TRADE_SUCCESS')
  expect(await unpaid()).not.toContain(order)
  expect(await ask(`mall.php?action=pay&id=${order}`)).toMatchObject({ isSucess: true })
  expect(await sign(29.9)).toMatchObject({ isSucess: false, message: '这笔订单已经付过款了' })
  expect(await ledger()).toEqual([coins - 200, spent + 200])
})

test('what costs coins alone takes them once, also when the app asks again', async () => {
  const [coins, spent] = await ledger()
  // The first call records a paid trade over 0.00, which the second one finds; otherwise 960 coins
  // would go.
  for (const _ of [1, 2])
    expect(await ask('mall.php?action=pay&id=3306427530')).toMatchObject({ isSucess: true })
  expect(await ledger()).toEqual([coins - 480, spent + 480])
})
