/*
 * Checks how the brand list follows the search field and the tabs: emptying the field restores all
 * brands, and a refused text changes nothing.
 */
import { expect, test, vi } from 'vitest'
import { readList } from '@/common/readAnswer'
import { forbiddenText } from '@/common/converter'
import { answerDialog, openPage } from '@/testing/openPage'
import { useLuxuryGoodsSearch } from './luxuryGoodsSearch'

test('an emptied field brings all brands back, also those that only a tab has narrowed', async () => {
  const { logic } = openPage(useLuxuryGoodsSearch)
  void logic.groups.more()
  const names = () =>
    logic.groups.items.value.flatMap(({ brands }) => readList(brands).map(({ name }) => name))
  await vi.waitFor(() => expect(names().length).toBeGreaterThan(1))
  // Setting the text alone starts no search here; choosing the tab applies it, so the later
  // emptying has to undo a narrowing that search never made.
  logic.inputValue.value = '云锦'
  logic.choose(2)
  await vi.waitFor(() => expect(names()).toEqual(['云锦珠宝 Yunjin']))
  logic.inputValue.value = ''
  await vi.waitFor(() => expect(names().length).toBeGreaterThan(1))
})

test('a text that the service refuses is told of, and leaves the brands as they are', async () => {
  const { logic } = openPage(useLuxuryGoodsSearch)
  await logic.groups.more()
  const { items, status } = logic.groups
  const before = items.value
  logic.inputValue.value = '"云锦"'
  // Both ways in must refuse the quoted text, and the tab must stay at 0 although 2 was tapped.
  for (const tap of [logic.search, () => logic.choose(2)]) {
    tap()
    expect(await answerDialog()).toBe(forbiddenText)
    expect([items.value, status.value, logic.tabnum.value]).toEqual([before, 'end', 0])
  }
})
