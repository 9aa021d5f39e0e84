/*
 * Lists the pictures of the community by path: scenes, banners put together from shapes, and medal
 * icons for the ranks. A path is what the rest of the app asks for; `describePost`, for one, links
 * to `community/adPickup.png`, so renaming a key breaks that link.
 */
import type { Drawings } from '../core/drawing'
import { svg, write } from '../core/svg'
import { scenes } from './scenes'
import { bag, outdoors, stand } from './shapes'

/**
 * Later parts cover earlier ones: the landscape is stretched and moved up to fill the strip, then
 * come the shapes, and the two lines of text on top.
 */
const banner = (words: string, more: string, sky: string, content: string) =>
  svg(
    700,
    240,
    `<g transform="translate(0 -150) scale(1.17 1)">${outdoors(400, sky)}</g>${content}` +
      write(words, 40, 92, 46, 'font-weight="700"') +
      write(more, 40, 140, 27, 'opacity=".8"'),
  )

/**
 * The scenes are spread first, so an entry below wins over a scene with the same path.
 */
export const drawings: Drawings = {
  ...scenes,
  'community/adQuestions.png': banner(
    '邻居来答疑',
    '答一题，得3鹭鸟币',
    '#ffe3c4',
    stand('light-bulb', 430, 216, 110) + stand('people-hugging', 540, 222, 130),
  ),
  'community/questions.png': banner(
    '有问题，问邻居',
    '三个人里，总有一个人知道',
    '#ffd9cf',
    stand('people-hugging', 530, 222, 140),
  ),
  'community/adNews.png': banner(
    '官方动态',
    '旧衣去了哪里，都写在这里',
    '#d3edf9',
    stand('newspaper', 520, 216, 130),
  ),
  'community/adPickup.png': banner(
    '我也要整理衣柜',
    '在线预约，免费上门',
    '#fbe0dc',
    stand('delivery-truck', 480, 222, 170) + bag(410, 216, 74),
  ),
  'image/ali/quanzi/rank1.png': { kind: 'icon', subject: '1st-place-medal' },
  'image/ali/quanzi/rank2.png': { kind: 'icon', subject: '2nd-place-medal' },
  'image/ali/quanzi/rank3.png': { kind: 'icon', subject: '3rd-place-medal' },
}
