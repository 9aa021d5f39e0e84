/*
 * Follows a user from the personal centre into the medals, through the two new ones, to a shared
 * poster that is downloaded, and on to a certificate viewed full screen.
 */
import { expect, test } from 'vitest'
import { heard, logIn, openApp, shown } from './openApp'

test('a user looks at new medals, saves the poster as a photo and goes back; a tap closes a certificate', async () => {
  const app = await openApp('/#/pages/my/my')
  await app.getByRole('button', { name: '登录查看会员等级' }).click()
  await logIn(app)
  await app.getByRole('button', { name: '我的勋章' }).click()

  await app.getByRole('button', { name: '下一个（1/2）' }).click()
  await app.getByRole('button', { name: '去看看（2/2）' }).click()
  await app.getByRole('button', { name: '收起' }).click()
  await app.getByRole('button', { name: '分享成就' }).click()
  // The wait is set up before the tap, because a download that starts at once would otherwise be
  // missed.
  const saved = app.waitForEvent('download')
  await app.getByRole('button', { name: '保存本地' }).click()
  const photo = await saved
  expect(photo.suggestedFilename()).toMatch(/\.png$/)
  // One chunk of the stream is enough: a PNG file has the letters 'PNG' in bytes 1 to 3, behind a
  // first byte that isn't text.
  const [start] = await (await photo.createReadStream()).take(1).toArray()
  expect(start.toString('latin1', 1, 4)).toBe('PNG')
  await heard(app, '保存成功')

  await app.goBack()
  await shown(app).getByText('分享成就').waitFor()

  await shown(app).getByRole('tab', { name: '证书' }).click()
  await app.getByRole('button', { name: '查看证书' }).first().click()
  const certificate = app.locator('.van-image-preview__image')
  await certificate.waitFor()
  await certificate.tap()
  // Tapping the picture itself has to remove the viewer from the page, not just hide it.
  await certificate.waitFor({ state: 'detached' })
})
