/*
 * Checks that drawAvatar gives each sample person, 'luniao' and 'admin' a different picture.
 */
import { expect, test } from 'vitest'
import { drawAvatar } from './avatars'
import { people } from './people'

test('no two of the sample people look alike', () => {
  const names = [...people, 'luniao', 'admin']
  expect(new Set(names.map((name) => drawAvatar(name))).size).toBe(names.length)
})
