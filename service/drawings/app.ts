import type { Drawings } from './index'

/** Pictures that no single area owns. */
export const app: Drawings = {
  'ad/share.jpg': {
    kind: 'banner',
    subject: 't-shirt',
    words: '旧衣服，别扔',
    more: '免费上门回收',
  },
}
