/*
 * Builds the table that leads from a picture's path to its drawing, which is either SVG text or a
 * short description with a kind, words and colours. Small builders lay out the recurring shapes
 * with fixed coordinates, and the tables below call them while the module loads. A builder held in
 * a const must therefore stand above the first table that uses it. Several paths are numbered from
 * an array index, so the order of those arrays decides which file shows what. The export at the
 * end merges the tables into one.
 */
import { type Drawings, icon } from '../core/drawing'
import { drawCode } from '../core/qrCode'
import { place, svg, write } from '../core/svg'
import { shareDrawings } from './materials'

/**
 * With this anchor the x given to write is the centre of the words, not their left edge: 375
 * centres a heading on a strip 750 wide.
 */
const middle = 'text-anchor="middle"'
const bold = 'font-weight="700"'

/**
 * The subject names the picture to place, the title is the bold line beside it, and the text is
 * the smaller line below.
 */
type Item = [subject: string, title: string, text: string]

/** A strip of a long picture: a heading, and what it is about, line by line. */
function strip(title: string, items: Item[], ground: string, ink: string): string {
  // Each item takes 150: a card 130 high and a gap of 20. Three items give 580, with cards
  // starting at 110, 260 and 410; the last ends at 540, which leaves 40 below it, as one item does
  // with a height of 280.
  const height = 130 + items.length * 150
  const rows = items.map(([subject, head, text], index) => {
    const top = 110 + index * 150
    return `<rect x="40" y="${top}" width="670" height="130" rx="24" fill="#fff"/>
      ${place(subject, 66, top + 25, 80)}
      ${write(head, 172, top + 56, 32, bold, ink)}${write(text, 172, top + 98, 25, '', '#6d6160')}`
  })
  return svg(
    750,
    height,
    `<rect width="750" height="${height}" fill="${ground}"/>
    ${write(title, 375, 72, 42, `${middle} font-weight="800"`, ink)}${rows.join('')}`,
  )
}

/** The head of a long picture. */
function cover(
  [title, line, note = '']: [string, string, string?],
  subjects: [string, string, string],
  [from, to]: [string, string],
  height = 440,
): string {
  // Words and subjects are placed by shares of the height, so they move with it: at 440 the
  // title's baseline is at 149.6 and the two lines follow 62 and 112 lower. Setting x2 to 0 makes
  // the gradient run straight down; left out, it would default to 100% and slant. The circles
  // reach past the edges on purpose of the layout and are cut off there.
  return svg(
    750,
    height,
    `<defs><linearGradient id="sky" x2="0" y2="1"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient></defs>
    <rect width="750" height="${height}" fill="url(#sky)"/>
    <circle cx="640" cy="110" r="170" fill="#fff" opacity=".16"/><circle cx="70" cy="${height - 30}" r="130" fill="#fff" opacity=".14"/>
    ${write(title, 48, height * 0.34, 62, 'font-weight="800"', '#fff')}
    ${write(line, 48, height * 0.34 + 62, 32, '', '#fff')}
    ${write(note, 48, height * 0.34 + 112, 26, 'opacity=".9"', '#fff')}
    ${place(subjects[0], 500, height * 0.4, 200)}${place(subjects[1], 420, height * 0.66, 100)}${place(subjects[2], 620, height * 0.22, 84)}`,
  )
}

/**
 * The const assertion makes this a pair of exactly two strings, which lets it be spread into the
 * last two parameters of strip; TypeScript would reject a plain string array there.
 */
const blue = ['#e8eeff', '#2b49d6'] as const

/**
 * The order matters: captainPictures numbers these from lnz_gl01 to lnz_gl05 by index, and gives
 * the fourth a png ending, the others jpg. Inserting or moving a strip therefore changes which
 * path shows it. The rates in the words are plain text and don't follow the constants used for the
 * accounts.
 */
