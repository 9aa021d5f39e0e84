/*
 * Shares an article through a path to the main page that carries its `itemid`.
 */
import { myShare } from '@/common/api'
import { globalState } from '@/common/state'

export function shareArticle(itemid: string): Promise<boolean> {
  const summary = '旧衣服不要扔,助力环保零抛弃'
  const image = `${globalState.config}/ad/share.jpg`
  return myShare(`pages/main/main?itemid=${itemid}`, '青鹭鸟旧衣服回收', summary, image)
}
