/*
 * Maps the home tab's picture paths to drawings, among them those for the new year and for
 * birthdays. Some entries are finished SVG text, either composed here or read from scene files;
 * others are plain descriptions, with a kind, words, a colour and a size, that are left to be
 * drawn elsewhere. Small helpers fix the size and layout of pictures that belong together. The map
 * is built while the module loads, so these const helpers have to stand above it.
 */
import { readFileSync } from 'node:fs'
import { type Drawing, type Drawings, icon, tile } from '../core/drawing'
import { place, svg, write } from '../core/svg'

/**
 * The path is resolved from this module's own place, not from the working directory, so the
 * service can be started anywhere. Reading is synchronous and happens during the import: a missing
 * scene file stops the module from loading instead of failing at a later request. A changed file
 * shows after a restart.
 */
const read = (file: string) => readFileSync(new URL(`${file}.svg`, import.meta.url), 'utf8')

/** Drawn by hand in the folder scenes, with the shapes of the app's own artwork. */
const scene = (name: string, width: number, height: number) =>
  svg(width, height, read('../../artwork/shared') + read(`scenes/${name}`))

/**
 * The same as an icon except for its pixels. They are set after the spread, so 160 wins over a
 * value that icon may have given; the other way round it could be lost.
 */
const entry = (subject: string): Drawing => ({ ...icon(subject), pixels: 160 })
/**
 * Gives a description, not SVG: words is the main line and more the second one. The size is fixed
 * at 702 by 200, so entries differ in subject, text and colour alone.
 */
const wide = (subject: string, words: string, more: string, colour: string): Drawing => ({
  kind: 'banner',
  subject,
  words,
  more,
  colour,
  size: [702, 200],
})
/**
 * Takes everything from wide and then replaces the size. The order matters, since a size placed
 * before the spread would be overwritten with 702 by 200. Another field added to wide reaches
 * these pictures as well.
 */
const small = (subject: string, words: string, more: string, colour: string): Drawing => ({
  ...wide(subject, words, more, colour),
  size: [340, 184],
})
/** A small picture whose words can still be read. */
const labelled = (subject: string, words: string, colour: string, width: number, height: number) =>
  svg(
    width,
    height,
    `<rect width="${width}" height="${height}" fill="${colour}"/>` +
      place(subject, (width - height * 0.54) / 2, height * 0.08, height * 0.54) +
      write(
        words,
        width / 2,
        height * 0.87,
        height * 0.2,
        'text-anchor="middle" font-weight="600"',
      ),
  )
/**
 * At 112 by 84 the picture is 84 * 0.54 = 45 high and starts 33 from the left, which centres it.
 * The words have size 16.8, so the four characters of a courier's name take about 67 of the 112.
 */
const courier = (words: string, colour: string) =>
  labelled('delivery-truck', words, colour, 112, 84)
/**
 * Here the words have size 148 * 0.2 = 29.6. Three characters take about 89 of the 152 and five
 * about 148, which just fits; six would run over the edges, because labelled neither wraps nor
 * shrinks them.
 */
const festiveWay = (subject: string, words: string, colour: string) =>
  labelled(subject, words, colour, 152, 148)

/** A light runs over the button. */
const newYearButton = svg(
  654,
  92,
  `<defs>
    <clipPath id="edge"><rect width="654" height="92" rx="46"/></clipPath>
    <linearGradient id="gold"><stop stop-color="#ffd98a"/><stop offset="1" stop-color="#f9b24e"/></linearGradient>
  </defs>
  <g clip-path="url(#edge)">
    <rect width="654" height="92" fill="url(#gold)"/>
    <path d="M0 0h60L20 92h-60Z" fill="#fff" opacity=".5">
      <animateTransform attributeName="transform" type="translate" values="-80;740;740" keyTimes="0;.5;1" dur="3s" repeatCount="indefinite"/>
    </path>
  </g>` +
    write('预约收衣，领新年礼', 327, 58, 34, 'text-anchor="middle" font-weight="700"', '#a3241f'),
)

/**
 * From the name of a menu picture to the subject drawn on it. The map below makes a path of each
 * key, so clothes becomes image/app/index/menu/clothes.png with a t-shirt. A new line here is
 * enough for a new picture, while renaming a key changes the path under which it is found. Note
 * that partner and partners are two separate entries.
 */
const menu = {
  clothes: 't-shirt',
  books: 'books',
  phone: 'mobile-phone',
  appliances: 'television',
  luxury: 'handbag',
  puzzle: 'puzzle-piece',
  students: 'graduation-cap',
  partners: 'handshake',
  crowd: 'people-hugging',
  cards: 'flower-playing-cards',
  service: 'broom',
  mall: 'shopping-cart',
  partner: 'briefcase',
  team: 'glowing-star',
  stray: 'dog-face',
  pet: 'cat-face',
  lottery: 'slot-machine',
  club: 'open-book',
  quiz: 'seedling',
}

