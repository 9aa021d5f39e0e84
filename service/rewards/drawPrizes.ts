import type { Drawings } from '../core/drawing'
import { place, svg, write } from '../core/svg'
import { couponKinds } from '../mall/couponKinds'
import { findGoods, type Goods } from '../mall/goods'

/** What a card can hide: goods, coins, a coupon of the mall, or a card that doubles a pickup's coins. */
export interface DrawPrize {
  id: string
  title: string
  picture: string
  /** how its picture is drawn */
  subject: string
  words: string
  goods?: Goods
  coins?: number
  /** its name among the mall's */
  coupon?: string
}

type GoodsId = Parameters<typeof findGoods>[0]

/** The goods of each member level's pool, with what their pictures show. */
const goodsByLevel: [id: GoodsId, subject: string, words: string][][] = [
  [
    [862, 'badges', '鹭鸟徽章'],
    [831, 'coasters', '吸水杯垫'],
    [802, 'folded-cloths', '洗碗布'],
  ],
  [
    [832, 'soap', '洗衣皂'],
    [833, 'chopsticks', '天然竹筷'],
    [861, 'canvas-bag', '帆布袋'],
  ],
  [
    [835, 'teddy-bear', '毛绒小熊'],
    [834, 'socks', '纯棉袜'],
    [837, 'potted-plant', '桌面绿植'],
  ],
  [
    [840, 'desk-lamp', '小台灯'],
    [803, 'umbrella', '折叠伞'],
    [839, 'glass-cup', '双耳杯'],
  ],
  [
    [842, 'computer-mouse', '静音鼠标'],
    [841, 'backpack', '双肩包'],
    [804, 'thermos', '保温杯'],
  ],
  [
    [843, 'headphone', '蓝牙耳机'],
    [822, 'speaker', '蓝牙音箱'],
    [844, 'chair', '露营椅'],
  ],
]

/** The nine cards of each pool. */
const pools = goodsByLevel.map((row, index) => {
  const level = index + 1
  const prize = (number: number, rest: Omit<DrawPrize, 'id' | 'picture'>): DrawPrize => {
    const id = String(level * 10 + number)
    return { id, picture: `draw/prize${id}.png`, ...rest }
  }
  const coins = (number: number, count: number) =>
    prize(number, {
      title: `${count}鹭鸟币`,
      subject: 'coin',
      words: `${count}鹭鸟币`,
      coins: count,
    })
  const coupon = (number: number, name: string, words: string) =>
    prize(number, { title: couponKinds[name].title, subject: 'ticket', words, coupon: name })

  return {
    cards: [
      ...row.map(([id, subject, words], number) => {
        const goods = findGoods(id)
        return prize(number + 1, { title: goods.title, subject, words, goods })
      }),
      coins(4, 5 * level),
      coins(5, 10 * level),
      coins(6, 20 * level),
      coupon(7, 'reading', '满40减8元'),
      coupon(8, 'kitchen', '满30减6元'),
      prize(9, { title: '鹭鸟币翻倍卡', subject: 'glowing-star', words: '翻倍卡' }),
    ],
    /** lies under none of the nine cards */
    extra: coins(0, 2),
  }
})

export const poolOf = (level: number) => pools[level - 1]

/** Drawn with their words, since a card shows nothing else. */
export const prizeDrawings: Drawings = Object.fromEntries(
  pools
    .flatMap(({ cards, extra }) => [...cards, extra])
    .map(({ picture, subject, words }) => [
      picture,
      svg(
        200,
        200,
        `<rect width="200" height="200" rx="24" fill="#fff6e4"/>${place(subject, 46, 20, 108)}
        ${write(words, 100, 176, 28, 'text-anchor="middle" font-weight="600"', '#8a3b1a')}`,
      ),
    ]),
)
