/*
 * Buys phone credit partly with coins, pays the rest in the sheet and looks the order up in the
 * list.
 */
import { expect, test } from 'vitest'
import { logIn, openApp, shown } from './openApp'

test('credit for a phone is paid with coins and money, and arrives', async () => {
  const app = await openApp('/#/pages/phonePay/phonePay', { ORDER_STEP_SECONDS: '1' })
  await shown(app).getByRole('button', { name: '立即登录' }).click()
  await logIn(app)
  await shown(app).getByPlaceholder('请输入手机号码').fill('13912345678')
  await shown(app).getByRole('button', { name: '30元' }).click()
  // The coins take 16.0 off the price of 30, which leaves the 14.0 that the receipt shows below.
  await shown(app).getByText('1280鹭鸟币抵扣16.0元').waitFor()
  await shown(app).getByRole('button', { name: '立即充值' }).click()
  await app.getByRole('button', { name: '确认充值' }).click()
  await app.getByRole('button', { name: '确认付款' }).click()
  await shown(app).getByText('14.0元+1280鹭鸟币').waitFor()
  await shown(app).getByRole('button', { name: '返 回' }).click()

  // The coins are spent, so the same form can't offer the discount again.
  await shown(app).getByText('当前鹭鸟币数量不足以抵扣').waitFor()
  const records = shown(app).getByRole('tab', { name: '订单查询' })
  const newest = shown(app).getByRole('article').first()
  await records.click()
  await expect.poll(() => newest.innerText()).toContain('13912345678')
  await shown(app).getByRole('tab', { name: '话费充值' }).click()
})
