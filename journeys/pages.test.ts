/*
 * Drives the built app through its navigation: history, tabs, dialogs, sheets, focus, failed files
 * and quick taps. Each test starts an app of its own through `openApp` and shares nothing with the
 * others. `shown` picks the page that is neither covered nor leaving, so waiting for it by name
 * also waits until a transition has gone far enough. Locators are looked up anew at each use,
 * which is why one constant can serve before and after a dialog or a whole document is replaced.
 */
import type { Locator } from 'playwright-core'
import { expect, test } from 'vitest'
import { logIn, openApp, reload, shown } from './openApp'

test('the way back leads through all pages, also after a reload, and keeps the place', async () => {
  // The low screen leaves part of the login page out of sight, so that there is a scroll position
  // to lose.
  const app = await openApp(undefined, {}, { height: 420 })
  await app.getByRole('button', { name: '下单回收' }).click()
  await app.getByText('第三方授权登录').scrollIntoViewIfNeeded()
  const place = () =>
    app.locator('[data-route*=login] .scroller').evaluate((page) => page.scrollTop)
  // while the page slides in, a click may scroll it once more
  await app.getByText('《青鹭鸟隐私政策》').click({ trial: true })
  // Read only after the trial click, which may itself have scrolled. A value above 100 makes sure
  // that a page put back to its top can't pass for one that kept its place.
  const before = await place()
  expect(before).toBeGreaterThan(100)

  await app.getByText('《青鹭鸟隐私政策》').click()
  await shown(app, 'url').waitFor()
  await shown(app).getByRole('button', { name: '返回' }).click()
  await shown(app, 'login').waitFor()
  expect(await place()).toBe(before)

  await app.getByText('《青鹭鸟隐私政策》').click()
  await shown(app, 'url').waitFor()
  // The first return went through the page's own button in the same document. From here the
  // browser's history has to lead from url over login to index in a document that has just been
  // loaded.
  await reload(app)
  await shown(app, 'url').waitFor()
  await app.goBack()
  await shown(app, 'login').waitFor()
  await app.goBack()
  await shown(app, 'index').waitFor()
})

test('a tab closes the pages above it, and the only page leads back to the first tab', async () => {
  // Opened directly, the page has none of the app below it, so its back button has to lead to
  // index instead.
  const app = await openApp('/#/pages/mall/mall')
  await app.getByRole('button', { name: '返回' }).last().click()
  await shown(app, 'index').waitFor()
  await shown(app).getByRole('button', { name: '我的' }).click()
  await shown(app, 'my').waitFor()
  // An address that names no page ends at index too.
  await app.evaluate(() => (location.hash = '/pages/nowhere/nowhere'))
  await shown(app, 'index').waitFor()
})

test('the back key closes what lies over the page first', async () => {
  const app = await openApp('/#/pages/login/login')
  // Both fields are still empty, so this brings up the dialog that asks for them.
  await app.getByRole('button', { name: '登录', exact: true }).click()
  const dialog = app.getByRole('dialog')
  await dialog.getByText('请输入手机号码和验证码！').waitFor()
  await app.goBack()
  await dialog.waitFor({ state: 'detached' })
  await shown(app, 'login').waitFor()

  // This time the dialog is closed by its own button. Opening a page and going back once must then
  // still end at login.
  await app.getByRole('button', { name: '登录', exact: true }).click()
  await dialog.getByRole('button').click()
  await dialog.waitFor({ state: 'detached' })
  await app.getByText('《青鹭鸟隐私政策》').click()
  await shown(app, 'url').waitFor()
  await app.goBack()
  await shown(app, 'login').waitFor()
})

test('the keyboard stays in an open sheet, and Escape closes it from anywhere', async () => {
  const app = await openApp('/#/pages/yuyue/yuyue')
  const sheet = app.getByRole('dialog')
  // The page opens this sheet by itself, so there is no opener yet; the second half of the test
  // opens one by a button.
  await sheet.waitFor()
  await app.keyboard.press('Escape')
  await sheet.waitFor({ state: 'detached' })

  const opener = shown(app).locator('button.row').last()
  await opener.click()
  await sheet.getByRole('button', { name: '确定' }).focus()
  // the end of the sheet is followed by the browser's own buttons, and these by the page's first
  for (let press = 0; press < 3; press++) await app.keyboard.press('Tab')
  expect(await sheet.evaluate((one) => one.contains(document.activeElement))).toBe(true)

  // With the focus on nothing in the sheet, the key reaches only the document, and the sheet has
  // to close all the same.
  await app.evaluate(() => (document.activeElement as HTMLElement).blur())
  await app.keyboard.press('Escape')
  await sheet.waitFor({ state: 'detached' })
  // Closing hands the focus back to the button that opened the sheet, although it was on neither
  // of them by then.
  expect(await opener.evaluate((one) => one === document.activeElement)).toBe(true)
})

