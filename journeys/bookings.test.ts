/*
 * Books two charity pick-ups as a guest who is sent to log in at the first submit. After the login
 * the saved address has to appear before the form is filled in and submitted again. Both journeys
 * end in the order, which must repeat what was chosen: the cause in one, the number of books in
 * the other.
 */
import { test } from 'vitest'
import { logIn, openApp, shown } from './openApp'

test('clothes go to another good cause than the first, and the order says to which', async () => {
  const app = await openApp()
  await app.getByRole('button', { name: '做公益' }).first().click()
  await shown(app).getByRole('button', { name: '确认提交' }).click()
  await logIn(app)
  await shown(app).getByText('漕溪北路398弄').waitFor()
  await shown(app).getByRole('button', { name: '更多项目' }).click()
  await app.getByRole('radio', { name: '鹭鸟书社' }).click()
  await shown(app).getByRole('button', { name: '确认提交' }).click()
  // The activity dialog opens over the result and has to be closed before the order can be
  // reached.
  await app.getByRole('dialog', { name: '活动' }).getByRole('button', { name: '关闭' }).click()
  await shown(app).getByRole('button', { name: '查看订单' }).click()
  await shown(app).getByText('公益项目: 鹭鸟书社').waitFor()
})

test('a guest logs in to book books for a team, and finds the order', async () => {
  const app = await openApp('/#/pages/starbookyuyue/starbookyuyue?id=601&channelId=star_qinghe')
  await shown(app).getByRole('button', { name: '确认提交' }).click()
  await logIn(app)
  await shown(app).getByText('漕溪北路398弄').waitFor()
  // Chosen after the login, so the order shows what the second submit sent.
  await shown(app).getByRole('button', { name: '30本以上' }).click()
  await shown(app).getByRole('button', { name: '确认提交' }).click()
  await shown(app).getByText('公益证书').waitFor()
  await shown(app).getByRole('button', { name: '查看订单' }).click()
  await shown(app).getByText('30本以上').waitFor()
})
