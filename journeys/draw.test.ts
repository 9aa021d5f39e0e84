/*
 * Turns over a card on the lucky draw page, enters an address for the goods won and follows the
 * prize to its order in the mall. The login comes first.
 */
import { test } from 'vitest'
import { logIn, openApp, shown } from './openApp'

test('goods that lay under a card get an address, and are an order of the mall', async () => {
  const app = await openApp('/#/pages/login/login')
  await logIn(app)
  // Moving on before the login has led to the home tab could interrupt it.
  await app.waitForURL(/index\/index/)
  await shown(app).getByRole('button', { name: '幸运翻牌' }).first().click()
  await app.getByRole('button', { name: '去抽奖' }).click()
  await shown(app).getByText('选一张牌翻开吧~').waitFor()
  await shown(app).getByRole('button', { name: '第5张牌' }).click()

  await shown(app).getByText('恭喜您获得毛绒小熊').waitFor()
  await shown(app).getByPlaceholder('真实姓名').fill('陈小鹭')
  await shown(app).getByPlaceholder('电话号码').fill('13800000001')
  await shown(app)
    .getByPlaceholder(/详细的省市区/)
    .fill('上海市徐汇区漕溪北路88号')
  await shown(app).getByRole('button', { name: '提交' }).click()
  // The remaining draws show again once the address has been accepted.
  await shown(app).getByText('（剩余3次）').waitFor()

  await shown(app).getByRole('button', { name: '我的奖品' }).click()
  // Anchored to the start, so a text that merely mentions the word doesn't match.
  await shown(app, 'drawlist').getByText(/^实物/).first().click()
  await shown(app)
    .getByText(/^已使用/)
    .first()
    .click()
  await shown(app).getByText('毛绒小熊').first().waitFor()
})
