/*
 * Adds one favourite from outside the page and removes two on it, the second of which is refused.
 */
import { expect, test, vi } from 'vitest'
import { switchFavourite } from '@/common/mall/favourites'
import { answerWith } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { useCollect } from './collect'

test('a new favourite appears at once; one that is not removed stays', async () => {
  await logIn()
  const { logic } = openPage(useCollect)
  const { items } = logic.textdata
  await vi.waitFor(() => expect(items.value).toHaveLength(5))

  // Comes after the first five have loaded, so that the new one can't just be part of that load.
  const added = await switchFavourite('801', 0)
  await vi.waitFor(() => expect(String(items.value[0].itemid)).toBe(added))

  const [newest, next] = items.value
  await logic.del(newest)
  answerWith('member/favorite_del', () => Response.json({ isSucess: false, message: '系统繁忙' }))
  // Not awaited yet, since the dialog has to be answered first.
  const refused = logic.del(next)
  expect(await answerDialog()).toBe('系统繁忙')
  await refused
  expect([...logic.dropped]).toEqual([newest.itemid])
})
