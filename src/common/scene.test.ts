/*
 * Checks into which field of the shared state a page's channel goes: `channelId`, `channel` for
 * the login page, or neither. A scene is read in place of the query.
 */
import { expect, test } from 'vitest'
import { keepChannel } from './scene'
import { globalState } from './state'

const here = { channelId: 'self', channel: 'self' }

test.each([
  ['/pages/good/good', { channelId: 'poster' }, { ...here, channelId: 'poster' }],
  ['/pages/good/good', { scene: 'itemid=3&channelId=code' }, { ...here, channelId: 'code' }],
  ['/pages/good/good', { itemid: '3' }, here],
  ['/pages/login/login', { channelId: 'poster' }, { ...here, channel: 'poster' }],
  ['/pages/newyuyue/newyuyue', { channelId: '7102' }, here],
])('%s opened with %j', (route, query: Record<string, string>, kept) => {
  // The state outlives each row; without this the third would still find 'code'.
  Object.assign(globalState, here)
  keepChannel({ route, query })
  expect(globalState).toMatchObject(kept)
})