const captainGuide: string[] = [
  cover(
    ['鹭鸟长攻略', '邀好友回收旧衣', '每公斤得5枚鹭鸟币'],
    ['people-hugging', 'coin', 'sparkles'],
    ['#4366ff', '#8aa2ff'],
  ),
  strip(
    '三步开始赚取',
    [
      ['clipboard', '1. 复制邀请码', '在鹭鸟长中心点“我的邀请码”'],
      ['incoming-envelope', '2. 发给好友', '好友在【我的】里填写邀请码'],
      ['delivery-truck', '3. 好友下单回收', '称重以后，鹭鸟币自动到账'],
    ],
    ...blue,
  ),
  strip(
    '这样邀请更容易',
    [
      ['maple-leaf', '换季的时候', '大家都在整理衣柜，提醒一句就好'],
      ['houses', '小区和公司的群', '一起约，一起装袋，省时又省力'],
      ['camera', '晒一晒自己的订单', '真实的回收记录，比广告更有用'],
    ],
    ...blue,
  ),
  strip(
    '收益可以怎么用',
    [
      ['money-bag', '提现到微信或支付宝', '100枚鹭鸟币等于1元'],
      ['shopping-bags', '在商城换购好物', '鹭鸟币可以直接抵扣'],
      ['red-heart', '捐给公益项目', '每一枚都有去处可查'],
    ],
    ...blue,
  ),
  strip(
    '请您留意',
    [
      ['balance-scale', '按实际称重计算', '取消的订单没有奖励'],
      ['bust-in-silhouette', '一位好友只在一个团队', '填写新的邀请码会离开原团队'],
      ['prohibited', '请不要虚假下单', '异常的好友不计入奖励'],
    ],
    ...blue,
  ),
]

const mentorText = '青鹭鸟合伙人导师 400-000-0000'

/**
 * The name goes into the code as well as under it, so each mentor's code differs. The frame is set
 * in by 6 because half of its 6 wide stroke falls outside the rectangle and would otherwise be cut
 * at the edge.
 */
const mentor = (name: string, colour: string) =>
  svg(
    480,
    560,
    `<rect width="480" height="560" rx="28" fill="#fff"/><rect x="6" y="6" width="468" height="548" rx="24" fill="none" stroke="${colour}" stroke-width="6"/>
    ${drawCode(`${mentorText} ${name}`, 70, 50, 340)}
    ${write(name, 240, 452, 38, `${middle} ${bold}`, colour)}
    ${write('扫码添加，手把手教您推广', 240, 502, 26, middle, '#6d6160')}`,
  )

/** A step of the tour through the partner centre: a bubble that points at what it is about. */
const tour = (subject: string, title: string, text: string) =>
  svg(
    560,
    180,
    `<rect width="560" height="180" rx="32" fill="#fff"/>${place(subject, 28, 40, 100)}
    ${write(title, 156, 82, 34, bold, '#c8402c')}${write(text, 156, 128, 25, '', '#6d6160')}`,
  )

/**
 * Three columns of 234 fill the width of 702.
 */
const steps = svg(
  702,
  190,
  `<rect width="702" height="190" rx="24" fill="#fff4e6"/>` +
    ['分享海报或链接', '好友下单回收', '佣金自动到账']
      .map((words, index) => {
        // The centres are 117, 351 and 585.
        const x = 117 + index * 234
        // Must keep the order of the words above, as both are matched by index.
        const subject = ['megaphone', 'delivery-truck', 'money-bag'][index]
        // The arrow sits on the border to the previous column, at 234 and 468; the first column
        // has none, since its index 0 is falsy.
        const arrow = index ? write('›', x - 117, 92, 56, middle, '#e58b3a') : ''
        return `${place(subject, x - 42, 28, 84)}${write(words, x, 154, 26, middle, '#7a4318')}${arrow}`
      })
      .join(''),
)

/**
 * Each inner list becomes one strip, hhrds1 to hhrds3, headed by the title at the same index in
 * mentorTitles. The second has two items and is 430 high, the others 280.
 */
