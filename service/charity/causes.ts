/** A cause that takes hearts and coins. */
export interface Cause {
  /** its family and number: "zz" for the plan that has but one */
  key: string
  /** the plan for students, the book club, crowd help, and the plan's first generation */
  family: 'zz' | 'sell' | 'crowd' | 'pearl'
  /**
   * When it is empty, the key is the bare family, so only one cause of a family can go without it.
   */
  itemid: string
  /**
   * Read anew each time a certificate is drawn, so a change here also changes the certificates of
   * older gifts.
   */
  title: string
  /**
   * The banner takes only its first 16 characters; the one of sell-9 fills them exactly.
   */
  subtitle: string
  /** HTML */
  content: string
  /** what it needs, and what it had before this service; without a target it runs on */
  target: number
  /**
   * raisedFor adds the stored gifts to this, hearts and coins counted alike, so it must not be
   * raised when a gift comes in.
   */
  before: number
  /** how many had given by then */
  joined: number
  /**
   * The smallest gift that donate accepts, in whole hearts or coins: pearl-31 asks for 15, so 14
   * is refused. Played donors give at least this much too.
   */
  least: number
  /**
   * Set by hand and not worked out from the target: crowd-36 is over with 13,110 of 18,000. donate
   * refuses a gift when this is set or when the target is reached.
   */
  isOver?: boolean
  subject: string
  colour: string
}

type Words = Pick<Cause, 'title' | 'subtitle' | 'content' | 'subject' | 'colour'>
/**
 * Told apart by position alone, so the order matters: [12_000, 7340, 1102, 5] is a target of
 * 12,000 with 7340 already in, 1102 donors and gifts of 5 or more.
 */
type Figures = [target: number, before: number, joined: number, least?: number]

/**
 * Builds the key from family and number, such as crowd-41. Gifts, reports and picture names all
 * refer to that key, so a new family or number for an existing cause cuts it off from them.
 */
const cause = (
  family: Cause['family'],
  itemid: string,
  words: Words,
  [target, before, joined, least = 1]: Figures,
  isOver?: boolean,
): Cause => ({
  key: itemid ? `${family}-${itemid}` : family,
  family,
  itemid,
  ...words,
  target,
  before,
  joined,
  least,
  isOver,
})

/**
 * Each paragraph goes in as HTML just as it is written, with nothing between one and the next.
 */
const text = (...paragraphs: string[]) => paragraphs.map((one) => `<p>${one}</p>`).join('')

/**
 * The order counts. bookPickup credits the first running cause of a family, so a new crowd cause
 * placed above crowd-41 would take over its pickups. settleGifts hands five played gifts a day to
 * the running causes from the top; with six of them running, pearl-31 gets none.
 */
export const causes: Cause[] = [
  cause(
    'zz',
    '',
    {
      title: '珍珠生助学',
      subtitle: '一包旧衣，一份学费',
      content: text(
        '珍珠生是家境困难、品学兼优的高中生。每位学生每年得到2500元，连续三年，直到高中毕业。',
        '您捐出的每一颗爱心、每一个鹭鸟币，都会折成助学金，由合作的基金会核实名单后发到学生手里。',
        '每年8月打款，9月发放，12月更新学生的近况。',
      ),
      subject: 'graduation-cap',
      colour: '#ffd3c9',
    },
    [0, 186_240, 48_310],
  ),
  cause(
    'sell',
    '9',
    {
      title: '给山里孩子的新绘本',
      subtitle: '第9期：六所小学，每班一个图书角',
      content: text(
        '云南怒江的六所小学还没有图书角。这一期为一到三年级的孩子准备适合他们的绘本。',
        '绘本由志愿者和老师一起挑选，到校后先消毒、编号，再放进每个班的书架。',
      ),
      subject: 'books',
      colour: '#cfe6c8',
    },
    [30_000, 18_420, 3206],
  ),
  cause(
    'sell',
    '8',
    {
      title: '怒江小学的图书角',
      subtitle: '第8期：326本绘本已经送到',
      content: text('326本绘本已送到云南怒江的三所小学，孩子们有了自己的图书角。'),
      subject: 'open-book',
      colour: '#dceccb',
    },
    [20_000, 20_000, 2874],
    true,
  ),
  cause(
    'crowd',
    '41',
    {
      title: '冬天的第一双暖鞋',
      subtitle: '给120个孩子准备棉鞋',
      content: text(
        '甘肃会宁的冬天很长，很多孩子穿着单鞋走山路上学。',
        '这一期为两所小学的120个孩子准备棉鞋，尺码由老师统计。',
      ),
      subject: 'hiking-boot',
      colour: '#ffe1c2',
    },
    [12_000, 7340, 1102, 5],
  ),
  cause(
    'crowd',
    '40',
    {
      title: '操场上的新篮球',
      subtitle: '给五所乡村小学添体育用品',
      content: text('五所乡村小学的体育课只有一根跳绳。这一期添篮球、足球、毽子和跳绳。'),
      subject: 'basketball',
      colour: '#ffd9b8',
    },
    [8000, 6120, 934, 1],
  ),
  cause(
    'crowd',
    '38',
    {
      title: '开学的新书包',
      subtitle: '200个书包已发到孩子手里',
      content: text('200个书包发到了孩子手里，里面还有文具盒和一封志愿者的信。'),
      subject: 'backpack',
      colour: '#d5e4fb',
    },
    [15_000, 15_000, 2210, 1],
    true,
  ),
  cause(
    'crowd',
    '36',
    {
      title: '教室里的护眼灯',
      subtitle: '本期已经结束，感谢每一位支持者',
      content: text('在截止日之前筹到了大部分，项目方用已经筹到的部分先为四间教室换上了护眼灯。'),
      subject: 'light-bulb',
      colour: '#fff0b8',
    },
    [18_000, 13_110, 1420, 1],
    true,
  ),
  cause(
    'pearl',
    '21',
    {
      title: '初中生的生活补贴',
      subtitle: '每颗爱心都算数',
      content: text('为家境困难的初中生提供一学期的生活补贴。'),
      subject: 'pencil',
      colour: '#ffe3e6',
    },
    [0, 1280, 128, 10],
  ),
  cause(
    'pearl',
    '31',
    {
      title: '高中生的生活补贴',
      subtitle: '陪他们走到高考',
      content: text(
        '为家境困难的高中生提供一学期的生活补贴。',
        '补贴按月发放，用于伙食和往返学校的车费。',
      ),
      subject: 'student',
      colour: '#e3ecff',
    },
    [0, 2460, 164, 15],
  ),
]

