/*
 * Checks the station list with a fixed position, from the first load through the choice of a
 * category and a brand, and checks one conversion of Baidu coordinates against known figures.
 */
import { expect, test, vi } from 'vitest'
import { fromBaidu } from '@/common/mall/coordinates'
import { getPosition } from '@/platform/position'
import { openPage } from '@/testing/openPage'
import { useStore } from './store'

vi.mock('@/platform/position', () => ({ getPosition: vi.fn() }))

test('the nearest stations come first; another category forgets the brand', async () => {
  vi.mocked(getPosition).mockResolvedValue({ latitude: 31.1946, longitude: 121.4366 })
  const { logic } = openPage(useStore)
  const { list, fl, choose, chooseBrand } = logic
  const shown = () => list.items.value.map(({ name }) => name)
  // The pattern wants a digit right before the "m": "350m" passes, "1.2km" doesn't, so the first
  // station must be less than a kilometre away.
  await vi.waitFor(() => expect(list.items.value[0]?.distance).toMatch(/\dm$/))
  // `choose` works by place in this list, so the categories have to be there first.
  await vi.waitFor(() => expect(fl.value).toHaveLength(4))

  choose(0)
  await vi.waitFor(() => expect(shown()).toHaveLength(4))
  chooseBrand('暖衣计划')
  await vi.waitFor(() => expect(shown()).toEqual(['暖衣计划 · 康健社区站']))
  choose(2)
  // Three stations can appear only if the brand chosen above no longer narrows the list.
  await vi.waitFor(() => expect(shown()).toHaveLength(3))
})

test('a place of Baidu lies where other maps of China have it', () => {
  const { longitude, latitude } = fromBaidu('116.404', '39.915')
  expect([longitude.toFixed(6), latitude.toFixed(6)]).toEqual(['116.397627', '39.908657'])
})