const mentorGuide: Item[][] = [
  [['waving-hand', '您的专属导师', '推广中遇到问题，随时可以问']],
  [
    ['light-bulb', '教您写文案', '什么时候发，发什么，都有方法'],
    ['framed-picture', '给您配好图', '每周更新素材，拿来就能用'],
  ],
  [['mobile-phone', '长按保存下方二维码', '用微信扫一扫，添加导师']],
]
/**
 * Needs one title for each list in mentorGuide, in the same order.
 */
const mentorTitles = ['合伙人导师', '导师能帮您什么', '怎么联系导师']

/** An amount on a red packet's tile, bright when it can be claimed. */
const amount = (money: number, colour: string) =>
  svg(160, 64, write(`${money}元`, 80, 50, 46, `${middle} font-weight="800"`, colour))
/**
 * The first colour fills the body, the second the flap. The flap's sides end at y 70 and its curve
 * dips to 93 in the middle, so the coin centred at 92 sits on the tip like a seal.
 */
const packet = (from: string, to: string) =>
  svg(
    160,
    180,
    `<rect x="14" y="6" width="132" height="168" rx="16" fill="${from}"/><path d="M14 22a16 16 0 0 1 16-16h100a16 16 0 0 1 16 16v48q-66 46-132 0Z" fill="${to}"/>
    <circle cx="80" cy="92" r="26" fill="#ffd98a"/>${write('¥', 80, 104, 34, `${middle} ${bold}`, '#c8402c')}`,
  )

/**
 * Lines have baselines 44 apart from 412 on, so two end at 456. A fourth would be at 544, just
 * inside the height of 560, and a fifth would fall outside. Words aren't wrapped here; the caller
 * splits them.
 */
const packetBox = (title: string, lines: string[], subject = 'red-envelope') =>
  svg(
    600,
    560,
    `<rect width="600" height="560" fill="#ff5f3e"/><circle cx="300" cy="190" r="150" fill="#fff" opacity=".16"/>
    ${place(subject, 210, 90, 180)}${write(title, 300, 350, 44, `${middle} font-weight="800"`, '#fff')}
    ${lines.map((words, index) => write(words, 300, 412 + index * 44, 27, middle, '#ffe9d6')).join('')}`,
  )

/**
 * Makes three pictures for each amount; 20 gives 20.png, 20Active.png and dialog20.png. The return
 * type keeps each entry a pair of path and drawing, instead of a loose array of strings.
 */
const packets: Drawings = Object.fromEntries(
  [5, 20, 50].flatMap((money): [string, string][] => [
    [`image/app/recommend/${money}.png`, amount(money, '#a2827b')],
    [`image/app/recommend/${money}Active.png`, amount(money, '#e0364b')],
    [
      `image/app/recommend/dialog${money}.png`,
      packetBox(`离${money}元红包还差一点`, ['多邀请几位新人，', '您自己回收的重量也算在内']),
    ],
  ]),
)

/**
 * The guide's paths are built from the index plus one, so index 3 becomes lnz_gl04.png.
 */
const captainPictures: Drawings = {
  'message/team.png': { kind: 'tile', subject: 'people-hugging', colour: '#dfe6ff' },
  'image/ali/lnzCome/lnz_newRule.png': {
    kind: 'banner',
    subject: 'people-hugging',
    words: '鹭鸟长规则',
    more: '好友每回收1公斤，您得5枚鹭鸟币',
    colour: '#dfe6ff',
    size: [702, 180],
  },
  'image/ali/lnzCome/lnz_onlyImg.png': packetBox(
    '欢迎您，鹭鸟长',
    ['把邀请码发给第一位好友，', 'TA回收旧衣，您得鹭鸟币'],
    'party-popper',
  ),
  ...Object.fromEntries(
    captainGuide.map((picture, index) => [
      `image/ali/lnzCome/lnz_gl0${index + 1}.${index === 3 ? 'png' : 'jpg'}`,
      picture,
    ]),
  ),
}

