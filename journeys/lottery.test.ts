/*
 * Plays the lottery through a win, an address, a new entry and the next win, and checks where the
 * browse badge sits. The clock is a variable of the first test, so a period can end without
 * waiting. That test loads the lottery page afresh whenever a result is due.
 */
import { expect, test } from 'vitest'
import { heard, logIn, openApp, shown } from './openApp'

/**
 * In milliseconds. The first test rounds its start up to a multiple of 50 minutes: minute 120
 * would become 150.
 */
const minute = 60_000

test('a prize finds its address; cards bring the next one, which becomes an order by itself', async () => {
  // a period that can be joined begins now: its prize is the first of their row
  let now = Math.ceil(Date.now() / (50 * minute)) * 50 * minute
  // The function hands out the current value of now, so the later addition takes effect in the
  // open app.
  const app = await openApp('/#/pages/login/login', {}, { now: () => now })
  await logIn(app)
  await app.waitForURL(/index\/index/)
  const { origin } = new URL(app.url())
  /** A result pops up once: the page mustn't open twice. */
  const openLottery = async () => {
    // Going to an address that differs just in its hash wouldn't load the app again; the blank
    // page in between forces it.
    await app.goto('about:blank')
    await app.goto(`${origin}/#/pages/gjzdraw/gjzdraw`)
  }

  await openLottery()
  await app.getByPlaceholder('收货人的姓名').fill('陈小鹭')
  await app.getByPlaceholder('11位手机号码').fill('13800000001')
  await app.getByPlaceholder('省市区').fill('上海市徐汇区漕溪北路398弄')
  await app.getByRole('button', { name: '提交信息' }).click()
  const share = app.getByRole('dialog', { name: '恭喜您中奖啦！' })
  await share.getByRole('button', { name: '关闭' }).click()
  await app.getByRole('button', { name: '去看奖品' }).click()

  await shown(app, 'gjzdetail').getByRole('button', { name: '立即参与' }).click()
  await app.getByRole('button', { name: '确认&参与' }).click()
  await app.getByRole('button', { name: '同意' }).click()
  await app.getByRole('button', { name: '全部使用' }).click()
  await shown(app).getByText('锦鲤').waitFor()
  await heard(app, '中奖值提升啦！')

  // Four minutes later the period just joined has its result, and the address entered before is
  // used without asking.
  now += 4 * minute
  await openLottery()
  await app.getByRole('dialog').getByText('漕溪北路398弄12号1602室').waitFor()
  await app.getByRole('button', { name: '关闭' }).click()
  await shown(app).getByRole('button', { name: '往期抽奖' }).click()
  // Counting starts at 0, so this waits for a second prize to be sent.
  await shown(app, 'gjzlist').getByText('待发货').nth(1).waitFor()
})

test('the badge of a browse task covers no button that floats beside it', async () => {
  const app = await openApp('/#/pages/login/login')
  await logIn(app)
  await app.waitForURL(/index\/index/)
  // Page names with a button that floats near the badge there.
  const beside = { star: '团队菜单', PearlPlanIndex: '关闭' }
  for (const [name, button] of Object.entries(beside)) {
    await app.evaluate((page) => (location.hash = `/pages/${page}/${page}?browseId=1`), name)
    const badge = await shown(app, name).getByRole('button', { name: '领中奖卡' }).boundingBox()
    const other = await shown(app, name).getByRole('button', { name: button }).boundingBox()
    // The button must begin below the badge's lower edge: a badge at 100 with a height of 60 needs
    // a button beyond 160.
    expect(other!.y).toBeGreaterThan(badge!.y + badge!.height)
  }
})
