/*
 * Checks that a favourite which the service stored, though its answer broke off, can still be
 * dropped by its listed number and then added again.
 */
import { expect, test } from 'vitest'
import { type Code, isCode } from '@rules/codes'
import { askList } from '@/common/askService'
import { who } from '@/common/who'
import { answerWith } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { switchFavourite } from './favourites'

test('a favourite whose answer got lost can be dropped, and kept once more', async () => {
  await logIn()
  let isDown = true
  answerWith('member/favorite_add', async (serve) => {
    const answer = await serve()
    // Thrown after `serve`, so the favourite is in the list while the caller gets no number.
    if (isDown) throw new TypeError('the connection broke')
    return answer
  })
  /** the number of the favourite, as the list has it */
  const listed = async () => {
    const values = who('username', 'auth')
    const all = await askList<{ itemid: Code; tid: Code }>('member/favorite_list', values)
    const found = all!.find(({ tid }) => isCode(tid, 801))
    return found ? String(found.itemid) : 0
  }
  expect(await switchFavourite('801', 0)).toBe(0)
  isDown = false
  // Were 0 listed, this would add instead of drop, and give a number.
  expect(await switchFavourite('801', await listed())).toBe(0)
  expect(await switchFavourite('801', 0)).toBe(await listed())
})
