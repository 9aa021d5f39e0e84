/*
 * Follows one user through watering and sharing in December and into the next month. The steps
 * share one service and build on each other, so their order matters: the coins checked at the end
 * come from the two drops won at the beginning.
 */
import { expect, test } from 'vitest'
import { askService, morning, openService } from '../testing'

let days = 0
const start = new Date(morning)
/**
 * The date is copied on each call because `setDate` changes it in place; 31 days run over into
 * January.
 */
const service = openService(() => new Date(start).setDate(start.getDate() + days))

const ask = (endpoint: string, values = {}) => askService(service, endpoint, values)
const water = (type = 'qiandao') => ask('promotionmilestone/order', { id: 1, type })
const coins = async () => (await ask('heart/heartlist')).data.credit

test('water counts once a day; the month after, its coins are shared out once', async () => {
  expect((await water()).data).toMatchObject({ hasmedel: 1, medal_name: '浇水好手' })
  expect(await water()).toMatchObject({ isSucess: false, message: /已经浇过水/ })
  expect((await water('share')).data).toMatchObject({ hasmedel: 0, share_success: true })
  expect((await water('share')).data).toMatchObject({ share_success: false })
  expect((await ask('promotionmilestone/show')).data).toMatchObject({ now_needs: 10_001 })

  const news: { time: string }[] = (await ask('promotionmilestone/progress')).data
  expect(new Set(news.map(({ time }) => time))).toEqual(new Set(['2026-12-01']))

  const before = await coins()
  days = 31
  expect((await ask('promotionmilestone/show')).data).toMatchObject({ now_needs: 9999 })
  // Two drops of 10001 are worth 30000 × 2 / 10001 = 5.9994 coins, just short of six.
  const after = await coins()
  // 30000 coins for 10001 drops, of which two are the user's own at least
  expect(after - before).toBeGreaterThanOrEqual(5)
  expect(await coins()).toBe(after)
})
