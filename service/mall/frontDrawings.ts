/*
 * Describes the pictures of the mall's front page and its order steps as icons, tall tiles and
 * wide banners, keyed by path. The pictures named in `frontAdvertisements` have their drawings
 * here under the same paths, so a path has to be changed in both places.
 */
import { type Drawing, type Drawings, icon } from '../core/drawing'

/**
 * For slot 72 of the advertisements, whose pictures stand upright; the size is width, then height.
 */
const tall = (subject: string, words: string, colour: string): Drawing => ({
  kind: 'tile',
  subject,
  words,
  colour,
  size: [310, 636],
})
/**
 * For slots 19, 35 and 73. `more` is the second line of words. The coin and notice banners are
 * written out below because they have no second line and need other heights, 150 and 140.
 */
const wide = (subject: string, words: string, more: string, colour: string): Drawing => ({
  kind: 'banner',
  subject,
  words,
  more,
  colour,
  size: [700, 220],
})

export const frontDrawings: Drawings = {
  'mall/step1.png': icon('mobile-phone'),
  'mall/step2.png': icon('balance-scale'),
  'mall/step3.png': icon('shopping-bags'),
  'mall/step4.png': icon('house-with-garden'),
  'mall/entry-all.png': icon('shopping-cart'),
  'mall/entry-renewal.png': icon('t-shirt'),
  'mall/entry-cards.png': icon('joker'),
  'mall/entry-own.png': icon('wrapped-gift'),
  'mall/entry-phone.png': icon('mobile-phone-with-arrow'),
  'mall/coins.png': {
    kind: 'banner',
    subject: 'coin',
    words: '旧衣变鹭鸟币，好物包邮带回家',
    colour: '#ffe2a3',
    size: [654, 150],
  },
  'mall/notice.png': {
    kind: 'banner',
    subject: 'loudspeaker',
    words: '下单前请核对规格和收货地址',
    colour: '#fff0df',
    size: [700, 140],
  },
  'mall/success.png': icon('check-mark-button'),
  'image/nogiftorder.png': icon('shopping-cart'),
  'mall/categories.png': wide('shopping-bags', '挑点喜欢的', '旧衣攒的鹭鸟币，都能用', '#ffd9d0'),
  'mall/ad-group.png': tall('shopping-bags', '好物拼团', '#ffd3c9'),
  'mall/ad-station.png': tall('convenience-store', '鹭鸟驿站', '#c9e8d9'),
  'mall/ad-group-wide.png': wide('shopping-bags', '好物拼团', '叫上邻居一起买更便宜', '#ffd0c4'),
  'mall/ad-bring.png': wide(
    'delivery-truck',
    '东西太多拿不动？',
    '预约快递小哥免费上门',
    '#d3e6ff',
  ),
  'mall/ad-coupons.png': wide(
    'admission-tickets',
    '优惠券天天领',
    '下单前先看看我的卡包',
    '#ffd9b8',
  ),
  'mall/ad-renewal.png': wide('t-shirt', '衣旧换新', '旧衣换好礼，快递上门取', '#bfe3d0'),
}
