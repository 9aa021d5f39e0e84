/*
 * Checks that a slow answer for an earlier period can not replace the one chosen last.
 */
import { expect, test, vi } from 'vitest'
import { answerWith } from '@/testing/calls'
import { openPage } from '@/testing/openPage'
import { useNft } from './nft'

test('of quick changes the last one shows, with its own progress', async () => {
  const { logic } = openPage(useNft)
  const { main, history, nftshow } = logic
  await vi.waitFor(() => expect(String(main.value?.itemid)).toBe('2'))
  let answerLate = () => {}
  answerWith('promotionnft/show', async (serve, { id }) => {
    // Holds back the answer for period 1 until `answerLate` is called, which happens after period
    // 3 has loaded.
    if (id === '1') await new Promise<void>((resolve) => (answerLate = resolve))
    return serve()
  })
  const first = nftshow('1')
  await nftshow('3')
  answerLate()
  await first
  await vi.waitFor(() => expect(history.value).toEqual([]))
  expect(String(main.value?.itemid)).toBe('3')
})
