/*
 * Covers a withdrawal and a monthly statement, both of which change while the app is open: the
 * first through steps of the service, the second through the page's clock.
 */
import { expect, test } from 'vitest'
import { logIn, openApp, reload, shown } from './openApp'

test('reward money is paid out to an Alipay account that is bound on the way', async () => {
  const app = await openApp('/#/pages/login/login', { ORDER_STEP_SECONDS: '2' })
  await logIn(app)
  await app.waitForURL(/index\/index/)
  await app.goto(`${new URL(app.url()).origin}/#/pages/myWallet/myWallet`)
  await reload(app)
  await shown(app).getByRole('button', { name: '提现', exact: true }).click()
  await shown(app).getByLabel('提现金额').fill('20')
  await shown(app).getByRole('button', { name: '确认提现' }).click()
  await app.getByRole('button', { name: '去绑定' }).click()
  await app.getByRole('button', { name: '允许' }).click()
  await shown(app).getByRole('button', { name: '确认提现到支付宝' }).click()
  await app.getByRole('button', { name: '确认', exact: true }).click()
  await shown(app).getByText('330', { exact: true }).waitFor()
  await expect
    .poll(async () => {
      await shown(app)
        .getByRole('button', { name: /提现记录/ })
        .click()
      // Matches either state, so the first hit belongs to the newest record. Looking for success
      // alone could find an older one while this is still under way.
      const newest = await shown(app)
        .getByText(/提现成功|审核中/)
        .first()
        .innerText()
      // Back to the wallet, where the next round finds the button again; opening the records anew
      // brings their present state.
      await app.goBack()
      return newest
    })
    .toContain('提现成功')
})

test('a statement that is open when a month ends offers the new one', async () => {
  const app = await openApp('/#/pages/login/login')
  await logIn(app)
  await shown(app, 'index').waitFor()
  await app.evaluate(() => (location.hash = '#/pages/bill/bill'))
  const month = shown(app, 'bill').getByRole('button', { name: /年\d+月/ })
  await month.waitFor()
  const nextYear = new Date().getFullYear() + 1
  // Months count from 0, so this is noon on 1 January. In 2030 it sets 2031, and the button has to
  // read 2031年1月 at the end.
  await app.clock.setSystemTime(new Date(nextYear, 0, 1, 12))
  await month.click()
  await app.locator('.van-picker').getByText(String(nextYear)).click()
  await app.getByRole('button', { name: '确认' }).click()
  await expect.poll(() => month.innerText()).toContain(`${nextYear}年1月`)
})
