/*
 * Maps the picture paths of the booking pages to descriptions of what to draw: icons, coloured
 * words, tiles and wide banners. Nothing is drawn here; an entry only names its kind, subject,
 * words, colours and, for banners, a size in width and height. Three small helpers shorten the
 * entries that repeat, and a function at the end builds the heads of the old-for-new offers, which
 * are spread into the same table. The booking area merges this table with the one for the page
 * after a booking, and since that one is spread later, it wins where both hold the same path.
 */
import type { Drawing, Drawings } from '../core/drawing'

/**
 * These three helpers are constants, unlike `renewalBanners`, so they have to stand above the
 * table, which calls them as soon as the module loads.
 */
const icon = (subject: string): Drawing => ({ kind: 'icon', subject })
/**
 * Left out, the colour is the dark default, as for '取件信息'; the couriers' names and the words on
 * buttons bring their own.
 */
const title = (words: string, colour = '#2b2625'): Drawing => ({ kind: 'title', words, colour })
/**
 * The result is of the kind 'tile': a subject on a coloured ground, without words. The name of the
 * gift therefore has to come from elsewhere on the page.
 */
const gift = (subject: string, colour: string): Drawing => ({ kind: 'tile', subject, colour })

/** The booking pages. */
export const drawings: Drawings = {
  'image/ali/yuyue/header_new.png': {
    kind: 'banner',
    subject: 't-shirt',
    words: '旧衣服，上门收',
    more: '免运费 · 称重后当天到账',
    colour: '#ffdfe1',
    size: [750, 216],
  },
  'image/ali/yuyue-icon1.png': icon('seedling'),
  'image/ali/yuyue/5270yuyue/hsStandardImg.png': {
    kind: 'banner',
    subject: 'jeans',
    colour: '#fff0cf',
    size: [702, 104],
  },

  'image/ali/yuyue_title/qjxx.png': title('取件信息'),
  'image/ali/yuyue_title/hsjl.png': title('回收奖励'),
  'image/ali/yuyue_title/clyqx.png': title('处理与去向'),
  'image/ali/yuyue_title/yhpj.png': title('用户评价'),
  'image/ali/yuyue/sf.png': title('顺丰'),
  'image/ali/yuyue/jd.png': title('京东', '#d7262b'),
  'image/ali/yuyue/db.png': title('德邦', '#2457a8'),
  'image/ali/yuyue/icon_dz.png': icon('round-pushpin'),
  'image/ali/yuyue/icon_sj.png': icon('alarm-clock'),
  'image/ali/yuyue/icon_zl.png': icon('balance-scale'),
  'image/ali/yuyue/icon_bz.png': icon('memo'),

  'image/ali/yuyue/5270yuyue/lnb_logo.png': icon('coin'),
  'image/ali/yuyue/5270yuyue/xj_logo.png': icon('money-bag'),
  'image/ali/yuyue/5270yuyue/zzs_logo.png': icon('graduation-cap'),
  'image/ali/yuyue/5270yuyue/lldw_logo.png': icon('dog-face'),
  'image/ali/yuyue/5270yuyue/ss_logo.png': icon('books'),
  'image/ali/yuyue/5270yuyue/axzl_logo.png': icon('backpack'),
  'image/ali/yuyue/5270yuyue/pt_banner.png': {
    kind: 'banner',
    subject: 'recycling-symbol',
    words: '每一件都有去处',
    more: '分拣 · 消毒 · 再利用',
    colour: '#dff3ea',
    size: [646, 220],
  },
  'image/ali/bookYueyue/kfImg.png': icon('headphone'),
  'image/ali/yybg3.png': icon('wrapped-gift'),

  'image/ali/yuyue/addPrice/addPriceBg.png': {
    kind: 'title',
    words: '首单加赠200鹭鸟币',
    colour: '#d42c40',
  },
  'image/ali/yuyue/addPrice/addPriceDoll.png': icon('coin'),
  'image/ali/yuyue/addPrice/addPriceStar.png': icon('sparkles'),
  'image/ali/yuyue/addPrice/addBtnUse.png': title('立即使用', '#fff'),
  'image/ali/yuyue/addPrice/addPriceLogin.png': title('登录领取', '#fff'),

  'image/ali/newyuyue/tips.png': title('温馨提示'),
  'image/ali/newyuyue/address.png': title('收货地址'),
  'image/ali/newyuyue/shipping.png': title('发货说明'),
  'image/ali/newyuyue/bubble.png': title('鹭鸟币加倍中', '#d42c40'),
  'image/ali/newyuyue/nft.png': icon('puzzle-piece'),
  'image/ali/newyuyue/ended.png': icon('hourglass-done'),
  'renewals/steps.png': {
    kind: 'banner',
    subject: 'delivery-truck',
    words: '寄旧衣，换新品',
    more: '预约 · 上门 · 称重 · 发货',
    colour: '#fff',
    size: [750, 420],
  },
  ...renewalBanners(),
  'image/ali/recycleRule/head.png': {
    kind: 'banner',
    subject: 'wrapped-gift',
    words: '旧衣换好礼',
    more: '重量达标，礼品到家',
    colour: '#ffdfe1',
    size: [750, 300],
  },
  'renewals/7101.png': gift('shopping-bags', '#dcf3ea'),
  'renewals/7102.png': gift('bathtub', '#ffeddc'),
  'renewals/7103.png': gift('package', '#e2edff'),
  'renewals/7104.png': gift('roll-of-paper', '#ffe8e8'),
  'renewals/7105.png': gift('closed-umbrella', '#efe6ff'),
  'renewals/7106.png': gift('bento-box', '#def2f4'),
  'renewals/7107.png': gift('gloves', '#ffeedd'),
  'renewals/7108.png': gift('herb', '#eaf6dc'),
  'renewals/7109.png': gift('open-book', '#fff0d6'),
  'renewals/7110.png': gift('bathtub', '#e3eefb'),
  'renewals/7111.png': gift('teapot', '#e2edff'),
}

