/*
 * Checks how a cache size is written and what a logout does to storage, events and pages. The
 * logout test is one story in order: a declined dialog that changes nothing, an accepted one, and
 * then the same button pressed as a guest.
 */
import { expect, test, vi } from 'vitest'
import { user } from '@/common/user'
import { listen } from '@/platform/events'
import { open, switchTab } from '@/platform/pages'
import { getStorage, setStorage } from '@/platform/storage'
import { logIn } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { useSetting, writeSize } from './setting'

test.each([
  [0, '已清空'],
  [1023, '1023B'],
  [1024, '1KB'],
  [1_048_575, '1023.99KB'],
  [1_572_864, '1.5M'],
])('%d bytes of cache are shown as %s', (bytes, text) => expect(writeSize(bytes)).toBe(text))

test('a logout keeps five keys as they were, forgets all else and says so', async () => {
  await logIn()
  const known = { lastTime: 1_766_000_000_000, guida: '6.0.0', adotGift: '1' }
  const others = { is_new: 1, defarea: { area: '' }, mapbag: 1 }
  for (const [key, value] of Object.entries({ ...known, ...others })) setStorage(key, value)
  const freshen = vi.fn()
  const stop = listen('freshen', freshen)
  const { logic } = openPage(useSetting)

  // The logout waits for its dialog, so both must run side by side; awaiting the logout first
  // would never end.
  await Promise.all([answerDialog(false), logic.logout()])
  expect(user.value).toBeDefined()

  await Promise.all([answerDialog(), logic.logout()])
  // The move to this tab comes from a 300 ms timer that logout doesn't wait for.
  await vi.waitFor(() => expect(switchTab).toHaveBeenCalledWith('/pages/my/my'))
  stop()
  const left = Array.from({ length: localStorage.length }, (_, place) => localStorage.key(place)!)
  // The whole storage is compared, so a key left over from `others` fails the test too.
  expect(Object.fromEntries(left.map((key) => [key, getStorage(key)]))).toEqual({
    ...known,
    nft: '',
    evaluate: '',
  })
  expect(freshen).toHaveBeenCalledExactlyOnceWith({ mes: true })

  logic.logout()
  expect(open).toHaveBeenCalledWith('/pages/login/login', undefined)
})
