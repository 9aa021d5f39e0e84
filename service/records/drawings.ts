/*
 * Pairs picture paths with drawings for the records tab and for the rating of a pickup. An entry
 * is an icon named by its subject, a description with a kind such as tile or banner, or SVG markup
 * put together here. The table is built while the module loads, so the path prefixes and the
 * button helper have to be declared above it. The records area merges it with two other tables,
 * where a path that appears twice would take the later drawing.
 */
import { type Drawings, icon } from '../core/drawing'
import { svg, write } from '../core/svg'

/**
 * A corner radius of 46 is half the height of 92, which makes both ends half circles. The words
 * follow the rectangle in the markup because the later element is painted on top; the other way
 * round they would be hidden.
 */
const button = (words: string, colour: string) =>
  svg(
    360,
    92,
    `<rect width="360" height="92" rx="46" fill="${colour}"/>` +
      write(words, 200, 57, 32, 'text-anchor="middle" font-weight="700"', '#fff'),
  )

/**
 * Has no slash at the end, since each key below adds its own.
 */
const jilu = 'image/ali/jilu'
/**
 * Built on the prefix above, so a change there moves the rating pictures as well.
 */
const rating = `${jilu}/evaluate`

/** The records tab, and the rating of a pickup. */
export const drawings: Drawings = {
  [`${jilu}/clothes_*`]: icon('t-shirt'),
  [`${jilu}/books_*`]: icon('books'),
  'image/ali/appliances/appliances_*': icon('television'),
  [`${jilu}/comeImg/app.png`]: icon('mobile-phone'),
  [`${jilu}/comeImg/wx.png`]: icon('speech-balloon'),
  [`${jilu}/comeImg/ali.png`]: icon('credit-card'),
  [`${jilu}/comeImg/*`]: icon('delivery-truck'),
  [`${jilu}/double_tag.png`]: { kind: 'tile', colour: '#ffe2ad', size: [100, 36] },
  [`${jilu}/redPacket .png`]: icon('red-envelope'),
  [`${jilu}/redPacketBig.png`]: icon('red-envelope'),
  [`${jilu}/welfare2.png`]: icon('wrapped-gift'),
  [`${jilu}/gift.png`]: icon('wrapped-gift'),
  [`${jilu}/publicBenefit.png`]: icon('heart-hands'),
  [`${jilu}/hs_nothing.png`]: icon('package'),
  [`${jilu}/dh_nothing.png`]: icon('shopping-bags'),
  'image/ali/share/new/jl_share.jpg': {
    kind: 'banner',
    subject: 't-shirt',
    words: '我回收了旧衣服',
    more: '2小时免费上门',
    colour: '#ffe4df',
    size: [500, 400],
  },
  'image/ali/share/new/jl_share_jb.png': icon('coin'),

  [`${rating}/pj_logo.png`]: icon('smiling-face-with-hearts'),
  [`${rating}/def_bad.png`]: icon('disappointed-face'),
  [`${rating}/bad_con.png`]: icon('disappointed-face'),
  [`${rating}/bad_bubble.png`]: icon('sweat-droplets'),
  [`${rating}/def_average.png`]: icon('slightly-smiling-face'),
  [`${rating}/average_con.png`]: icon('slightly-smiling-face'),
  [`${rating}/average_shou.png`]: icon('thumbs-up'),
  [`${rating}/def_positive.png`]: icon('star-struck'),
  [`${rating}/positive_con.png`]: icon('star-struck'),
  [`${rating}/positive_hua.png`]: icon('sunflower'),
  [`${rating}/pj_successText.png`]: { kind: 'title', words: '评价成功', colour: '#e0364b' },
  [`${rating}/guang_bg.png`]: icon('sparkles'),
  [`${rating}/bad_dio_con.png`]: icon('folded-hands'),
  [`${rating}/bad_dio_ls.png`]: icon('crying-face'),
  [`${rating}/bad_dio_water.png`]: icon('droplet'),
  [`${rating}/bad_dio_sorry.png`]: icon('broken-heart'),
  [`${rating}/average_dio_con.png`]: icon('smiling-face-with-smiling-eyes'),
  [`${rating}/average_dio_hua.png`]: icon('bouquet'),
  [`${rating}/average_dio_lh.png`]: icon('wrapped-gift'),
  [`${rating}/average_dio_yanhua.png`]: icon('party-popper'),
  [`${rating}/average_dio_zb.png`]: icon('thumbs-up'),
  [`${rating}/positive_dio_con.png`]: icon('smiling-face-with-hearts'),
  [`${rating}/positive_dio_eye.png`]: icon('sparkling-heart'),
  [`${rating}/positive_dio_lnb*`]: icon('coin'),
  [`${rating}/positive_dio_lq.png`]: button('领取鹭鸟币', '#ff6375'),
  [`${rating}/positive_dio_yl.png`]: button('已领取', '#a89d98'),

  'image/ali/mall/slh.png': svg(
    80,
    80,
    [22, 40, 58].map((x) => `<circle cx="${x}" cy="40" r="6" fill="#a89d98"/>`).join(''),
  ),
}
