import { expect, test, vi } from 'vitest'
import { readList } from '@/common/readAnswer'
import { openPage } from '@/testing/openPage'
import { useLuxuryGoodsSearch } from './luxuryGoodsSearch'

test('an emptied field brings all brands back, also those that only a tab has narrowed', async () => {
  const { logic } = openPage(useLuxuryGoodsSearch)
  void logic.groups.more()
  const names = () =>
    logic.groups.items.value.flatMap(({ brands }) => readList(brands).map(({ name }) => name))
  await vi.waitFor(() => expect(names().length).toBeGreaterThan(1))
  logic.inputValue.value = '云锦'
  logic.choose(2)
  await vi.waitFor(() => expect(names()).toEqual(['云锦珠宝 Yunjin']))
  logic.inputValue.value = ''
  await vi.waitFor(() => expect(names().length).toBeGreaterThan(1))
})
