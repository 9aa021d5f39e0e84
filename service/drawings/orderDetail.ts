/*
 * Describes the pictures of an order's pages in one table of addresses. Simple ones are
 * descriptions made by the icon and title helpers; cards that combine a subject with two lines of
 * words are composed here as SVG text by choice and service. Those two run while the table is
 * built, so their results are plain strings by the time it is exported.
 */
import type { Drawing, Drawings } from './index'
import { place, svg, write } from './svg'

/**
 * The subject is a name such as "coin"; several addresses may share one, as the coin does here.
 */
const icon = (subject: string): Drawing => ({ kind: 'icon', subject })
/**
 * The colour must be given here, since these titles have no common default.
 */
const title = (words: string, colour: string): Drawing => ({ kind: 'title', words, colour })

/** A picture to choose by its subject and two lines of words. */
function choice(subject: string, words: string, more: string, colour: string): string {
  // With this anchor, x is the middle of a line instead of its start, so 160 centres words of any
  // length on the 320 wide card.
  const middle = 'text-anchor="middle"'
  // The subject sits in the middle of the pale circle: 92 + 136 / 2 = 160 and 60 + 136 / 2 = 128.
  // Moving one means moving the other.
  return svg(
    320,
    360,
    `<rect width="320" height="360" fill="${colour}"/>
    <circle cx="160" cy="128" r="94" fill="#fff" opacity=".55"/>
    ${place(subject, 92, 60, 136)}
    ${write(words, 160, 278, 36, `${middle} font-weight="700"`)}
    ${write(more, 160, 322, 24, `${middle} opacity=".75"`)}`,
  )
}

/** A service of the operator's, as a small tile. */
function service(subject: string, words: string, more: string, colour: string): string {
  // The words start at 24 and the subject at 212, so about 188 units are left for text. Four
  // Chinese characters at size 32 take about 128; longer words would run under the subject, as
  // nothing wraps them.
  return svg(
    320,
    160,
    `<rect width="320" height="160" rx="24" fill="${colour}"/>
    ${write(words, 24, 72, 32, 'font-weight="700"')}
    ${write(more, 24, 112, 24, 'opacity=".75"')}
    ${place(subject, 212, 36, 88)}`,
  )
}

/** The pages of one pickup order, and what the booking success page shares with them. */
export const orderDetail: Drawings = {
  'image/ali/Pwelfare/task_5840/gy_titImg.png': title('这笔现金，也能帮到别人', '#d42c40'),
  'image/ali/Pwelfare/task_5840/tag_next.png': choice('money-bag', '现金归我', '可提现', '#fff0cf'),
  'image/ali/Pwelfare/task_5840/tag_nextwz.png': title('领现金', '#c93246'),
  'image/ali/Pwelfare/task_5840/gy_jbImg.png': svg(
    88,
    48,
    `<rect width="88" height="48" rx="24" fill="#0b8f6b"/>${write('公益', 20, 33, 24, 'font-weight="700"', '#fff')}`,
  ),
  'image/ali/Pwelfare/task_5840/tag_zzs.png': choice(
    'graduation-cap',
    '帮珍珠生上学',
    '捐学费，改变一生',
    '#e2edff',
  ),
  'image/ali/Pwelfare/task_5840/tag_dw.png': choice(
    'dog-face',
    '给流浪动物加餐',
    '捐口粮，守护生命',
    '#ffe9dc',
  ),
  'image/ali/Pwelfare/task_5840/tag_sell.png': choice(
    'books',
    '为乡村添新书',
    '捐书本，打开世界',
    '#dff3ea',
  ),

  'image/ali/qr/new/qr_bg.png': svg(
    750,
    320,
    `<defs><linearGradient id="g" x2="0" y2="1"><stop stop-color="#eb4956"/><stop offset="1" stop-color="#ff8d8d"/></linearGradient></defs>
    <rect width="750" height="320" fill="url(#g)"/>
    <circle cx="660" cy="30" r="170" fill="#fff" opacity=".1"/>
    <circle cx="60" cy="320" r="130" fill="#fff" opacity=".1"/>`,
  ),
  'image/ali/qr/new/qr_lnbadd.png': icon('coin'),
  'image/ali/qr/new/qr_hbadd.png': icon('money-bag'),
  'image/ali/qiandao/heronIcon.png': icon('coin'),
  'image/ali/jilu/moneyIcon_ff.png': icon('money-bag'),
  'image/ali/index/nl3.png': icon('seedling'),
  'image/ali/jlshow/fw-bookhs.png': service('books', '旧书回收', '按本计奖', '#fff0cf'),
  'image/ali/jlshow/fw-jdhs.png': service('television', '家电回收', '上门估价', '#e2edff'),
  'image/ali/jlshow/fw-hbgy.png': service('seedling', '环保公益', '看看进展', '#dff3ea'),
  'image/ali/jlshow/fw-zqyj.png': service('handshake', '赚取佣金', '成为合伙人', '#ffe8e6'),
  'image/ali/jlshow/fw-flgz.png': service('wrapped-gift', '福利规则', '奖励怎么发', '#f1eaff'),
}
