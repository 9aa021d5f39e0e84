/*
 * Drives the community through its endpoints as the app would, on a service whose clock the tests
 * hold. The clock function reads `minutes` anew whenever it is called, so assigning to that
 * variable moves time, and the next request shows what the neighbours have done meanwhile. Each
 * test starts with a fresh service, a signed-in user and minute 0.
 */
import { beforeEach, expect, test } from 'vitest'
import { loginExpired } from '../../rules/answers'
import { askService, morning, openService, type Service } from '../testing'

let minutes: number
let service: Service
let auth: string

beforeEach(async () => {
  minutes = 0
  service = openService(() => morning + minutes * 60_000)
  auth = (await ask('member/login', { password: 'luniao123' })).data.token
})

const ask = (endpoint: string, values = {}) => askService(service, endpoint, values)

const newest = async () => (await ask('club/grouplist', { tab: 'faxian' })).data[0]
const publish = (content: string, more = {}) =>
  ask('club/add', { auth, gid: 304, content, ...more })

test('a post passes its review, and the neighbours answer', async () => {
  await publish('旧衣<b>100%</b>有去处')
  // Still in review, so the head of the list is somebody else's post.
  expect((await newest()).username).not.toBe('luniao')
  minutes = 1
  const post = await newest()
  expect(post).toMatchObject({ username: 'luniao', zannum: 0, replynum: 0 })
  expect(post.content).toContain('&#60;b&#62;100%')

  minutes = 10
  // All five steps for a post are due by now: two of them are likes and one is an answer.
  expect(await newest()).toMatchObject({ zannum: 2, replynum: 1 })
  const { data } = await ask('internalmessage/list', { type: 4 })
  expect(data[0].content).toContain('赞了您的帖子')
  expect(data[0].content).not.toContain('<b>100%')
})

test('a post with an advertisement is for its author alone', async () => {
  await publish('羽绒服便宜出，加我')
  minutes = 10
  expect((await newest()).username).not.toBe('luniao')
})

const coins = async () => (await ask('user/userinfo', { auth })).data.credit

test('the first post of a day brings coins once it has passed', async () => {
  const before = await coins()
  await publish('今天也回收了')
  await publish('晚上又收拾出一包')
  expect(await coins()).toBe(before)
  minutes = 1
  // Two posts have passed, but the second finds the reason already booked today: 2 coins, not 4.
  expect(await coins()).toBe(before + 2)
})

test('the first answer to a question of somebody else brings coins', async () => {
  const before = await coins()
  const { data } = await ask('club/grouplist', { tab: 'wenda', replystatus: 1 })
  const clubid = data[0].itemid
  await ask('club/comment', { auth, clubid, content: '两箱矿泉水差不多' })
  await ask('club/comment', { auth, clubid, content: '或者抱着称体重' })
  minutes = 1
  // Both answers pass in the same round; whichever is reviewed later finds the other one passed
  // and brings nothing.
  expect(Number(await coins())).toBe(Number(before) + 3)
})

test.each([
  ['somebody else', { auth: 'guessed' }, loginExpired],
  ['a picture from elsewhere', { thumb: 'https://example.com/spy.png' }, '图片不存在'],
  ['the topic of the operator', { gid: 286 }, '不能发帖'],
  ['nothing', { content: ' ' }, '请填写完整信息'],
])('%s is refused', async (_, values, message) => {
  // The values are spread last in `publish`, so each case replaces one field of a post that is
  // otherwise valid.
  const reply = await publish('你好', values)
  expect(reply).toMatchObject({ isSucess: false, message: expect.stringContaining(message) })
})
