/*
 * Covers logging in with a code and with the phone's own number, and opening agreements without a
 * login. The longest journey continues into a booking, where cash is chosen and then given away.
 * Its order matters: the offer comes on the page after the booking, and the result is checked
 * there and again in the order.
 */
import { expect, test } from 'vitest'
import { heard, openApp, shown } from './openApp'

test('a guest who wants to book logs in, comes back, books and gives the cash away', async () => {
  const app = await openApp()
  await app.getByRole('button', { name: '下单回收' }).click()
  await app.getByPlaceholder('请输入手机号').fill('13800000001')
  await app.getByRole('button', { name: '获取验证码' }).click()
  await app.getByText('s后再次获取').waitFor()
  await app.getByPlaceholder('验证码').fill('123456')
  await app.getByText('已阅读并同意').click()
  // Pressed twice in quick succession; the app must still end up on the home tab and not go back
  // one page too many.
  await app.getByRole('button', { name: '登录', exact: true }).dblclick()

  await shown(app, 'index').waitFor()
  await app.getByLabel('张卡券').waitFor()
  await shown(app).getByRole('button', { name: '下单回收' }).click()
  await shown(app).getByText('漕溪北路398弄12号1602室').waitFor()
  await shown(app).getByText('10-20KG').click()
  await shown(app).getByRole('radio', { name: '现金' }).click()
  // The double press must lead to the success page like a single one.
  await shown(app).getByRole('button', { name: '确认提交' }).dblclick()
  await shown(app, 'qr').waitFor()

  const offer = app.getByRole('dialog', { name: '把现金捐给公益' })
  // The range belongs to the weight of 10-20KG chosen in the form.
  await offer.getByText('预计得6~12元').waitFor()
  await offer.getByRole('button', { name: '捐给' }).click()
  await heard(app, '权益修改成功')
  await app.getByRole('dialog', { name: '活动' }).getByRole('button', { name: '关闭' }).click()
  await shown(app).getByText('感谢选择青鹭鸟一起做好事！').waitFor()
  await shown(app).getByText('漕溪北路398弄12号1602室').waitFor()

  await shown(app).getByRole('button', { name: '查看订单' }).click()
  await shown(app).getByText('以您之名捐给公益项目').waitFor()
  // Going back from the order leads to the home tab, not to the page that followed the booking.
  await app.goBack()
  await shown(app, 'index').waitFor()
})

test("the carrier's screen logs in with the phone's own number", async () => {
  const app = await openApp(undefined, { PHONE_NUMBER: '13700000007' })
  await app.getByRole('button', { name: '下单回收' }).click()
  // The number is shown with its middle hidden: 13700000007 becomes 137****0007.
  await app.getByText('137****0007').waitFor()
  await app.getByRole('checkbox').check()
  await app.getByRole('button', { name: '本机号码一键登录' }).click()
  await shown(app, 'index').waitFor()
  expect(await app.evaluate(() => localStorage.getItem('key'))).toContain('13700000007')
})

test('an agreement opens as a readable page that can act on nothing', async () => {
  const app = await openApp('/#/pages/login/login')
  await app.getByText('《青鹭鸟隐私政策》').click()
  await app.getByRole('heading', { name: '青鹭鸟隐私政策' }).waitFor()
  const frame = app.locator('iframe')
  // A sandbox without permission for scripts lets the agreement be read but runs none of its code.
  expect(await frame.getAttribute('sandbox')).not.toContain('scripts')
  await frame.contentFrame().getByText('我们收集的信息').waitFor()

  // The address to show comes from the link, so one that would run as code must end in the message
  // that it can't be opened.
  await app.goto(`${new URL(app.url()).origin}/#/pages/url/url?urlid=javascript:alert(1)`)
  await app.getByText('这个网页打不开').waitFor()
})
