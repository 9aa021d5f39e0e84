/*
 * Checks what the app does with pushed messages on each system, and how it registers the phone.
 * `startOn` sets the system's name, runs `pushInit` and hands back the handlers that were given to
 * `onPush`, so a test can deliver a message by calling them.
 */
import { expect, test, vi } from 'vitest'
import { open, switchTab } from '@/platform/pages'
import { notify, onPush, type PushMessage } from '@/platform/push'
import { setStorage } from '@/platform/storage'
import { pushInit } from './push'

/**
 * Hoisted because vitest moves `vi.mock` above the imports. The mocked `systemInfo` returns this
 * same object, so a later change of `osName` reaches the code under test.
 */
const phone = vi.hoisted(() => ({ osName: '' }))
vi.mock('@/platform/push', () => ({
  pushClientId: async () => 'c1',
  onPush: vi.fn(),
  notify: vi.fn(),
}))
vi.mock('@/platform/device', async (original) => ({
  ...(await original<object>()),
  systemInfo: () => phone,
}))

async function startOn(osName: string) {
  phone.osName = osName
  await pushInit()
  return vi.mocked(onPush).mock.lastCall![0]
}

test('on Android a message moves the user at once, whatever form its command has', async () => {
  const { receive } = await startOn('android')
  // None of these yields a `fun`, so `pushClick` must neither throw nor navigate.
  const odd: PushMessage[] = [{}, { payload: null }, { payload: 5 }, { payload: '' }]
  for (const message of odd) receive(message)
  // A message with `aps` is dropped on receipt, even with a valid command.
  receive({ payload: 'fun=index', aps: {} })
  expect(switchTab).not.toHaveBeenCalled()
  receive({ payload: 'fun=index' })
  await vi.waitFor(() => expect(switchTab).toHaveBeenCalledExactlyOnceWith('/pages/index/index'))
  receive({ payload: { fun: 'navt', path: '/pages/good/good?itemid=5' } })
  await vi.waitFor(() =>
    expect(open).toHaveBeenCalledExactlyOnceWith('/pages/good/good', { itemid: '5' }),
  )
})

test('on iOS a message waits as a notification until it is tapped', async () => {
  const { receive, click } = await startOn('ios')
  const message = { title: '上新了', payload: 'fun=index' }
  receive(message)
  expect(notify).toHaveBeenCalledExactlyOnceWith(message)
  expect(switchTab).not.toHaveBeenCalled()
  click(message)
  await vi.waitFor(() => expect(switchTab).toHaveBeenCalledOnce())
})

test('the service learns whose phone it is, if it is anybody’s', async () => {
  // Without a user `pushBack` returns before it sends anything.
  await startOn('android')
  expect(fetch).not.toHaveBeenCalled()
  setStorage('key', { username: 'luniao' })
  await startOn('ios')
  const address = '/api/app/pushback.php?action=unibind&username=luniao&type=iOS&cid=c1'
  expect(vi.mocked(fetch).mock.lastCall![0]).toBe(address)
})
