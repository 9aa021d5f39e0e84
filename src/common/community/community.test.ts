/*
 * Plays taps and page loads against a scripted service and checks what lists and dialogs then
 * show. Service calls run through `answerWith`, which replaces the reply of one endpoint, and
 * `sent`, which tells what was asked. The code under test keeps post records, followed names and
 * lost requests at module level, so two lists can show one record and a tap in one is visible in
 * the other. Most tests log in first, because a guest's follow ends at the login page.
 */
import { expect, test, vi } from 'vitest'
import { loginExpired } from '@rules/answers'
import { open } from '@/platform/pages'
import { settings } from '@/platform/settings'
import { answerWith, sent } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { shorten } from '../shorten'
import { later, useFeed, useQuestions } from './feeds'
import { follow, friroom, isFollowed } from './following'
import { like } from './likes'
import { postName, speaksOfficially } from './names'
import { isOfficial, type Post, shownPosts, takePost } from './posts'

/**
 * Gives a function that builds its Response when called, since the body of a Response can be read
 * just once.
 */
const answer = (data: object) => () => Response.json({ isSucess: true, data })

/**
 * Both feeds ask the same endpoint with different values. Their first pages are loaded before the
 * test goes on, so that it can look for a post that stands in both.
 */
async function openFeeds() {
  const { logic } = openPage(() => ({
    chosen: useFeed((page) => ({ level: 1, ...later(page) })),
    newest: useFeed((page) => ({ tab: 'faxian', ...later(page) })),
  }))
  await logic.chosen.more()
  await logic.newest.more()
  return logic
}

test('a like shows in every list, one that was refused in none', async () => {
  await logIn()
  const { chosen, newest } = await openFeeds()
  const post = chosen.items.value[0]
  const same = newest.items.value.find(({ itemid }) => itemid === post.itemid)!
  // Copied before the tap, because `like` writes the new count into the record itself.
  const { zannum } = post
  like(post)
  // a second tap while the first one runs
  like(same)
  await vi.waitFor(() => expect(same).toMatchObject({ is_zan: true, zannum: zannum + 1 }))
  // The second tap has the same endpoint and values, so `toggle` finds it in `running` and sends
  // nothing.
  expect(sent('user/dianzan')).toHaveLength(1)

  answerWith('user/dianzan', () => Response.json({ isSucess: false, message: loginExpired }))
  like(same)
  expect(await answerDialog(false)).toBe(loginExpired)
  expect(post).toMatchObject({ is_zan: true, zannum: zannum + 1 })
})

test('a refused follow says that the login has expired, and nothing else', async () => {
  await logIn()
  const author = { username: 'azhe', groupid: '6' }
  answerWith('club/follow', () => Response.json({ isSucess: false, message: '操作太频繁' }))
  await follow(author)
  answerWith('club/follow', () => Response.json({ isSucess: false, message: loginExpired }))
  // Not awaited, so that the next line can answer the dialog that this call raises.
  void follow(author)
  expect(await answerDialog(false)).toBe(loginExpired)
  expect(isFollowed('azhe')).toBe(false)
})

test('what was liked and followed stays so when an older answer comes after that', async () => {
  await logIn()
  const { chosen } = await openFeeds()
  // Neither liked nor followed yet, so both taps below switch on.
  const post = chosen.items.value.find((one) => !one.is_zan && !isFollowed(one.username))!
  const older: (() => void)[] = []
  // The service answers first and the reply is held back afterwards: it tells the state from
  // before the taps, yet arrives after them.
  answerWith('club/grouplist', async (serve) => {
    const told = await serve()
    await new Promise<void>((resolve) => older.push(resolve))
    return told
  })
  const refreshed = chosen.refresh()
  // Without this wait the taps could reach the service before the refresh does, and its answer
  // would no longer be an older one.
  await vi.waitFor(() => expect(older).toHaveLength(1))
  like(post)
  await follow(post)
  await vi.waitFor(() => expect(post.is_zan).toBe(true))
  older[0]()
  await refreshed
  // `takePost` and `noteFollowing` let the kept switches win over what the late answer says.
  expect([post.is_zan, isFollowed(post.username)]).toEqual([true, true])
})