/**
 * Being a function declaration, this is hoisted, so the table above can call it before its place
 * in the module is reached; as a constant it would throw there. A path repeated in its result
 * would replace an entry above the spread and give way to one below it.
 */
function renewalBanners(): Drawings {
  // All four parameters are strings, so the compiler can't notice two that are swapped: the large
  // words come first, then the smaller line, the subject and the ground's colour. The size is
  // shared, so a change to it reaches every head at once.
  const banner = (words: string, more: string, subject: string, colour: string): Drawing => ({
    kind: 'banner',
    words,
    more,
    subject,
    colour,
    size: [750, 300],
  })
  // The number in a path ties a head to the gift tile of the same number: `head7104.png` goes with
  // `7104.png`, and both show a roll of paper. The weights are only words in the picture, so
  // changed terms of an offer have to be changed here too.
  return {
    'renewals/head7101.png': banner('旧衣换购物袋', '满5公斤免费换', 'shopping-bags', '#bfe9d8'),
    'renewals/head7102.png': banner('旧衣换毛巾', '满8公斤免费换', 'soap', '#ffdcbd'),
    'renewals/head7103.png': banner('旧衣换收纳箱', '满12公斤免费换', 'package', '#cbdfff'),
    'renewals/head7104.png': banner('旧衣换抽纸', '满5公斤付邮换', 'roll-of-paper', '#ffd3d3'),
    'renewals/head7105.png': banner('旧衣换雨伞', '满10公斤免费换', 'closed-umbrella', '#dccbff'),
    'renewals/head7106.png': banner('旧衣换饭盒', '满15公斤免费换', 'bento-box', '#c3e6ea'),
    'renewals/head7107.png': banner('旧衣换手套', '满5公斤付邮换', 'gloves', '#ffdcbd'),
    'renewals/head7108.png': banner('旧衣换香片', '满5公斤付邮换', 'herb', '#d6ecbe'),
    'renewals/head7109.png': banner('旧衣换绘本', '满8公斤付邮换', 'open-book', '#ffe2b0'),
    'renewals/head7110.png': banner('旧衣换地垫', '满8公斤付邮换', 'bathtub', '#cadff7'),
  }
}
