/*
 * Maps the paths of pictures to descriptions of what to draw there: a plain icon, a coloured tile,
 * a banner with words or a title. The table is built once, when the module loads, and the pictures
 * of the member levels are computed and spread into it. The home area spreads it after its other
 * drawings, so a path that is in both takes the entry from here. Its advertisements for the
 * personal centre name ad/my.png and ad/my2.png, so those paths have to change in both places
 * together.
 */
import { memberGrade } from '../../rules/userInfo'
import { type Drawing, type Drawings, icon } from '../core/drawing'

/**
 * This has to stand above the table, which calls it while the module loads: a const arrow function
 * can't be used before its line has run. levelPictures may stand below because function
 * declarations are hoisted.
 */
const notice = (subject: string, colour: string): Drawing => ({
  kind: 'tile',
  subject,
  colour,
  size: [240, 180],
})

/** The personal centre and the messages. */
export const myDrawings: Drawings = {
  'image/ali/index/giftpao.png': icon('wrapped-gift'),
  'image/ali/index/giftbg.png': { kind: 'tile', colour: '#e0364b', size: [160, 72] },

  'image/ali/my/new_order.png': icon('package'),
  'image/ali/my/duihuanOrder_new.png': icon('shopping-bags'),
  'image/app/my/message.png': icon('envelope-with-arrow'),
  'image/app/my/kefu.png': icon('headphone'),
  'image/ali/my/wdcj/tree.png': icon('deciduous-tree'),
  'image/app/my/tree_m.png': icon('potted-plant'),
  'image/ali/my/def_zz.png': icon('scroll'),
  'image/ali/bill-mx/lnb.png': icon('coin'),

  'image/app/my/wodeshequ.png': icon('house-with-garden'),
  'image/app/my/gerenzhuye.png': icon('identification-card'),
  'image/ali/my/rubish.png': icon('wastebasket'),
  'image/app/my/wenjuandiaocha.png': icon('memo'),
  'image/app/my/hezuohuoban.png': icon('handshake'),
  'image/ali/my/lnzinto.png': icon('briefcase'),
  'image/app/my/fanzhazhongxin.png': icon('shield'),
  'image/app/my/xitongshezhi.png': icon('gear'),

  'image/app/my/menu_phone.png': {
    kind: 'banner',
    subject: 'mobile-phone',
    words: '话费充值',
    colour: '#e6f1ff',
    size: [330, 170],
  },
  'image/app/my/menu_hhr.png': {
    kind: 'banner',
    subject: 'handshake',
    words: '成为合伙人',
    colour: '#ffeeda',
    size: [330, 170],
  },
  'image/app/my/menu_fl.png': {
    kind: 'banner',
    subject: 'red-envelope',
    words: '签到福利',
    colour: '#ffe6e6',
    size: [330, 170],
  },
  'image/ali/my/wdcj/menu_hq.png': {
    kind: 'banner',
    subject: 'smiling-face-with-hearts',
    words: '加入粉丝群',
    colour: '#e4f6ec',
    size: [330, 170],
  },
  'image/ali/my/wdcj/tc.png': {
    kind: 'banner',
    subject: 'deciduous-tree',
    words: '减排这样算',
    more: '每公斤旧衣减3.6公斤',
    colour: '#e4f6ec',
    size: [620, 330],
  },
  'ad/my.png': {
    kind: 'banner',
    subject: 'backpack',
    words: '旧衣换书包',
    more: '送给山里的孩子',
    colour: '#dff3ea',
    size: [700, 200],
  },
  'ad/my2.png': {
    kind: 'banner',
    subject: 'books',
    words: '旧书也能寄',
    more: '免费上门，按重量计奖',
    colour: '#fff0d4',
    size: [700, 200],
  },
  'image/app/my/chunjifenduihuan.png': {
    kind: 'title',
    words: '会员专享兑换',
    colour: '#2b2625',
  },
  'image/ali/pagesvip/qbj_butImg.png': { kind: 'title', words: '去保级', colour: '#6b4314' },
  'image/ali/pagesvip/qlq_butImg2.png': { kind: 'title', words: '去领取', colour: '#6b4314' },
  'image/ali/pagesvip/viplog_img.png': icon('crown'),

  'image/ali/pagesvip/updown/up_title.png': { kind: 'title', words: '恭喜您', colour: '#e8963a' },
  'image/ali/pagesvip/updown/fireworks_flower.png': icon('party-popper'),
  'image/ali/pagesvip/updown/fireworks_line.png': icon('sparkles'),
  'image/ali/pagesvip/updown/lightpoint.png': icon('sparkles'),
  'image/ali/pagesvip/updown/light_line.png': icon('glowing-star'),
  'image/ali/pagesvip/viplevel_downHeadimg.png': icon('crying-face'),
  'image/ali/pagesvip/viplevel_down_yfimg.png': icon('t-shirt'),
  ...levelPictures(),

  'image/ali/message/system.png': icon('bell'),
  'image/ali/message/order.png': icon('delivery-truck'),
  'image/ali/message/activity.png': icon('party-popper'),
  'image/ali/message/interaction.png': icon('love-letter'),
  'image/ali/message/clean_new.png': icon('broom'),
  'message/season.png': notice('coat', '#e3f0ff'),
  'message/holiday.png': notice('calendar', '#ffe9e4'),
  'message/school.png': notice('backpack', '#e2f6ea'),
  'message/classroom.png': notice('school', '#fff0cf'),
  'message/student.png': notice('graduation-cap', '#e3ecff'),
  'message/mall.png': notice('shopping-bags', '#fff0cf'),
  'message/welcome.png': notice('waving-hand', '#ffe9e4'),
}

/**
 * Makes two pictures for each level, its icon and its title. The numbers in the paths start at 1
 * while the index starts at 0: seedling at index 0 gives up_v1.png and up_title_v1.png, and crown
 * at index 5 gives up_v6.png and up_title_v6.png.
 */
function levelPictures(): Drawings {
  // The position decides the level, so putting a subject in the middle would shift the pictures of
  // all later levels. Another one at the end also asks memberGrade for the title of level 7.
  const subjects = ['seedling', 'herb', 'sports-medal', 'trophy', 'gem-stone', 'crown']
  const folder = 'image/ali/pagesvip/updown'
  // flatMap takes away one level of nesting only, so the two pairs of path and drawing stay whole,
  // as Object.fromEntries needs them.
  return Object.fromEntries(
    subjects.flatMap((subject, index) => [
      [`${folder}/up_v${index + 1}.png`, icon(subject)],
      [
        `${folder}/up_title_v${index + 1}.png`,
        { kind: 'title', words: memberGrade(index + 1).title, colour: '#b5651d' },
      ],
    ]),
  )
}
