import { ref } from 'vue'
import type { Address } from '@rules/address'
import type { WeightBand } from '@rules/weights'
import { askQuestions, type Question } from '@/common/help/questions'
import { check } from '@/common/pickup/formChecks'
import type { PairTile } from '@/common/pickup/formTiles'
import { urlclick } from '@/common/routes'
import { addressBelow } from '@/platform/settings'

export const bookAgreement = '青鹭鸟用户图书回收协议'

export const bookBands: WeightBand[] = [
  { text: '5-30本', pieces: '约3-18KG' },
  { text: '30本以上', pieces: '约18KG以上' },
]

/** What the region check of an address asks, which isn't made without one. */
export const bookRegion = (address: Address | null) => (address ? { type: 'book' } : undefined)

/** Where books are collected, as addresses may write it. */
const provinces = new Set(
  `上海市 上海 浙江省 江苏省 安徽省 广东省 河北省 北京市 北京 天津市 四川省 重庆市 重庆 天津 湖北省
  山东省 湖南省 福建省 江西省 山西省 陕西省 辽宁省 吉林省 黑龙江省 河南省 海南省 贵州省 云南省`.split(
    /\s+/,
  ),
)

export const needsBookRegion = check(
  ({ address }) => !provinces.has(address?.province ?? ''),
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
