/*
 * A table from picture addresses to descriptions of what to draw, with no drawing done here. Each
 * entry names a kind, and the three helpers shorten the kinds that recur, while banners are
 * written out because their words, colours and sizes differ. The keys are the addresses under
 * which pictures are asked for, so a changed key leaves its page without that picture.
 */
import type { Drawing, Drawings } from './index'

/**
 * The return type keeps "icon" a literal; without it the kind would widen to string and no longer
 * fit a union of kinds.
 */
const icon = (subject: string): Drawing => ({ kind: 'icon', subject })
/**
 * Dark text unless a colour is given: title('顺丰') comes out in #2b2625. The button labels pass
 * white, which needs a coloured ground behind it.
 */
const title = (words: string, colour = '#2b2625'): Drawing => ({ kind: 'title', words, colour })
/**
 * Tiles carry no words, and the colour has no default, so each gift has to name its own.
 */
const gift = (subject: string, colour: string): Drawing => ({ kind: 'tile', subject, colour })

/** The booking pages. */
export const booking: Drawings = {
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

  'renewals/7101.png': gift('shopping-bags', '#dcf3ea'),
  'renewals/7102.png': gift('bathtub', '#ffeddc'),
  'renewals/7103.png': gift('package', '#e2edff'),
  'renewals/7104.png': gift('roll-of-paper', '#ffe8e8'),
}
