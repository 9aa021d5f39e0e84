/*
 * Checks how loadRegions fills in missing codes when the tree comes as a bare array, without an
 * envelope.
 */
import { expect, test, vi } from 'vitest'
import { loadRegions } from './regionTree'

test('regions without a code can be told apart by their names', async () => {
  const districts = [{ name: '西湖区', code: '330106' }]
  const tree = [
    { name: '浙江省', sub: [{ name: '杭州市', sub: districts }] },
    { name: '北京市', code: '110000', sub: [] },
  ]
  vi.mocked(fetch).mockResolvedValue(Response.json(tree))
  // A missing code takes the name; '110000' and the districts stay as they came.
  expect(await loadRegions('/file/tree.js')).toEqual([
    { name: '浙江省', code: '浙江省', sub: [{ name: '杭州市', code: '杭州市', sub: districts }] },
    { name: '北京市', code: '110000', sub: [] },
  ])
})
