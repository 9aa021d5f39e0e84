/*
 * Checks that a page left open drops what it showed of one user once another logs in. The table
 * pairs each page's logic with words that appear in it for the first user. The test opens the
 * page, waits for those words in the text that `read` makes of the logic, changes the user and
 * waits until they are gone.
 */
import { expect, test, vi } from 'vitest'
import { type Ref, unref } from 'vue'
import { useAddress } from '@/pages/trade/address/address'
import { useMy } from '@/pages/home/my/my'
import { useRoomedit } from '@/pages/community/roomedit/roomedit'
import { useAreaList } from '@/pages/booking/areaList/areaList'
import { useMallordershow } from '@/pages/mall/mallordershow/mallordershow'
import { useOrder } from '@/pages/mall/order/order'
import { useJilu } from '@/pages/records/jilu/jilu'
import { useJlshow } from '@/pages/records/jlshow/jlshow'
import { useModifyInfo } from '@/pages/records/modifyInfo/modifyInfo'
import { useOrderWuli } from '@/pages/records/orderWuli/orderWuli'
import { useDraw } from '@/pages/rewards/draw/draw'
import { useCardPack } from '@/pages/rewards/drawlist/drawlist'
import { useGjzdetail } from '@/pages/rewards/gjzdetail/gjzdetail'
import { useGjzdraw } from '@/pages/rewards/gjzdraw/gjzdraw'
import { useMyzs } from '@/pages/achievements/myzs/myzs'
import { usePhonePay } from '@/pages/membership/phonePay/phonePay'
import { useMobilejilu } from '@/pages/trade/mobilejilu/mobilejilu'
import { logIn, logInByWeixin } from './logIn'
import { openPage } from './openPage'

/** Pages that show what is one's own, and words of the sample account's that stand there. */
const pages: [name: string, use: () => object, words: string, query?: Record<string, string>][] = [
  ['the address book', useAreaList, '漕溪北路398弄'],
  ['the records', useJilu, '4820716935102846'],
  ['a pickup', useJlshow, '漕溪北路398弄', { id: '4820716935102846' }],
  ['a change of a pickup', useModifyInfo, '漕溪北路398弄', { id: '4820716935102846' }],
  ['the way of a pickup', useOrderWuli, '9240573618812367', { id: '9240573618812367' }],
  ['an order of the mall', useMallordershow, '漕溪北路398弄', { itemid: '3305871942' }],
  ['a checkout', useOrder, '漕溪北路398弄', { itemid: '806' }],
  ['the personal centre', useMy, '13800000001'],
  ['the profile', useRoomedit, '1992-09-16'],
  ['the addresses for appliances', useAddress, '漕溪北路398弄'],
  ['the card draw', useDraw, '"times":4'],
  ['the card pack', useCardPack, '橘猫小满'],
  ['the lottery', useGjzdraw, '漕溪北路398弄'],
  ['a period of the lottery', useGjzdetail, '旧衣回收中奖卡', { actid: '5990000' }],
  ['the top-ups', usePhonePay, '13700000099'],
  ['the achievements', useMyzs, '"passport":"小鹭"'],
  ['sold phones', useMobilejilu, '620418350712946'],
]

/** All that a page's logic holds, as a text. */
function read(logic: object): string {
  // Objects met before are left out, so that a cycle cannot make `JSON.stringify` throw. Refs are
  // unwrapped on the way, and keys stay in the text: that is why words such as `"times":4` can be
  // looked for, where a bare 4 could match anything.
  const seen = new Set()
  return JSON.stringify(logic, (_, value: unknown) => {
    const held = unref(value as Ref<unknown>)
    if (typeof held !== 'object' || !held) return held
    if (seen.has(held)) return undefined
    seen.add(held)
    return held
  })
}

// Rows without a query pass undefined, which `openPage` turns into {}. The wait for the words must
// come before the change of user: on a page that never showed them, the last check would pass
// without proving anything.
test.each(pages)('%s goes with its user, whatever comes next', async (_, use, words, query) => {
  await logIn()
  const { logic } = openPage(use, query)
  await vi.waitFor(() => expect(read(logic)).toContain(words))
  // the next user's own answers are still on their way
  const serve = vi.mocked(fetch).getMockImplementation()!
  // Calls without "webln" in their address stay pending for good, so the old words can't vanish
  // merely because new data replaced them. `serve` is taken before the mock changes; looked up
  // inside it, it would be the mock itself and call itself without end.
  vi.mocked(fetch).mockImplementation(async (url, request) =>
    String(url).includes('webln') ? serve(url, request) : new Promise(() => {}),
  )
  // The page is neither closed nor opened again, so its logic has to let go of the old data by
  // itself.
  await logInByWeixin('somebody else')
  await vi.waitFor(() => expect(read(logic)).not.toContain(words))
})
