import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { readSettings } from '../../rules/settings'
import { createService } from '../app'

const dataFile = join(tmpdir(), `payments-${process.pid}-${Date.now()}`)
const service = createService(readSettings({ DATA_FILE: dataFile }))

const ask = async (call: string) => (await service.request(`/api/app/${call}`)).json()
const transfer = (body: string) => service.request('/alipay/pay', { method: 'POST', body })

test('an order counts as paid once its money has come, and it comes once', async () => {
  const sign = () => ask('alisign.php?action=get_sign&out_trade_no=5&subject=袋&total_amount=9.9')
  const query = () => ask('alisign.php?action=tradequery&out_trade_no=5')
  const { data } = await sign()
  expect(await ask('mall.php?action=pay&id=5')).toMatchObject({ isSucess: false })

  expect((await transfer(data.sign.replace('9.90', '0.01'))).ok).toBe(false)
  expect((await query()).data.trade_status).toBe('WAIT_BUYER_PAY')
  expect((await transfer(data.sign)).ok).toBe(true)
  expect((await query()).data.trade_status).toBe('TRADE_SUCCESS')
  expect(await ask('mall.php?action=pay&id=5')).toMatchObject({ isSucess: true })
  expect(await sign()).toMatchObject({ isSucess: false, message: '这笔订单已经付过款了' })
})

test('an order of the mall is paid when its whole price has come, whatever the app does then', async () => {
  const sign = (amount: number) =>
    ask(`alisign.php?action=get_sign&out_trade_no=3308156274&subject=架&total_amount=${amount}`)
  const unpaid = async () => {
    const { data } = await ask('mall.php?action=orderlist&username=luniao&status=0')
    return data.map(({ gid }: { gid: string }) => gid)
  }
  expect((await transfer((await sign(0.01)).data.sign)).ok).toBe(false)
  expect(await unpaid()).toContain('3308156274')
  expect((await transfer((await sign(35.9)).data.sign)).ok).toBe(true)
  expect(await unpaid()).not.toContain('3308156274')
  expect(await ask('mall.php?action=pay&id=3308156274')).toMatchObject({ isSucess: true })
})
