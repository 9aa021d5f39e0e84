/*
 * Follows the unread messages from a badge of 4 to none: reading one leaves 3, and marking the
 * rest clears them. The badge is checked on the personal centre, before and after.
 */
import { expect, test } from 'vitest'
import { heard, logIn, openApp, shown } from './openApp'

test('a guest logs in from the personal centre, reads a message and clears the others', async () => {
  const app = await openApp('/#/pages/my/my')
  await app.getByRole('button', { name: '登录查看会员等级' }).click()
  await logIn(app)

  const messages = app.getByRole('button', { name: '进度消息' })
  await shown(app).getByText('黄金会员').waitFor()
  await expect.poll(() => messages.innerText()).toContain('4')
  await messages.click()
  await shown(app).getByText('节假日上门回收时间安排').click()
  await shown(app).getByText('第二天恢复正常').last().waitFor()
  await app.goBack()
  await shown(app).getByText('(3)').waitFor()
  await shown(app).getByRole('button', { name: '全部标为已读' }).click()
  await heard(app, '操作成功')
  await app.goBack()
  // An exact comparison: any number left beside the label would fail it.
  await expect.poll(() => messages.innerText()).toBe('进度消息')
})
