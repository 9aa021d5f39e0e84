/*
 * Keeps the pictures of the group-buying pages under the paths they are asked for by. An entry is
 * either a banner described by its words, colour and size, or a finished svg made here by steps or
 * late. Both helpers run once, when the module loads.
 */
import type { Drawings } from '../core/drawing'
import { place, svg, write } from '../core/svg'

const middle = 'text-anchor="middle"'

/** How a group buy goes, step by step. */
const steps = svg(
  690,
  170,
  [
    ['shopping-bags', '选好商品'],
    ['yen-banknote', '付款开团或参团'],
    ['busts-in-silhouette', '邀请好友'],
    ['delivery-truck', '成团发货'],
  ]
    .map(([subject, words], index) => {
      // The centres fall at 90, 260, 430 and 600, which leaves 90 on both sides of the 690. A
      // fifth step would need a wider drawing.
      const x = 90 + index * 170
      const arrow = `<path d="M${x + 78} 56l12 12-12 12" fill="none" stroke="#c9bdb9" stroke-width="5"/>`
      const caption = write(words, x, 146, 24, middle)
      // The picture is 76 wide, so x - 38 centres it over its caption. The last step has no arrow,
      // as nothing follows it.
      return place(subject, x - 38, 28, 76) + caption + (index < 3 ? arrow : '')
    })
    .join(''),
)

const late = (subject: string) =>
  svg(320, 240, `<circle cx="160" cy="120" r="112" fill="#ffe6e1"/>${place(subject, 92, 52, 136)}`)

export const groupDrawings: Drawings = {
  'home/group.png': {
    kind: 'banner',
    subject: 'shopping-bags',
    words: '好物拼团',
    more: '叫上邻居一起买，每样都省一点',
    colour: '#ffd0c4',
    size: [702, 200],
  },
  'image/ali/mall/banner.jpg': {
    kind: 'banner',
    subject: 'shopping-bags',
    words: '一起拼，更便宜',
    more: '两人起成团，全场包邮',
    colour: '#ffc4b8',
    size: [750, 300],
  },
  'image/ali/pintuan/zuhe.png': steps,
  'image/ali/mall/sy.png': late('hourglass-done'),
  'image/ali/mall/gwcsy.png': late('busts-in-silhouette'),
  'image/ali/qiandao/banner4.png': {
    kind: 'banner',
    subject: 'party-popper',
    words: '',
    colour: '#ff8d75',
    size: [750, 240],
  },
}
