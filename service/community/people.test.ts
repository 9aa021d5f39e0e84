/*
 * Checks what an author sees of their own profile and posts against what others see, before and
 * after review. As in the community's other tests, `minutes` is the clock, and one minute is
 * enough for a review. Each test signs in to a fresh service, so the example posts that it counts
 * are untouched.
 */
import { beforeEach, expect, test } from 'vitest'
import { readSettings } from '../../rules/settings'
import { visitorProof } from '../../rules/signature'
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
/**
 * The two requests differ in `auth` alone; the first is expected to show a nickname still in
 * review, the second the one before it.
 */
const ownInfo = async () => (await ask('homepage/show')).data.info
const shownInfo = async () => (await ask('homepage/show', { auth: '' })).data.info

test('a new nickname shows to the others once it has passed, and the birthday stays', async () => {
  const { avatarurl, background, signature } = await ownInfo()
  const profile = { auth, avatarurl, background, signature, gender: 1, birthday: '1992-09-16' }
  // Names like the operator's are refused even when an invisible character, a space or a full stop
  // breaks them up.
  for (const nickname of ['青鹭鸟官方', '青鹭鸟\u200B官方', '青鹭鸟 官方', '青鹭鸟官方.']) {
    expect(await ask('homepage/edit', { ...profile, nickname })).toMatchObject({ isSucess: false })
  }
  await ask('homepage/edit', { ...profile, nickname: '小鹭鹭' })
  expect(await ownInfo()).toMatchObject({ nickname: '小鹭鹭', nickname_status: 0 })
  expect(await shownInfo()).toMatchObject({ nickname: '小鹭', gender: 1, signature })
  minutes = 1
  expect(await shownInfo()).toMatchObject({ nickname: '小鹭鹭', nickname_status: 1 })

  // The nickname is the current one, so the changed birthday is all that can be refused here.
  const moved = { ...profile, nickname: '小鹭鹭', birthday: '1990-01-01' }
  expect((await ask('homepage/edit', moved)).message).toBe('生日不能修改哦！')
  expect((await ownInfo()).birthday).toBe('1992-09-16')
})

test('visitors read what has passed, with their proof; the rest is for its author', async () => {
  // An answer without `data` gives undefined, which is how a refusal shows below.
  const states = async (values: object) =>
    (await ask('club/mypublish', values)).data?.map(({ status }: { status: number }) => status)
  // Made with the salt of the default settings, which has to be the one the service uses.
  const proof = visitorProof('luniao', readSettings({}).salt)
  expect(await states({ status: 3, auth: proof })).toEqual([3, 3])
  expect(await states({ auth })).toEqual([2, 3, 3, 1])
  // The proof opens the passed posts alone; without that status the request is refused.
  expect(await states({ auth: proof })).toBeUndefined()
  expect(await states({ status: 3, auth: 'x' })).toBeUndefined()
})

test('only what was refused can be deleted, by its author', async () => {
  // The order is that of the states above: one in review, two passed, one refused.
  const [waiting, , , refused] = (await ask('club/mypublish', { auth })).data
  const remove = async (tid: string, token = auth) =>
    (await ask('club/delete', { tid, auth: token })).message
  expect(await remove(waiting.itemid)).toBe('删除失败')
  // The deletion after this one succeeds, which shows that the attempt without a token removed
  // nothing.
  expect(await remove(refused.itemid, '')).not.toBe('删除成功')
  expect(await remove(refused.itemid)).toBe('删除成功')
  expect((await ask('club/mypublish', { auth })).data).toHaveLength(3)
})
