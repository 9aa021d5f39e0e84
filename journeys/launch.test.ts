/*
 * Checks what can lead a user to a page from outside: the advertisement at launch and a push
 * message on iOS.
 */
import { expect, test } from 'vitest'
import { openApp, reload, shown } from './openApp'

test('the launch advertisement leads to its page, and a reload brings none', async () => {
  const app = await openApp('/')
  await app.getByRole('button', { name: '查看广告' }).click()
  await shown(app, 'yuyue').waitFor()
  // The addresses are collected from before the reload, so a request made right at its start is
  // recorded too.
  const asked: string[] = []
  app.on('request', (request) => asked.push(request.url()))
  await reload(app)
  // the app asks for the advertisement before it shows anything
  await shown(app, 'yuyue').getByRole('button', { name: '确认提交' }).waitFor()
  // An empty list proves something because the page is ready by now.
  expect(asked.filter((address) => address.includes('adid=85'))).toEqual([])
})

test('on iOS a push message comes as a notification, and a tap follows it', async () => {
  const app = await openApp(undefined, { PHONE_SYSTEM: 'ios' })
  // The event is sent by hand in place of a real push; its payload 'fun=mall' decides which page
  // the tap opens.
  await app.evaluate(() => {
    const detail = { title: '冬季新品到了', payload: 'fun=mall' }
    dispatchEvent(new CustomEvent('push', { detail }))
  })
  await app.getByRole('button', { name: '冬季新品到了' }).click()
  await shown(app, 'mall').waitFor()
})
