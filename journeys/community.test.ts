/*
 * Publishes a post with a picture after a login on the way, moves the clock past the review and
 * finds the post with one comment. The time comes from a variable of the test, so no real waiting
 * is needed.
 */
import { expect, test } from 'vitest'
import { logIn, openApp, reload, shown } from './openApp'

test('a post with a picture goes through its review and gets an answer', async () => {
  let now = Date.now()
  // The function reads the variable at each call, so adding 600,000 ms later shifts the time of an
  // app that is already open.
  const app = await openApp('/#/pages/quanzi/quanzi', {}, { now: () => now })
  await shown(app).getByRole('button', { name: '发帖' }).click()
  await shown(app).getByRole('button', { name: '发 布' }).click()
  await logIn(app)
  await shown(app).getByLabel('帖子内容').fill('第一只布袋，提手有点歪')
  // Listening starts before the tap that opens the file dialog, or the event could be missed.
  const album = app.waitForEvent('filechooser')
  await shown(app).getByRole('button', { name: '添加图片' }).click()
  await (await album).setFiles('public/static/image/weixin.png')
  await shown(app).getByAltText('已添加的图片').waitFor()
  await shown(app).getByRole('button', { name: '发 布' }).click()
  await app.getByRole('button', { name: '确定' }).click()

  await expect
    .poll(() => shown(app).getByRole('tab', { name: '最新' }).getAttribute('aria-selected'))
    .toBe('true')
  // its review takes a few minutes
  now += 10 * 60_000
  // Another tab is chosen before the reload, so the newest posts are opened anew at the later
  // time.
  await shown(app).getByRole('tab', { name: '问答' }).click()
  await reload(app)
  await shown(app).getByRole('tab', { name: '最新' }).click()
  await shown(app).getByText('第一只布袋，提手有点歪').click()
  await shown(app).getByText('评论(1)').waitFor()
})
