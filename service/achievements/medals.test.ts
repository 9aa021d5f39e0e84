/*
 * Takes the medal of the running activity through its endpoints while the test moves the clock. A
 * claim is refused on the day after the end and accepted on the last day, after which the medal
 * counts as held.
 */
import { expect, test } from 'vitest'
import { askService, morning, openService } from '../testing'

test('a medal that was earned can be claimed until the last day of its activity', async () => {
  // The service's clock reads this variable, so assigning to it moves the time for the requests
  // that follow.
  let days = 0
  const service = openService(() => morning + days * 86_400_000)
  const ask = (endpoint: string, values = {}) => askService(service, endpoint, values)
  const activity = async () => (await ask('promotionmedal/exchange')).data
  const medal = async () =>
    (await ask('promotionmedal/grouplist')).data.sort
      .flatMap(({ lists }: { lists: { itemid: string }[] }) => lists)
      .find(({ itemid }: { itemid: string }) => itemid === lid)
  // lid is declared further down, so neither this function nor medal may be called before that
  // line has run.
  const claim = () => ask('promotionmedal/getmedal', { lid })

  // the days count from then, though nobody looks at the medal yet
  await ask('user/userinfo')
  days = 2
  const { status, exchange } = await activity()
  const { lid, standard, user_mall_count, begin, end, count_down_day } = exchange
  expect(status).toBe(1)
  expect(user_mall_count).toBeGreaterThanOrEqual(standard)
  expect(await medal()).toMatchObject({ isget: 0, url: '/pages/myzs/myzs' })

  // count_down_day is in whole days, so adding it to the present day gives the last one.
  const lastDay = days + count_down_day
  // The refused claim is tried first, since a successful one would light the medal for good.
  days = lastDay + 1
  expect(await activity()).toMatchObject({ status: 0 })
  expect(await claim()).toMatchObject({ isSucess: false, message: '活动已经结束' })

  days = lastDay
  // begin and end must be the same as on the first look, while the countdown has run to 0.
  const last = { begin, end, user_mall_count, count_down_day: 0 }
  expect(await activity()).toMatchObject({ status: 1, exchange: last })
  expect((await claim()).isSucess).toBe(true)
  expect(await medal()).toMatchObject({ isget: 1 })
})
