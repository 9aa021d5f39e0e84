import { ref } from 'vue'
import type { Address } from '@rules/address'
import { pickupPrices } from '@rules/pickupPrices'
import { askQuestions, type Question } from '@/common/help/questions'
import { check } from '@/common/pickup/formChecks'
import type { PairTile } from '@/common/pickup/formTiles'
import { urlclick } from '@/common/routes'
import { addressBelow } from '@/platform/settings'

export const bookAgreement = '青鹭鸟用户图书回收协议'

/** What the region check of an address asks, which isn't made without one. */
export const bookRegion = (address: Address | null) => (address ? { type: 'book' } : undefined)

export const needsBookRegion = check(
  ({ address }) => !pickupPrices({ type: 'book', province: address?.province ?? '' }),
  '亲，您所在的城市还暂不支持书籍回收，我们会尽快开放，给您带来不便深感抱歉。',
)

/** Opens the list of places where couriers come. */
export function showCoverage(): void {
  urlclick(addressBelow('h5Base', '/announce/show-31.html'))
}

/** The questions that people ask about books, and the tile that opens them. `<questions-box>` shows them. */
export function useBookQuestions(lines: string[]) {
  const wt = ref<Question[]>([])

  /** Asks for the questions that come up often. */
  async function getWt(): Promise<void> {
    wt.value = (await askQuestions({ catname: '书籍常见问题' }, { refusal: false })) ?? []
  }

  const tile: PairTile = {
    title: '更多问题',
    lines,
    picture: 'image/ali/bookYueyue/moreWt_img.png',
    run: getWt,
  }
  return { wt, tile }
}