test('a focus on a card that waits beside the page leaves the page in its place', async () => {
  const app = await openApp('/#/pages/vipBenefitse/vipBenefitse')
  const buttons = shown(app).locator('.van-swipe-item button')
  // Attached is enough here: a card beside the visible one need not count as visible.
  await buttons.last().waitFor({ state: 'attached' })
  await buttons.last().focus()
  const scroller = shown(app).locator('.scroller')
  // Browsers scroll a focused element into view, and would push the whole page sideways if its
  // scroller let them.
  expect(await scroller.evaluate((page) => page.scrollLeft)).toBe(0)
})

test('a tab that got lost on its way can be left, and a connection that is back is believed', async () => {
  const app = await openApp()
  // the tabs are loaded ahead of their first opening: this one's file doesn't get through
  await app.route(/assets\/my-[^/]*\.js/, (route) => route.abort())
  // The file is asked for while the app starts, so only a new start runs into the route above.
  await reload(app)
  await app.getByRole('button', { name: '一键预约收衣' }).waitFor()
  // Cut only now, since the reload and the first page need the connection.
  await app.context().setOffline(true)
  await shown(app).getByRole('button', { name: '我的' }).click()
  await app.getByText('页面没有打开，请检查网络').waitFor()
  // The tab that failed must not keep the others from opening.
  await shown(app).getByRole('button', { name: '首页' }).click()
  await shown(app, 'index').waitFor()
  await app.context().setOffline(false)
  await app.getByText('网络连接不可用').waitFor({ state: 'detached' })
})

test('a screen that fails keeps its bar, and what has no file since a new release can be had', async () => {
  const app = await openApp()
  // A valid module whose component throws as soon as it is drawn: the file arrives, but the screen
  // fails.
  const body = 'export default { render: () => undefined.any }'
  const spoil = (file: RegExp, answer: object) =>
    app.route(file, (route) => route.fulfill({ contentType: 'text/javascript', ...answer }))
  await spoil(/assets\/gyme-/, { body })
  await app.evaluate(() => (location.hash = '/pages/gyme/gyme'))
  await shown(app, 'gyme').getByText('页面出了点问题').waitFor()
  await shown(app).getByRole('heading', { name: '关于青鹭鸟' }).waitFor()
  // From here the real files come through again, so the button below can succeed.
  await app.unrouteAll()
  await shown(app).getByRole('button', { name: '重新加载' }).click()
  await shown(app).getByText('版本更新').waitFor()

  // The page itself loads; only the part that shows a picture in full is missing, and it is first
  // asked for at the click.
  await spoil(/assets\/PhotoPreview-/, { status: 404 })
  await app.evaluate(() => (location.hash = '/pages/PearlStudentsList/PearlStudentsList'))
  const picture = shown(app).getByRole('button', { name: '查看图片' }).first()
  await picture.click()
  await app.getByText('请检查网络后重新加载').waitFor()
  await app.unrouteAll()
  // each start asks whether there is a newer version
  const start = app.waitForResponse(/\/version$/)
  await app.getByRole('button', { name: '重新加载' }).click()
  // The answer shows that the app has started anew. A click before that could still land in the
  // document that is about to go.
  await start
  await picture.click()
  await app.locator('.van-image-preview').waitFor()
})