/** The home tab. */
export const drawings: Drawings = {
  'image/ali/index/newIndex/indexHead.png': scene('homeHeader', 750, 90),
  'image/ali/index/newIndex/indexBanner.png': scene('homeBanner', 750, 460),
  'image/ali/index/newIndex/hxj.png': entry('money-bag'),
  'image/ali/index/newIndex/hyb.png': entry('coin'),
  'image/app/index/gy/new_girl.png': entry('heart-with-ribbon'),
  'image/ali/index/newIndex/hhl.png': entry('wrapped-gift'),
  ...Object.fromEntries(
    Object.entries(menu).map(([name, subject]) => [
      `image/app/index/menu/${name}.png`,
      entry(subject),
    ]),
  ),

  'image/ali/index/yuyuestatus/db.png': courier('德邦快递', '#e3ecff'),
  'image/ali/index/yuyuestatus/jd.png': courier('京东快递', '#ffe6e3'),
  'image/ali/index/yuyuestatus/sf.png': courier('顺丰速运', '#eceaea'),

  'home/season.png': wide('coat', '换季理衣橱', '外套床单都能寄，鸟币加倍', '#dfeaff'),
  'home/books.png': wide('books', '旧书也有新读者', '满5本免费上门', '#ffefcf'),
  'home/phones.png': wide('mobile-phone', '旧手机高价收', '顺丰上门，当天打款', '#dff3ea'),
  'home/signIn.png': small('red-envelope', '每日签到', '连签领红包', '#ffe3df'),
  'home/mall.png': small('shopping-bags', '鸟币商城', '好物0元换', '#e6e9ff'),

  'home/newYear/header.png': scene('newYearHeader', 750, 90),
  'home/newYear/banner.png': scene('newYearBanner', 750, 460),
  'home/newYear/button.png': newYearButton,
  'home/newYear/cash.png': festiveWay('red-envelope', '换现金', '#ffe1d6'),
  'home/newYear/coins.png': festiveWay('coin', '换鸟币', '#ffedc4'),
  'home/newYear/charity.png': festiveWay('red-heart', '做公益', '#ffe1ea'),
  'home/newYear/gifts.png': festiveWay('wrapped-gift', '换好礼', '#ffe9d2'),

  'image/app/index/draw.png': icon('joker'),
  'image/app/index/feed.png': icon('cat'),
  'image/app/index/answer.png': icon('light-bulb'),

  'image/gjzdraw/task5816/gjzDjs_img.png': icon('admission-tickets'),

  'image/app/index/vip.png': icon('crown'),
  'image/app/index/phonePay.png': icon('mobile-phone-with-arrow'),
  'image/app/index/videoVip.png': icon('clapper-board'),

  'book/progress.png': tile('school', '#dcefff', [320, 216]),
  'home/puzzle.png': {
    kind: 'banner',
    subject: 'puzzle-piece',
    words: '拼出一片森林',
    more: '集齐六块碎片，合成藏品',
    colour: '#d8f0e2',
    size: [654, 220],
  },
  'image/app/index/gy/stray.png': tile('dog-face', '#ffeed8'),
  'image/app/index/gy/students.png': tile('backpack', '#e0ecff'),
  'image/app/index/gy/book.png': tile('open-book', '#e3f5ea'),
  'image/app/index/gy/star.png': tile('glowing-star', '#fff3cd'),
  'image/app/index/gy/crowd.png': tile('people-hugging', '#ffe4e4'),
  'image/app/index/cloudPet.png': {
    kind: 'banner',
    subject: 'paw-prints',
    words: '云养一只毛孩子',
    more: '你送旧衣，它吃饱饭',
    colour: '#ffe6d6',
    size: [700, 200],
  },

  'ad/newcomer.png': scene('newcomer', 600, 720),
  'image/app/nft/wait.png': scene('puzzle', 600, 560),

  'image/app/index/task3444/birT.png': scene('homeHeader', 750, 90),
  'image/app/index/task3444/birS.png': festiveWay('money-bag', '换现金', '#ffe9c9'),
  'image/app/index/task3444/birR.png': festiveWay('coin', '换鸟币', '#ffe3df'),
  'image/app/index/task3444/birK.png': festiveWay('heart-with-ribbon', '做公益', '#ffe1ea'),
  'image/app/index/task3444/birL.png': festiveWay('wrapped-gift', '换好礼', '#e7e6ff'),
  'image/app/index/task3444/brB.png': {
    kind: 'banner',
    subject: 'birthday-cake',
    words: '今天是您的生日',
    more: '青鹭鸟祝您生日快乐',
    colour: '#ffe0e6',
    size: [654, 200],
  },
  'image/app/index/task3444/brBTn.png': { kind: 'title', words: '领取生日礼', colour: '#fff' },
  'image/ali/pagesvip/birthady_check.png': {
    kind: 'banner',
    subject: 'birthday-cake',
    words: '生日快乐',
    more: '您的生日礼已到账',
    colour: '#ffe0e6',
    size: [520, 240],
  },
  'image/ali/pagesvip/birthady_check_on.png': {
    kind: 'tile',
    subject: 'wrapped-gift',
    words: '生日快乐，礼物已收下',
    colour: '#ffe0e6',
    size: [520, 480],
  },
  'image/ali/pagesvip/icon_lnb.png': icon('coin'),
  'image/ali/pagesvip/icon_tx.png': icon('chart-increasing-with-yen'),
  'image/ali/pagesvip/icon_quan.png': icon('ticket'),
}
