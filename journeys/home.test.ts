/*
 * Tests the picture guide of a first start, by finger and by mouse, and the welcome coupon of a
 * new user. Both guide tests swipe and then call restsOn, since the next gesture or check needs a
 * guide that has stopped moving. Gestures use raw positions on the screen, so they depend on where
 * things lie at that moment.
 */
import type { Locator, Page } from 'playwright-core'
import { expect, onTestFinished, test } from 'vitest'
import { heard, openApp, reload, shown } from './openApp'

/** Waits until the guide has come to rest on a picture. */
async function restsOn(app: Page, picture: number) {
  // Rounding keeps fractions of a pixel from failing the comparison.
  const place = async (thing: Locator) => Math.round((await thing.boundingBox())!.x)
  const guide = app.locator('.guide')
  // How far the picture's left edge is from the guide's; 0 means that it fills the guide from the
  // start. Pictures count from 0.
  const distance = async () =>
    (await place(guide.locator('img').nth(picture))) - (await place(guide))
  await expect.poll(distance).toBe(0)
}

test('on a first start the guide covers everything until its last picture', async () => {
  const app = await openApp()
  // Without this entry the app takes the reload for a first start.
  await app.evaluate(() => localStorage.removeItem('guida'))
  await reload(app)
  await app.getByAltText('旧衣服，在家就能送走').waitFor()
  expect(await app.getByRole('button', { name: '下单回收' }).count()).toBe(0)
  // the button on the last picture gets the focus, and doesn't move the first one away
  await app.keyboard.press('Tab')
  await restsOn(app, 0)

  // Playwright's own touchscreen can tap but not swipe, so the touches go through the browser's
  // debugging protocol.
  const finger = await app.context().newCDPSession(app)
  // Without x the list of touch points is empty, as the end of a touch requires.
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', x?: number) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints: x ? [{ x, y: 400 }] : [] })
  for (let picture = 1; picture < 4; picture++) {
    // From 340 to 60 the finger moves 280 pixels to the left. Three such swipes lead from picture
    // 0 to picture 3.
    await touch('touchStart', 340)
    await touch('touchMove', 200)
    await touch('touchMove', 60)
    await touch('touchEnd')
    await restsOn(app, picture)
  }
  await app.getByRole('button', { name: '立即体验' }).click()
  await app.getByRole('button', { name: '一键预约收衣' }).waitFor()
  // A second reload must go straight to the home tab, because finishing the guide has been
  // remembered.
  await reload(app)
  await app.getByRole('button', { name: '一键预约收衣' }).waitFor()
})

test('a mouse moves the guide and the entries, and opens nothing by that', async () => {
  const phone = await openApp()
  // A separate context in the same browser has a wide window and storage of its own, so the guide
  // appears there; the phone page supplies just the browser and the address.
  const desk = await phone
    .context()
    .browser()!
    .newContext({ viewport: { width: 1280, height: 800 } })
  // Runs after a failure too, so the context doesn't stay open in the shared browser.
  onTestFinished(() => desk.close())
  const app = await desk.newPage()
  await app.goto(phone.url())
  const drag = async (y: number) => {
    await app.mouse.move(780, y)
    await app.mouse.down()
    // Six moves in between make this a drag and not a single jump.
    await app.mouse.move(500, y, { steps: 6 })
    await app.mouse.up()
  }
  await app.getByAltText('旧衣服，在家就能送走').waitFor()
  for (let picture = 1; picture < 4; picture++) {
    await drag(400)
    await restsOn(app, picture)
  }
  // where it lies now: a click of the test's own would bring it into view first
  const clickInPlace = async (name: string) => {
    const button = app.getByRole('button', { name }).first()
    // The box is measured once and the mouse then goes to fixed coordinates, so the button must
    // have stopped moving.
    await (await button.elementHandle())!.waitForElementState('stable')
    const { x, y } = (await button.boundingBox())!
    await app.mouse.click(x + 20, y + 20)
  }
  await clickInPlace('立即体验')

  const entry = app.getByRole('button', { name: '衣服回收' })
  // the home tab comes only now
  await entry.click({ trial: true })
  const { y } = (await entry.boundingBox())!
  await drag(y + 20)
  await drag(y + 20)
  // The two drags must have brought this entry into view. Had one of them opened something, the
  // click would miss it.
  await clickInPlace('幸运翻牌')
  await shown(app, 'login').waitFor()
})

test('a new user is greeted with a coupon, takes it and books', async () => {
  const app = await openApp('/', { PHONE_NUMBER: '13700000009' })
  await app.getByRole('button', { name: '消息' }).click()
  await app.getByRole('checkbox').check()
  await app.getByRole('button', { name: '本机号码一键登录' }).click()
  await app.getByRole('button', { name: '查看活动' }).click()
  await heard(app, '领取成功')
  await app.getByLabel('1张卡券').waitFor()
  await app.getByRole('button', { name: '一键预约收衣' }).click()
  await shown(app, 'yuyue').waitFor()
})