test('a double tap presses nothing on the page or sheet that it opens, or below the one that it closes', async () => {
  const app = await openApp('/#/pages/my/my')
  // From here the test can halt the page's timers, so the gap between two taps is counted in the
  // page's time and not in that of the machine.
  await app.clock.install()
  // the second tap follows the first as quickly as a thumb does, however busy the machine is
  const doubleTap = async (name: string | RegExp, opened: Locator, pause = 100) => {
    const button = shown(app).getByRole('button', { name })
    // its page may still be sliding in
    await button.tap({ trial: true })
    // Measured once, because both taps have to hit the same point even when something else lies
    // there by the second. A button at x 20 and y 700 that is 350 wide is tapped at 195, 720.
    const { x, y, width } = (await button.boundingBox())!
    const place = [x + width / 2, y + 20] as const
    // The clock can only be moved forward, so it is halted at a moment one second ahead of the
    // page's own time.
    await app.clock.pauseAt(await app.evaluate(() => Date.now() + 1000))
    await app.touchscreen.tap(...place)
    // This wait takes real time while the page's clock stands still. For the app, the second tap
    // therefore comes just `pause` milliseconds after the first.
    await opened.waitFor()
    await app.clock.runFor(pause)
    await app.touchscreen.tap(...place)
    // Gives whatever the second tap may have set off half a second to show before the clock runs
    // freely again.
    await app.clock.runFor(500)
    await app.clock.resume()
  }
  // Without a login this button leads to the login page. The detour comes first, so that the same
  // button opens the booking below.
  await shown(app).getByRole('button', { name: '下单回收' }).click()
  await logIn(app)
  await shown(app, 'my').waitFor()
  // the button that books lies in the same place
  await doubleTap('下单回收', app.getByRole('button', { name: '确认提交' }))
  await shown(app, 'yuyue').waitFor()
  expect(await app.getByText('正在提交').count()).toBe(0)
  // a tap above the sheet closes it
  await app.getByAltText('取件信息').evaluate((title) => title.scrollIntoView())
  const sheet = app.getByRole('dialog', { name: '上门时间' })
  await doubleTap(/^20\d\d-/, sheet)
  // Had the second tap counted as one above the sheet, the sheet would be gone by now.
  expect(await sheet.count()).toBe(1)
  await app.keyboard.press('Escape')
  // the button that books lies below the one that closes the sheet, which is gone by the second tap
  await shown(app).getByRole('button', { name: '自定义备注' }).click()
  await app.getByRole('textbox', { name: '备注' }).fill('放在门口')
  await doubleTap('确定', shown(app).getByRole('button', { name: '放在门口' }), 250)
  expect(await app.getByText('正在提交').count()).toBe(0)
  await shown(app, 'yuyue').waitFor()
})

test('a closed page slides away and takes the second half of a double tap along', async () => {
  const app = await openApp()
  await app.getByRole('button', { name: '下单回收' }).click()
  await shown(app, 'login').waitFor()
  const button = shown(app).getByRole('button', { name: '返回' })
  // its page may still be sliding in
  await button.tap({ trial: true })
  // Click and look happen in one call within the page; between two calls from outside, the short
  // transition could be over. The position is read before the click, because the page moves
  // afterwards.
  const target = await button.evaluate(async (back: HTMLElement) => {
    const { x, y } = back.getBoundingClientRect()
    back.click()
    while (!document.querySelector('.slide-leave-active')) await new Promise(requestAnimationFrame)
    // The topmost element at the old place of the button has to be the leaving page itself,
    // neither a button in it nor the page below.
    return document.elementFromPoint(x + 10, y + 10)!.className
  })
  expect(target).toContain('slide-leave-active')
  await shown(app, 'index').waitFor()
})

test('what stands below answers waits for them, and the page says that it loads', async () => {
  // The promise below puts its own `resolve` here at once, so calling `answer` later releases the
  // held response.
  let answer = () => {}
  const isAnswered = new Promise<void>((resolve) => (answer = resolve))
  const respond = async (response: Response) => {
    // A body can be read only once, so a copy is searched and the original stays whole for the
    // app.
    if ((await response.clone().text()).includes('act_title')) await isAnswered
    return response
  }
  const app = await openApp('/#/pages/starPartner/starPartner', {}, { respond })
  // Both conditions are checked in the same moment: the button exists but is hidden, while the
  // status says that the page loads.
  await app.waitForFunction(() => {
    const button = document.querySelector('.join')
    const says = document.querySelector('[role=status]')?.textContent
    return button && getComputedStyle(button).visibility === 'hidden' && says?.includes('加载中')
  })
  answer()
  await shown(app).getByRole('button', { name: '立即入驻' }).waitFor()
  await app.getByRole('status').waitFor({ state: 'detached' })
})
