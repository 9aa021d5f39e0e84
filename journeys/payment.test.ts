/*
 * Starts a payment through the app's global `payOrder`, breaks it off with the back key, then pays
 * the same order again to the end. The second round shows that the broken one leaves nothing
 * behind that blocks it.
 */
import { expect, test } from 'vitest'
import { logIn, openApp, shown } from './openApp'

test('an order is paid in the trial sheet, after a first try was broken off', async () => {
  const app = await openApp('/#/pages/login/login')
  await logIn(app)
  await shown(app, 'index').waitFor()
  const pay = () =>
    app.evaluate(() => {
      const root = document.querySelector<HTMLElement & { __vue_app__: Root }>('#app')!
      const order = { idd: '3308156274', title: '厨房刀具', rmb: '29.90', username: 'luniao' }
      // The promise is not handed back: `evaluate` would wait for a payment that only the later
      // steps can finish.
      void root.__vue_app__.config.globalProperties.payOrder(order)
    })
  const sheet = app.getByRole('dialog', { name: '支付宝付款' })
  const message = app.getByRole('dialog', { name: '提示' })

  await pay()
  await sheet.getByText('厨房刀具').waitFor()
  await app.goBack()
  await message.getByText('支付失败！').waitFor()
  await message.getByRole('button').click()

  await pay()
  // Set up before the click, or a quick answer could be missed.
  const marked = app.waitForResponse(/mall\.php\?action=pay/)
  await sheet.getByRole('button', { name: '确认付款' }).click()
  expect(await (await marked).json()).toMatchObject({ message: '支付成功' })
})

interface Root {
  config: { globalProperties: { payOrder: (order: object) => Promise<void> } }
}