export function findCause(key: string): Cause {
  // The key has to be in the list, as the assertion only quiets the type checker. A cause that
  // gifts or the sample entries still name must therefore stay here, even when it is over.
  return causes.find((one) => one.key === key)!
}

/** Students of the plan; what could tell who they are is hidden. */
export const students = [
  [
    '高一（3）班',
    '李*晴',
    2,
    '2026',
    '2029',
    '谢谢你们让我能安心读书。我每天早上五点半起床，先帮奶奶生火，再走四十分钟去学校。以前我总担心下学期还能不能来，现在我不担心了。我想考师范，回来教数学。',
    5,
  ],
  [
    '高二（1）班',
    '王*磊',
    1,
    '2025',
    '2028',
    '这学期物理考了全班第二。收到助学金那天，我给妈妈打了电话，她哭了，我说我会好好学的。',
    2,
  ],
  [
    '高三（5）班',
    '杨*梅',
    2,
    '2024',
    '2027',
    '还有半年就高考了，教室里的灯总是最后一盏才关。谢谢每一位寄旧衣服的叔叔阿姨。',
    3,
  ],
  ['高一（2）班', '赵*川', 1, '2026', '2029', '', 0],
  [
    '高二（4）班',
    '马*花',
    2,
    '2025',
    '2028',
    '我喜欢画画，老师说可以试试美术专业。等放假了我想画一幅学校的秋天寄给你们。',
    0,
  ],
  ['高三（2）班', '陈*阳', 1, '2024', '2027', '弟弟也上初中了，他说要像我一样。', 1],
] as const

/** How a cause went on, the newest first: days ago and what happened. */
export const reports: Record<string, [days: number, content: string, pictures: number][]> = {
  zz: [
    [12, '学生近况更新完成，326位珍珠生都写来了信。', 2],
    [104, '新学年助学金已全部发放到学生手中。', 1],
    [140, '新一批珍珠生名单核实完成，共86位。', 0],
  ],
  'sell-9': [
    [9, '书单确定：共420本绘本，由老师和志愿者一起挑选。', 2],
    [30, '走访了六所小学，量好了书架的尺寸。', 1],
  ],
  'sell-8': [
    [26, '326本绘本已送到三所小学，孩子们有了自己的图书角。', 3],
    [48, '绘本完成消毒和编号，装车出发。', 1],
  ],
  'crowd-41': [[5, '两所小学的尺码统计完成，共120双。', 1]],
  'crowd-38': [
    [45, '200个书包发到孩子手里。', 3],
    [54, '书包和文具完成采购。', 1],
  ],
  'crowd-36': [
    [42, '四间教室换上了护眼灯。', 2],
    [52, '护眼灯完成采购，已经发货。', 0],
  ],
  'pearl-21': [[40, '秋季学期的补贴已发放。', 1]],
}