const partnerPictures: Drawings = {
  'image/ali/hhrCenter/hhrCome_head_new.png': cover(
    ['青鹭鸟合伙人', '好友下单，您得一半', '0成本 0囤货 0售后'],
    ['handshake', 'money-bag', 'sparkles'],
    ['#ff6a4d', '#ffb36b'],
  ),
  'image/ali/hhrCenter/hhrCome_tag.png': svg(
    638,
    150,
    ['免费上门', '按重奖励', '正规分拣', '公益可选']
      .map((words, index) => {
        // Centres are 80, 240, 400 and 560, which leaves about the same margin on both sides of
        // the 638 wide picture.
        const x = 80 + index * 160
        // Matched to the words above by index, so both lists must change together.
        const subject = ['delivery-truck', 'coin', 'recycling-symbol', 'red-heart'][index]
        return `${place(subject, x - 38, 8, 76)}${write(words, x, 126, 28, middle, '#7a4318')}`
      })
      .join(''),
  ),
  'image/ali/hhrCenter/hhrComeCode1.png': mentor('青青导师', '#e5603a'),
  'image/ali/hhrCenter/hhrComeCode2.png': mentor('小禾导师', '#2f9e62'),
  'image/ali/hhrCenter/mentor.png': mentor('我的导师 青青', '#e5603a'),
  'image/ali/hhrCenter/hhrCome_btn.png': {
    kind: 'button',
    words: '立即加入合伙人',
    colour: '#f0503a',
  },
  'image/ali/hhrCenter/new/zqyj_step.png': steps,
  'image/ali/hhrCenter/new/wdcy.png': icon('busts-in-silhouette'),
  'image/ali/hhrCenter/new/tgsc.png': icon('framed-picture'),
  'image/ali/hhrCenter/new/tgm.png': icon('ticket'),
  'image/ali/hhrCenter/new/yjfx.png': icon('megaphone'),
  'image/ali/hhrCenter/new/hhrjc.png': icon('open-book'),
  'image/ali/hhrCenter/new/hhrds.png': icon('woman-teacher'),
  'image/ali/hhrCenter/new/gywm.png': svg(
    200,
    200,
    `<rect width="200" height="200" rx="56" fill="#ff8d75"/>${place('heron', 20, 18, 160)}`,
  ),
  'image/ali/hhrCenter/step1Img.png': tour(
    'megaphone',
    '一键分享',
    '发给微信好友，每来一位得0.1元',
  ),
  'image/ali/hhrCenter/step2Img.png': tour(
    'busts-in-silhouette',
    '我的成员',
    '看看谁来了，谁已经下单',
  ),
  'image/ali/hhrCenter/step3Img.png': tour('money-bag', '提现', '满10元就能提到微信或支付宝'),
  ...Object.fromEntries(
    mentorGuide.map((items, index) => [
      `image/ali/hhrCenter/new/hhrds${index + 1}.png`,
      strip(mentorTitles[index], items, '#fff1e8', '#c8402c'),
    ]),
  ),
}

/**
 * The two packet tiles share one shape and differ only in their colours, pale for the plain path
 * and bright for the Active one, as the amounts in packets do.
 */
const officerPictures: Drawings = {
  'home/recommend.png': {
    kind: 'banner',
    subject: 'red-envelope',
    words: '推荐官招募',
    more: '推荐好友，领50元现金',
    colour: '#ffe1da',
    size: [702, 200],
  },
  'image/app/recommend/bulb.png': icon('light-bulb'),
  'image/app/recommend/redPacket.png': packet('#e9cfc8', '#dcbab1'),
  'image/app/recommend/redPacketActive.png': packet('#f0503a', '#ff7a5e'),
  'image/app/recommend/dialogTips.png': packetBox('现在领，还是再等等？', [
    '每人只能领取一次红包，',
    '达到下一档，红包会更大',
  ]),
  ...packets,
}

/**
 * With spreads, a later table wins if a path occurs twice, so an entry from shareDrawings gives
 * way to one defined here.
 */
export const drawings: Drawings = {
  ...shareDrawings,
  ...captainPictures,
  ...partnerPictures,
  ...officerPictures,
}
