/*
 * Takes a bag from its photos to the sale. The order moves on by itself between the user's steps,
 * so the test returns to the list and waits for the next state before it opens the order again.
 */
import { expect, test } from 'vitest'
import { logIn, openApp, shown } from './openApp'

test('a bag is photographed, quoted, fetched, appraised and sold', async () => {
  // Short steps let the states arrive while the test is polling for them.
  const app = await openApp('/#/pages/luxuryGoodsIndex/luxuryGoodsIndex', {
    ORDER_STEP_SECONDS: '0.5',
  })
  const tap = (name: string) => shown(app).getByRole('button', { name, exact: true }).click()
  await tap('箱包')
  await logIn(app)
  // The first tap led a guest to the login, so the kind of goods is chosen again.
  await tap('箱包')
  await tap('洛莎 Lossa')
  for (const view of ['正面', '背面', '品牌标识']) {
    const choosing = app.waitForEvent('filechooser')
    await tap(`拍摄${view}`)
    await (await choosing).setFiles('public/static/logo.png')
    const button = shown(app).getByRole('button', { name: `拍摄${view}` })
    // The mark for a required photo goes away once the picture is in place, and the next one can
    // follow.
    await button.getByText('必传').waitFor({ state: 'detached' })
  }
  await tap('提交估价')
  await shown(app, 'luxuryGoodsOrdershow').getByText('洛莎 Lossa').first().waitFor()
  await app.goBack()
  await app.goBack()
  await app.goBack()

  await tap('订单')
  const newest = shown(app).getByRole('article').first()
  const open = async (state: string) => {
    await expect
      .poll(
        async () => (
          await shown(app).getByRole('tab', { name: '全部' }).click(),
          newest.innerText()
        ),
      )
      .toContain(state)
    await newest.click()
  }
  await open('待确认报价')
  await shown(app).getByRole('button', { name: '取件时间' }).click()
  await app.getByRole('button', { name: '确定' }).click()
  await shown(app).getByRole('button', { name: '请选择取件地址' }).click()
  await shown(app).getByText('漕溪北路398弄').click()
  await tap('预约上门取件')

  await open('待确认价格')
  await app.getByLabel('姓名').fill('陈小鹭')
  await app.getByLabel('账号').fill('13800000001')
  await tap('同意回收结算')
  await app.getByRole('button', { name: '确定' }).click()
  // The payment may have finished by the time the text is read, so both states are accepted.
  await expect.poll(() => newest.innerText()).toMatch(/放款中|已完成/)
})
