import { computed, watch } from 'vue'
import { isCode } from '@rules/codes'
import { tell } from '@/platform/dialogs'
import { back } from '@/platform/pages'
import { readList } from '../readAnswer'
import { useFreshAnswer } from '../useFreshAnswer'
import type { GoodsAnswer } from './goods'

/** The goods of a page of their own. From what is on sale no more, the page leads back. */
export function useGoods(ask: () => Promise<GoodsAnswer | undefined>) {
  const goods = useFreshAnswer(async () => {
    const found = await ask()
    return found?.show && found
  })
  const main = computed(() => goods.answer.value?.show)
  const isGone = () => main.value && !isCode(main.value.status, 3)
  watch(isGone, async (isOver) => {
    if (!isOver) return
    await tell('此商品已下架，无法购买！', { confirm: '我知道了' })
    await back()
  })
  return { ...goods, main, options: computed(() => readList(goods.answer.value?.attrs)) }
}
