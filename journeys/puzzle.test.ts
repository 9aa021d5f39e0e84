/*
 * Looks up rubbish first as a guest and then logged in, joins the pieces into a collectible, and
 * follows its number from the message into the bag.
 */
import { expect, test } from 'vitest'
import { logIn, openApp, reload, shown } from './openApp'

test('looking up rubbish brings the last piece; the set becomes a collectible that lies in the bag', async () => {
  const app = await openApp('/#/pages/rub/rub')
  await shown(app).getByRole('button', { name: '奶茶杯' }).click()
  await shown(app).getByRole('heading', { name: '干垃圾/其他垃圾' }).waitFor()

  await app.goto(`${new URL(app.url()).origin}/#/pages/login/login`)
  await logIn(app)
  await app.waitForURL(/index\/index/)
  await app.goto(`${new URL(app.url()).origin}/#/pages/rubsearch/rubsearch?key=电池`)
  // Going to an address that differs only after the # loads no new document, so the reload makes
  // the app start there.
  await reload(app)
  await shown(app).getByRole('heading', { name: '有害垃圾' }).waitFor()
  await app.goto(`${new URL(app.url()).origin}/#/pages/nft/nft`)
  await reload(app)
  await app.getByRole('button', { name: '关闭' }).click()
  await shown(app).getByRole('button', { name: '合', exact: true }).click()
  const number = await app.getByText(/^QLN-002-/).innerText()
  await app.getByRole('button', { name: '关闭' }).click()
  await shown(app).getByRole('button', { name: /背包/ }).click()
  await shown(app, 'nftbag').getByText('白鹭与芦苇荡').click()
  // `isVisible` answers at once without waiting, hence the poll.
  await expect.poll(() => app.getByText(number).last().isVisible()).toBe(true)
})