test('an author who is followed is so on all of their posts; a guest and a closed account lead elsewhere', async () => {
  const author = { username: 'azhe', groupid: '6' }
  await follow(author)
  expect(open).toHaveBeenLastCalledWith('/pages/login/login', undefined)
  await logIn()
  await follow(author)
  await vi.waitFor(() => expect(isFollowed('azhe')).toBe(true))

  // The group alone decides here: 13 brings the dialog, and no page is opened.
  void friroom({ username: 'gone', groupid: 13 })
  expect(await answerDialog()).toBe('该用户已不存在')
  await friroom(author)
  expect(open).toHaveBeenLastCalledWith('/pages/roomfriend/roomfriend', { friuser: 'azhe' })
  await friroom({ username: 'luniao', groupid: '6' })
  expect(open).toHaveBeenLastCalledWith('/pages/room/room', undefined)
})

test('after lost answers a tap does what it says, and never undoes what the service had done', async () => {
  await logIn()
  let lost = 1
  answerWith('club/follow', async (serve) => {
    // The service does its work before the answer is lost. The repeated request therefore switches
    // the follow off again, and `toggle` sends another to reach what was wanted.
    const reply = await serve()
    if (!lost) return reply
    lost--
    throw new TypeError('lost')
  })
  const author = { username: 'xiaoman', groupid: '6' }
  await follow(author)
  expect(isFollowed('xiaoman')).toBe(true)
  // Now the repeat is lost too. `follow` gets no state and leaves the author shown as followed, so
  // the next tap again asks to unfollow.
  lost = 2
  await follow(author)
  expect(isFollowed('xiaoman')).toBe(true)
  await follow(author)
  expect(isFollowed('xiaoman')).toBe(false)
  expect(sent('club/follow')).toHaveLength(5)
})

test('posts that moved on to the next page stand there once, and blocked ones nowhere', async () => {
  const pages: Record<string, number[]> = {
    1: Array.from({ length: 10 }, (_, index) => 900 + index),
    2: [909, 910],
  }
  answerWith('club/grouplist', (_, { page = '1' }) =>
    answer(pages[page].map((itemid) => ({ itemid, username: 'azhe' })))(),
  )
  const { logic } = openPage(() => useFeed(later))
  await logic.more()
  await logic.more()
  // Blocking comes after loading: the text '904' finds the record made from the number 904, so the
  // loaded list drops it.
  takePost({ itemid: '904', hidden: '1' })
  const shown = shownPosts(logic.items.value).map(({ itemid }: Post) => Number(itemid))
  expect(shown).toEqual([900, 901, 902, 903, 905, 906, 907, 908, 909, 910])
  expect(sent('club/grouplist').map(({ page }) => page)).toEqual([undefined, '2'])

  const { logic: questions } = openPage(() => useQuestions())
  await questions.more()
  await questions.more()
  // 909 came on both pages but keeps its first place, since setting a Map key again doesn't move
  // it.
  expect(questions.items.value.map(({ itemid }) => itemid)).toEqual([...pages[1], 910])
})

// Length alone decides: 11 characters keep the first three and last four, whether digits or
// letters, while seven stay whole until the card cuts them to six.
test.each([
  ['13800000001', '138****0001', '138***...'],
  ['abcdefghijk', 'abc****hijk', 'abc***...'],
  ['小区热心人老周', '小区热心人老周', '小区热心人老...'],
  ['', '', ''],
])('%s is %s beside a post, %s on its card', (name, besidePost, onCard) => {
  expect(postName(name)).toBe(besidePost)
  expect(shorten(postName(name), 6)).toBe(onCard)
})

test('only the operator has the official mark', () => {
  const { officialTopic: gid, officialAccount: username } = settings
  expect(isOfficial({ gid: Number(gid), username: 'azhe' })).toBe(true)
  expect(isOfficial({ gid: '304', username })).toBe(true)
  expect(isOfficial({ gid: '304', username: 'azhe' })).toBe(false)
  expect(speaksOfficially({ passport: '青鹭鸟', username: 'x' })).toBe(true)
  // The name must match as a whole; merely beginning with an official one isn't enough.
  expect(speaksOfficially({ passport: '青鹭鸟的粉丝', username: 'x' })).toBe(false)
})
