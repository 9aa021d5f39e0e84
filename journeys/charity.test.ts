/*
 * Covers giving to a cause, talking to a team and finding other causes from a certificate. The
 * first two start as a guest, and the action that asked for the login is repeated after it.
 * Numbers and texts on the page then prove that the action took effect.
 */
import { expect, test } from 'vitest'
import { logIn, openApp, shown } from './openApp'

test('from the home tab through a gift to its certificate and back', async () => {
  const app = await openApp()
  await shown(app).getByText('困难学子安心学习').click()
  await shown(app).getByRole('button', { name: '捐爱心' }).click()
  await logIn(app)
  // The balance before the gift: 18 less the 2 given below leaves the 16 expected after the
  // return.
  await shown(app).getByText('剩余18颗').waitFor()
  await shown(app).getByRole('button', { name: '捐爱心' }).click()
  await app.getByLabel('捐赠数量').fill('2')
  await app.getByRole('button', { name: '捐出爱心' }).click()

  await app.getByRole('button', { name: '收下勋章' }).click()
  await shown(app).getByAltText('公益证书').waitFor()
  await shown(app).getByRole('button', { name: '返回' }).click()
  await shown(app).getByText('剩余16颗').waitFor()
  await shown(app).getByText('已捐13').waitFor()
  await shown(app).getByRole('tab', { name: '捐助记录' }).click()
  // isVisible answers at once without waiting, so it is polled until the tab has shown its
  // content.
  await expect.poll(() => shown(app).getByText('我已累计捐赠').isVisible()).toBe(true)
})

test('a team is found, told something, and asked to take that back', async () => {
  const app = await openApp('/#/pages/star/star')
  await shown(app).getByRole('tab', { name: '高校' }).click()
  await shown(app).getByText('青禾大学环保社').click()
  await shown(app).getByRole('button', { name: '发表' }).click()
  await logIn(app)
  await shown(app).getByLabel('留言').fill('周末再寄两包')
  await shown(app).getByRole('button', { name: '发表' }).click()
  await app.getByRole('button', { name: '确定' }).click()
  // Tapping the user's own message brings up the button that deletes it.
  await shown(app).getByText('周末再寄两包').click()
  await app.getByRole('button', { name: '删除' }).click()
  await shown(app).getByText('周末再寄两包').waitFor({ state: 'detached' })
})

test('a certificate leads to the causes on the home tab, also when that opens for it', async () => {
  const certificate = '/pages/PearlPlanCertificate/PearlPlanCertificate?id=7d3f9a1c5b20e801'
  // The app starts on the certificate, so the home tab hasn't been opened before and must still
  // scroll to the causes.
  const app = await openApp(`/#${certificate}`)
  await shown(app).getByRole('button', { name: '查看其他公益项目' }).click()
  // Reads the position afresh for each poll, since the tab reaches 500 some time after it appears.
  const scrolled = () =>
    shown(app)
      .locator('.scroller')
      .evaluate((page) => page.scrollTop)
  await expect.poll(scrolled).toBe(500)
})
