/*
 * Pairs picture paths with drawings for the pages of a pickup order. Small helpers each hold one
 * layout and return SVG markup, with the subject, the words and the colour as their parameters.
 * The exported table calls them while the module loads, so its values are finished before anyone
 * asks for a picture, and whatever the helpers use must be declared above it. Some entries are
 * plain descriptions with a kind instead of markup. Spread entries from step add two paths at a
 * time.
 */
import { type Drawings, icon, title } from '../core/drawing'
import { place, svg, write } from '../core/svg'

/** A picture to choose by its subject and two lines of words. */
function choice(subject: string, words: string, more: string, colour: string): string {
  // Anchoring the text at its middle lets both lines be centred at x 160, half of the 320 width,
  // whatever their length.
  const middle = 'text-anchor="middle"'
  // Later shapes are painted over earlier ones, so the background comes first, then the pale
  // circle, then subject and words. The subject's 92, 60 and 136, read as left, top and side, put
  // its middle at 92 + 68 = 160 and 60 + 68 = 128, the centre of the circle. Moving one means
  // moving the other.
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
  // The words begin at x 24 and the subject spans 212 to 300, with its middle at 36 + 44 = 80,
  // half of the height. As the subject is painted last, it would cover words that reach that far,
  // so they have to stay short.
  return svg(
    320,
    160,
    `<rect width="320" height="160" rx="24" fill="${colour}"/>
    ${write(words, 24, 72, 32, 'font-weight="700"')}
    ${write(more, 24, 112, 24, 'opacity=".75"')}
    ${place(subject, 212, 36, 88)}`,
  )
}

/**
 * A subject of 56 set in by 20 has its middle at 48, the centre of the circle, which fills the
 * whole 96 square. The function faint uses the same measures, so a stage doesn't shift when its
 * picture changes from one to the other.
 */
const disc = (subject: string, colour: string) =>
  svg(96, 96, `<circle cx="48" cy="48" r="48" fill="${colour}"/>${place(subject, 20, 20, 56)}`)

/**
 * Marks what is over: the passed steps of the courier and the disc with the cross. It must stand
 * above the table, because step reads it while the table is being built.
 */
const plain = '#eae5e2'

/** A stage that isn't reached yet. */
const faint = (subject: string) =>
  svg(
    96,
    96,
    `<g opacity=".5"><circle cx="48" cy="48" r="48" fill="#fff"/>${place(subject, 20, 20, 56)}</g>`,
  )

/** One step of the courier's: as it is now, and as it was passed. */
function step(name: string, passed: string, subject: string): Drawings {
  // Both names are passed in full because the passed one can't be derived from the other by one
  // rule: one1 goes with one_no1, two with two_no, cancel with cancelno. The subject is the same
  // in both pictures, so the colour alone tells them apart.
  return {
    [`image/ali/wuliu/${name}.png`]: disc(subject, '#ffd3d6'),
    [`image/ali/wuliu/${passed}.png`]: disc(subject, plain),
  }
}

/** A big appliance; there is no illustration of most. */
function appliance(shape: string): string {
  // The shape is raw SVG markup that goes into the group as it is, in coordinates from 0 to 96.
  // Fill, stroke and line ends are inherited from the group, so a shape brings only its geometry
  // and all appliances look alike.
  return svg(
    96,
    96,
    `<rect width="96" height="96" rx="20" fill="#e2edff"/>
    <g fill="#fff" stroke="#5b7fb4" stroke-width="4" stroke-linejoin="round" stroke-linecap="round">${shape}</g>`,
  )
}

