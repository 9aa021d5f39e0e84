/*
 * Checks how `myShare` and `myTimeline` turn their arguments into a provider, a place and a card.
 * The platform's `share` is a stub that always succeeds, so each test reads what was handed to it.
 * The last test stops before that point and expects no call at all.
 */
import { expect, test, vi } from 'vitest'
import { settings } from '@/platform/settings'
import { share } from '@/platform/share'
import { answerDialog } from '@/testing/openPage'
import { logIn } from '@/testing/logIn'
import { myShare, myTimeline } from './api'

// The other exports stay real, since `missingApp` still has to decide whether a provider can be
// used.
vi.mock('@/platform/share', async (original) => ({
  ...(await original<object>()),
  share: vi.fn(async () => true),
}))

const standard = '/static/image/share/minishare.jpg'
const download = 'http://localhost/'
const page = (path: string) => ({ miniProgram: expect.objectContaining({ path }) })

// In the second row own.png comes without `ownImage`, so the standard picture goes out; the third
// row passes 1 as its sixth value and keeps own.png. A web address keeps its picture without that
// flag.
test.each([
  [[], 'weixin', { image: standard, ...page('pages/index/index?inviter=luniao') }],
  [['pages/a/a?b=1', '', '', 'own.png'], 'weixin', { image: standard, ...page('pages/a/a?b=1') }],
  [['pages/a/a', '', '', 'own.png', 0, 1], 'weixin', { image: 'own.png', ...page('pages/a/a') }],
  [['https://a.cn', '', '', 'own.png'], 'weixin', { image: 'own.png', address: 'https://a.cn' }],
  [['sinaweibo'], 'sinaweibo', { image: standard, address: download }],
  [['h5'], 'weixin', { image: standard, address: download }],
])('what myShare(%j) shares', async (values, provider, card) => {
  await logIn()
  expect(await myShare(...(values as []))).toBe(true)
  expect(share).toHaveBeenCalledExactlyOnceWith(provider, 'chat', expect.objectContaining(card))
})

test('moments get a page as a card, and all else as an address', async () => {
  await myTimeline('pages/a/a')
  expect(share).toHaveBeenLastCalledWith(
    'weixin',
    'moments',
    expect.objectContaining(page('pages/a/a')),
  )
  await myTimeline()
  expect(vi.mocked(share).mock.lastCall![2]).toMatchObject({ address: 'weixin' })
  expect(vi.mocked(share).mock.lastCall![2]).not.toHaveProperty('miniProgram')
})

test('nothing is shared with an app that is missing, or that nobody knows', async () => {
  vi.spyOn(settings, 'phoneApps', 'get').mockReturnValue('weixin')
  // Not awaited yet: `myShare` waits for its dialog to be closed, which happens in `answerDialog`.
  const shared = myShare('sinaweibo')
  expect(await answerDialog()).toBe('请先安装新浪微博！')
  expect([await shared, await myShare('qq')]).toEqual([false, false])
  expect(share).not.toHaveBeenCalled()
})
