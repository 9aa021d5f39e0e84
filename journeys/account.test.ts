/*
 * Runs two journeys from the settings page: a new account is deleted, and a guest calls customer
 * service and goes on to the login form. The first begins with register, which ends when the
 * logout button shows. It then reads the record stored under 'key', since the security questions
 * need values from it and the deletion removes it.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { heard, openApp, shown } from './openApp'

/** Logs a new number in from the settings page, which leads back to it. */
async function register(app: Page, mobile: string) {
  await shown(app).getByRole('button', { name: '请登录' }).click()
  await shown(app).getByPlaceholder('请输入手机号').fill(mobile)
  await shown(app).getByRole('button', { name: '获取验证码' }).click()
  // The countdown appears once a code has been requested, so the code isn't filled in too early.
  await app.getByText('s后再次获取').waitFor()
  await shown(app).getByPlaceholder('验证码').fill('123456')
  await shown(app).getByText('已阅读并同意').click()
  // Names match by substring unless exact is set, and '登录' is also part of '请登录' and '退出登录'.
  await shown(app).getByRole('button', { name: '登录', exact: true }).click()
  await shown(app).getByRole('button', { name: '退出登录' }).waitFor()
}

test('an account is deleted in four steps, which begin anew after a look elsewhere', async () => {
  const app = await openApp('/#/pages/setting/setting')
  await register(app, '13900000061')
  // Read before the deletion: the name and user name are needed later as answers, when the flow is
  // already under way.
  const { truename, username } = JSON.parse(
    (await app.evaluate(() => localStorage.getItem('key'))) ?? '',
  )
  // A locator is looked up anew at each use, so this one keeps working while the app moves between
  // pages.
  const page = shown(app)
  await page.getByRole('button', { name: '账号安全' }).click()
  await page.getByText('13900000061').waitFor()
  await page.getByRole('button', { name: '注销账号' }).click()

  await page.getByText('这是多余的账户').click()
  await page.getByRole('button', { name: '确认注销' }).click()
  await page.getByText('青鹭鸟账户注销提醒').click()
  await app.frameLocator('iframe').getByText('注销之前').waitFor()
  await app.goBack()
  // Coming back from the notice starts the flow at its first step, so the reason has to be picked
  // a second time.
  await page.getByText('请选择注销原因').waitFor()

  await page.getByText('这是多余的账户').click()
  await page.getByRole('button', { name: '确认注销' }).click()
  await page.getByText('没有进行中的回收订单').waitFor()
  await page.getByRole('button', { name: '确认注销' }).click()
  const next = page.getByRole('button', { name: '下一个问题' })
  await page.getByRole('radio', { name: truename }).click()
  await next.click()
  // This answer is a picture, so the option is found by an image address that contains the user
  // name.
  await page.locator(`[role=radio]:has([src*="${username}"])`).click()
  await next.click()
  // The last four digits of 13900000061.
  await page.getByRole('radio', { name: '0061' }).click()
  await page.getByRole('button', { name: '完成回答' }).click()

  await page.getByText('注销中…').waitFor()
  // The login is already gone from storage here, before the button on the closing page is pressed.
  expect(await app.evaluate(() => localStorage.getItem('key'))).toBeNull()
  await page.getByRole('button', { name: '退出登录' }).click()
  await shown(app, 'my').waitFor()
})

test('whoever calls the customer service from a computer can go on', async () => {
  const app = await openApp('/#/pages/setting/setting')
  await shown(app).getByRole('button', { name: '客服电话' }).click()
  await heard(app, '400-000-0000')
  await shown(app).getByRole('button', { name: '请登录' }).click()
  await shown(app).getByPlaceholder('请输入手机号').waitFor()
})