/** The pages of one pickup order, and what the booking success page shares with them. */
export const detailDrawings: Drawings = {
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
  'image/ali/jlshow/fw-bookhs.png': service('books', '旧书回收', '按重量计奖', '#fff0cf'),
  'image/ali/jlshow/fw-jdhs.png': service('television', '家电回收', '上门估价', '#e2edff'),
  'image/ali/qr/new/fw-sjhs.png': service('mobile-phone', '手机回收', '当天打款', '#eaf6ff'),
  'image/ali/jlshow/fw-hbgy.png': service('seedling', '环保公益', '看看进展', '#dff3ea'),
  'image/ali/jlshow/fw-zqyj.png': service('handshake', '赚取佣金', '成为合伙人', '#ffe8e6'),
  'image/ali/jlshow/fw-flgz.png': service('wrapped-gift', '福利规则', '奖励怎么发', '#f1eaff'),

  'image/ali/jlshow/status102.png': disc('motor-scooter', '#ffe0e2'),
  'image/ali/jlshow/status103.png': disc('delivery-truck', '#e2edff'),
  'image/ali/jlshow/status110.png': disc('cross-mark', plain),
  'image/ali/jlshow/statusother.png': disc('clipboard', '#ffeed2'),
  'image/ali/jlshow/info-clothes.png': icon('t-shirt'),
  'image/ali/jlshow/info-book.png': icon('books'),
  'image/ali/jlshow/appliance1.png': appliance(
    '<rect x="30" y="16" width="36" height="64" rx="5"/><path d="M30 40h36M38 25v7M38 48v10"/>',
  ),
  'image/ali/jlshow/appliance2.png': appliance(
    '<rect x="16" y="24" width="64" height="42" rx="5"/><path d="M36 78h24"/>',
  ),
  'image/ali/jlshow/appliance3.png': appliance(
    '<rect x="14" y="24" width="68" height="28" rx="6"/><path d="M24 42h48M30 62v8M48 62v12M66 62v8"/>',
  ),
  'image/ali/jlshow/appliance4.png': appliance(
    '<rect x="22" y="16" width="52" height="64" rx="6"/><circle cx="48" cy="52" r="16"/><path d="M32 26h8"/>',
  ),
  'image/ali/jlshow/certificate*': icon('scroll'),
  'image/ali/jlshow/zmg_redbag.png': icon('red-envelope'),
  'image/ali/zhimago/zfbRedBag.png': icon('red-envelope'),
  'image/ali/book/yuyue_money.png': icon('money-bag'),
  'image/ali/jilu/hhhz_qy.png': icon('gem-stone'),
  'image/ali/voluntaryYuyue/zs.png': icon('scroll'),
  'image/ali/yuyue/5270yuyue/wc_logo.png': icon('cooked-rice'),
  'image/ali/yuyue/ruler/new/xiaohonghua.png': icon('hibiscus'),
  'image/ali/yuyue/ruler/new/qysm_head_new.png': {
    kind: 'banner',
    subject: 'wrapped-gift',
    words: '权益说明',
    colour: '#ffdfe1',
    size: [600, 160],
  },
  'image/ali/Pwelfare/fufei/gy_equityThumb.png': svg(
    168,
    168,
    `<circle cx="84" cy="72" r="64" fill="#fff1d6" stroke="#ffb648" stroke-width="4"/>
    ${place('heart-hands', 46, 24, 76)}
    <rect x="8" y="112" width="152" height="44" rx="22" fill="#0b8f6b"/>
    ${write('现金捐公益', 84, 142, 26, 'text-anchor="middle" font-weight="700"', '#fff')}`,
  ),
  'puzzle/piece.png': icon('puzzle-piece'),

  'image/ali/jlshow/wl-dqj-on.png': disc('alarm-clock', '#fff'),
  'image/ali/jlshow/wl-ysz-on.png': disc('delivery-truck', '#fff'),
  'image/ali/jlshow/wl-ysz-off.png': faint('delivery-truck'),
  'image/ali/jlshow/wl-yqs-on.png': disc('check-mark-button', '#fff'),
  'image/ali/jlshow/wl-yqs-off.png': faint('check-mark-button'),
  ...step('one1', 'one_no1', 'memo'),
  ...step('two', 'two_no', 'handshake'),
  ...step('three', 'three_no', 'motor-scooter'),
  ...step('four', 'four_no', 'delivery-truck'),
  ...step('five', 'five_no', 'check-mark-button'),
  ...step('cancel', 'cancelno', 'cross-mark'),
}
