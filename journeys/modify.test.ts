/*
 * Changes a booked order twice: first its address and time, then it is cancelled. The second visit
 * to the form also shows that the new time was saved.
 */
import { expect, test } from 'vitest'
import { logIn, openApp, shown } from './openApp'

test('a booked order gets another address and day, and is cancelled in the end', async () => {
  const app = await openApp('/#/pages/jilu/jilu')
  await app.getByRole('button', { name: '登录后查看' }).click()
  await logIn(app)
  // Picked by its number, so other orders in the list don't matter.
  const order = shown(app).getByRole('article').filter({ hasText: '7316084529416073' })
  await order.getByRole('button', { name: '修改/取消订单' }).click()

  // couriers come at other times there
  await shown(app).getByRole('button', { name: '陈小鹭' }).click()
  await shown(app).getByRole('button', { name: '陈建国' }).click()
  // The time has to be chosen again after the change of address.
  await shown(app).getByRole('button', { name: '请选择时间' }).click()
  await app.getByRole('button', { name: '确定' }).click()
  await shown(app).getByRole('button', { name: '修改预约' }).click()
  const detail = shown(app, 'jlshow')
  await detail.getByText('玉林西路').waitFor()

  await detail.getByRole('button', { name: '修改/取消订单' }).click()
  const form = shown(app, 'modifyInfo')
  // The day depends on when the test runs, so just the hours are compared, with either half of the
  // day accepted.
  await form.getByRole('button', { name: /上门时间.*(8:00-12:00|12:00-18:00)/ }).waitFor()
  await form.getByRole('button', { name: '取消订单' }).click()
  await app.getByText('取消将失去该特权').waitFor()
  await app.getByRole('button', { name: '狠心取消' }).click()
  await app.getByLabel('未收拾好物品').check()
  await app.getByRole('button', { name: '取消预约' }).click()
  await detail.getByText('已取消').first().waitFor()
  // count doesn't wait, so it is read after the cancelled state has appeared.
  expect(await detail.getByRole('button', { name: '修改/取消订单' }).count()).toBe(0)
})
