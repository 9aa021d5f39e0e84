/*
 * Follows one order through the list of records, from booking to collected coins. The short step
 * time lets the order advance while the test looks on, and the order's number ties the steps
 * together.
 */
import { expect, test } from 'vitest'
import { logIn, openApp, shown } from './openApp'

test('a pickup is booked, arrives, is rated, and its coins are collected', async () => {
  const app = await openApp('/#/pages/jilu/jilu', { ORDER_STEP_SECONDS: '0.4' })
  await app.getByRole('button', { name: '登录后查看' }).click()
  await logIn(app)
  const cards = shown(app).getByRole('article')
  // `innerText` waits for a first card; the sixteen digits in it tell one order from another.
  const newest = async () => /\d{16}/.exec(await cards.first().innerText())![0]
  const before = await newest()

  await shown(app).getByRole('button', { name: '下单回收' }).click()
  await shown(app).getByText('漕溪北路398弄').waitFor()
  await shown(app).getByRole('radio', { name: '鹭鸟币' }).click()
  await shown(app).getByRole('button', { name: '确认提交' }).click()
  const advertisement = app.getByRole('dialog', { name: '活动' })
  await advertisement.getByRole('button', { name: '关闭' }).click()
  await advertisement.waitFor({ state: 'detached' })
  await app.goBack()
  await expect.poll(newest).not.toBe(before)
  // Bound to the number and not to the first place, so the card stays the same order whichever tab
  // is open.
  const card = cards.filter({ hasText: await newest() })

  // the list shows how far it is whenever it is asked for
  const finished = shown(app).getByRole('tab', { name: '已完成' })
  const rate = card.getByRole('button', { name: '立即评价' })
  // an answer on its way is given up for the next question
  const look = async () => (await finished.click(), rate.count())
  // Each look clicks the tab, which asks again. Looks in quick succession could give up every
  // answer before it is drawn, and the count would stay at 0.
  await expect.poll(look, { interval: 1000 }).toBe(1)
  await card.getByText('个鹭鸟币').waitFor()
  await rate.click()
  await app.getByRole('radio', { name: '棒棒哒' }).click()
  await app.getByRole('button', { name: '上门准时' }).click()
  await app.getByRole('button', { name: '确认提交' }).last().click()
  await app.getByRole('button', { name: '领取', exact: true }).click()
  await app.getByRole('button', { name: '已领取' }).waitFor()
  await app.getByRole('button', { name: '关闭' }).last().click()
  await expect.poll(() => rate.count()).toBe(0)
})
