/*
 * Drives signing in through the service's endpoints, from the daily sign-in over the box to the
 * payment of its red packet. The tests share a clock that they move by setting days, and a login
 * that ask adds to its calls. They build on the sample user luniao, whose streak stands at six
 * days, so that the first sign-in already completes a week.
 */
import { beforeEach, expect, test } from 'vitest'
import { writeQuery } from '../../rules/signature'
import { askService, openService, type Service } from '../testing'

/**
 * Written without a zone, so it is eight in the morning local time, as the service also counts its
 * days locally. Whole days added to it stay well away from midnight.
 */
const start = new Date('2026-12-24T08:00').getTime()
let days: number
let service: Service
let auth: string

beforeEach(async () => {
  days = 0
  // The clock is a function, so a later change of days reaches the service that is already open.
  service = openService(() => start + days * 86_400_000)
  // The token of the test before belongs to another service, and ask would send it along with the
  // login.
  auth = ''
  auth = (await ask('member/login', { username: 'luniao', password: 'luniao123' })).data.token
})

const ask = (endpoint: string, values = {}) => askService(service, endpoint, { auth, ...values })

const state = async () => (await ask('user/getsigninfo')).data
const balances = async () => {
  const { credit, growths } = (await ask('user/userinfo')).data
  return { credit, growths }
}

test('the box of the seventh day is opened once, and its money is paid once', async () => {
  expect(await ask('user/qiandaobox')).toMatchObject({ isSucess: false })
  expect(await ask('user/qiandao')).toMatchObject({ isSucess: true })
  expect(await ask('user/qiandao')).toMatchObject({ isSucess: false })
  expect(await state()).toMatchObject({ thisturn: 7, hassign: 1, status: 1, boxstatus: 0 })

  const prize = { type: 'money', data: '8.88' }
  expect((await ask('user/qiandaobox')).data).toEqual(prize)
  expect(await ask('user/qiandaobox')).toMatchObject({ isSucess: false })
  expect(await state()).toMatchObject({ boxstatus: 1, isdraw: 0, boxdata: prize })

  // Without a bound Alipay account the packet is refused but not used up, so the same packet can
  // be paid after the binding.
  expect(await ask('redpacket/qiandao')).toMatchObject({ isSucess: false, message: /支付宝/ })
  await ask('aliapp/bind', { authcode: 'mine' })
  expect(await ask('redpacket/qiandao')).toMatchObject({ isSucess: true })
  expect(await ask('redpacket/qiandao', { timestamp: 2 })).toMatchObject({ isSucess: false })
  expect(await state()).toMatchObject({ isdraw: 1 })
})

test('each seventh day brings a box; the next one comes once the one before is paid', async () => {
  // Eight sign-ins: the first completes the sample's week, the next seven a whole new one. Its box
  // has to wait, because the first is still unopened.
  for (days = 0; days <= 7; days++) await ask('user/qiandao')
  await ask('aliapp/bind', { authcode: 'mine' })
  expect((await ask('user/qiandaobox')).data).toMatchObject({ type: 'money' })
  expect(await ask('redpacket/qiandao')).toMatchObject({ isSucess: true })
  expect(await ask('user/qiandaobox')).toMatchObject({ isSucess: false })
  // Signing in is what clears the paid box and moves the waiting one up; payment alone doesn't.
  // Coins count as paid once the box is opened, so the sign-in after that leaves no box.
  await ask('user/qiandao')
  expect((await ask('user/qiandaobox')).data).toMatchObject({ type: 'credit' })
  days++
  await ask('user/qiandao')
  expect(await state()).toMatchObject({ status: 0 })
})

test.each([
  ['is taken when WeChat says so', undefined, [200, 200]],
  ['goes to Alipay and not to WeChat too', 'redpacket/qiandao', [400, 400]],
])('a red packet that waits in WeChat %s', async (_, instead, answers) => {
  await ask('user/qiandao')
  await ask('user/qiandaobox')
  await service.request('/api/app/webln.php', {
    method: 'POST',
    headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
    body: writeQuery({ action: 'bind', code: 'mine', username: 'luniao', auth }),
  })
  await ask('aliapp/bind', { authcode: 'mine' })
  // Asking for the packet only prepares a transfer; it counts as taken when the notice with this
  // body arrives.
  const body = (await ask('wxredpacket/new_qiandaoredpacket')).data.package_info
  expect(await state()).toMatchObject({ isdraw: 0 })
  if (instead) expect(await ask(instead)).toMatchObject({ isSucess: true })
  // The notice is sent twice. A repeated one still finds its transfer and is accepted again, while
  // payment through Alipay has deleted the transfer, so that neither is known.
  for (const status of answers) {
    const { status: answered } = await service.request('/weixin/transfer', { method: 'POST', body })
    expect(answered).toBe(status)
  }
  expect(await state()).toMatchObject({ isdraw: 1 })
})

test('the row starts anew after its seventh day and after a missed one; a box waits', async () => {
  await ask('user/qiandao')
  days = 1
  expect(await state()).toMatchObject({ thisturn: 0, hassign: 0, status: 1, boxstatus: 0 })
  // Taken after the sign-in of day 0, so that only days 1 to 3 count: the first two bring growth,
  // the third 20 coins.
  const before = await balances()
  for (days = 1; days <= 3; days++) await ask('user/qiandao')
  // The loop leaves days at 4, when today's sign-in would be missing.
  days = 3
  expect(await state()).toMatchObject({ thisturn: 3, hassign: 1 })
  expect((await balances()).credit).toBe(before.credit + 20)
  // The last sign-in was on day 3, so day 4 was missed and the count falls to 0, but the unopened
  // box stays.
  days = 5
  expect(await state()).toMatchObject({ thisturn: 0, status: 1 })
})
