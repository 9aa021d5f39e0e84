/*
 * Buys goods in two ways: with coins, followed by a refund, and as the last member of a group.
 * Both start as a guest, and the button that led to the login is pressed again after it. The first
 * journey ends where it began, in the mall, to compare the balance of coins.
 */
import { expect, test } from 'vitest'
import { logIn, openApp, shown } from './openApp'

test('goods are found, bought with coins after a login on the way, and given back', async () => {
  // a minute later the parcel would be on its way, and at midnight watered trees bring coins
  const moment = Date.now()
  // The function returns the same moment at each call, so time stands still for the whole journey.
  const app = await openApp('/#/pages/mall/mall', {}, { now: () => moment })
  await shown(app).getByRole('tab', { name: '500-999' }).click()
  await shown(app).getByRole('button', { name: '毛绒小熊' }).last().click()
  const goods = shown(app, 'good')
  await goods.getByRole('button', { name: '立即兑换' }).click()
  await logIn(app)

  await goods.getByRole('button', { name: '立即兑换' }).click()
  // The dialog has a button of the same name as the page behind it, so the search is limited to
  // the dialog.
  await app.getByRole('dialog').getByRole('button', { name: '立即兑换' }).click()
  const checkout = shown(app, 'order')
  await checkout.getByText('已优惠').waitFor()
  await checkout.getByRole('button', { name: '确认并支付' }).click()
  await shown(app, 'mallsuccess').getByRole('button', { name: '查看订单' }).click()

  const order = shown(app, 'mallordershow')
  await order.getByText('商品待发货').waitFor()
  await order.getByRole('button', { name: '申请退款' }).click()
  await app.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  await order.getByText('商品已退款').waitFor()

  await app.goBack()
  await shown(app, 'mallsuccess').getByRole('button', { name: '返回首页' }).click()
  // The full 1280 coins are back after the refund; the balance is polled because it may load after
  // the page.
  await expect
    .poll(() => shown(app, 'mall').getByRole('button', { name: '我的鹭鸟币' }).innerText())
    .toContain('1280')
})

test('the last member of a group has its goods sent', async () => {
  // The link names a group that lacks one member, so joining completes it.
  const app = await openApp('/#/pages/goct/goct?actid=319&cid=31910')
  await shown(app).getByRole('button', { name: '立即参团' }).click()
  await logIn(app)
  await shown(app).getByRole('button', { name: '立即参团' }).click()
  await app.getByRole('dialog').getByRole('button', { name: '立即购买' }).click()
  await shown(app, 'ptorder').getByText('陈小鹭').waitFor()
  await shown(app, 'ptorder').getByRole('button', { name: '确认并支付' }).click()
  // Unlike the purchase with coins, this one asks for a payment to be confirmed.
  await app.getByRole('button', { name: '确认付款' }).click()
  await shown(app, 'mallsuccess').getByRole('button', { name: '查看订单' }).click()
  // Waiting to be sent, and not for more members, shows that the group is complete.
  await shown(app, 'mallordershow').getByText('商品待发货').waitFor()
})
