/*
 * Builds the pictures for the pages about collecting books, most of them composed as SVG from
 * subjects and words at computed places. Three layouts do the repeated work: a row of things over
 * their names, a boxed list, and a chapter as wide as the page. The table at the end calls them
 * while the module loads, so each picture is made once, and the constants they use have to stand
 * above it. Lines aren't wrapped by these layouts, so new words have to fit the space.
 */
import { type Drawings, icon, tile } from '../core/drawing'
import { place, road, svg, write } from '../core/svg'

const middle = 'text-anchor="middle"'

/** Things side by side, each over its name; `mark` tells whether they are taken. */
function row(things: [subject: string, name: string][], height: number, mark?: string): string {
  // Four things get 161.5 each.
  const width = 646 / things.length
  // Up to five things keep the full 88; six would have 107.7 each and shrink to about 71.7, so
  // that a margin stays around them.
  const side = Math.min(88, width - 36)
  return svg(
    646,
    height,
    things
      .map(([subject, name], index) => {
        // The middle of the column, which the thing and its name share: 80.75 for the first of
        // four.
        const centre = width * (index + 0.5)
        // The 44 is room for the name below the thing, so both are centred together. At a height
        // of 200 with a side of 88 this gives 34, and the name's baseline lies at 156.
        const top = (height - side - 44) / 2
        // Each card is 12 narrower than its column, which leaves 6 free on both sides. A mark also
        // turns the ground from green to grey, and hangs slightly over the thing's lower right
        // corner.
        return `<rect x="${width * index + 6}" width="${width - 12}" height="${height}" rx="16" fill="${mark ? '#f6f1ef' : '#eef8f2'}"/>
        ${place(subject, centre - side / 2, top, side)}
        ${mark ? place(mark, centre + side / 2 - 22, top + side - 26, 30) : ''}
        ${write(name, centre, top + side + 34, 24, middle)}`
      })
      .join(''),
  )
}

/** A list in a box, over the page. */
function note(title: string, lines: [subject: string, text: string][], foot: string): string {
  // Each line takes 84, and the other 210 hold the title and the foot: five lines make 630, three
  // make 462. The foot is measured from the bottom, so it moves along when lines are added. A line
  // starts at 124 in a box of 600, which leaves room for about 17 Chinese characters at size 28.
  const height = 210 + lines.length * 84
  return svg(
    600,
    height,
    `<rect width="600" height="${height}" rx="28" fill="#fff"/>
    ${write(title, 300, 76, 36, `${middle} font-weight="700"`)}
    ${lines
      .map(([subject, text], index) => {
        const top = 116 + index * 84
        return `${place(subject, 44, top, 56)}${write(text, 124, top + 38, 28)}`
      })
      .join('')}
    ${write(foot, 300, height - 36, 24, middle, '#6d625e')}`,
  )
}

/** One part of the way that the books go, as wide as the page. */
function chapter(
  number: string,
  title: string,
  lines: string[],
  subjects: string[],
  colour: string,
) {
  // The subjects stand 118 apart from 452 on, every second one 60 lower. Two end at 698; a third
  // would start at 688 and be cut off at the edge of 750. The lines share that height, so they
  // should end before 452, after about 14 characters.
  return svg(
    750,
    420,
    `<rect width="750" height="420" fill="${colour}"/>
    <circle cx="610" cy="200" r="190" fill="#fff" opacity=".4"/>
    ${write(number, 48, 96, 30, 'font-weight="700"', '#0a7d5c')}
    ${write(title, 48, 160, 46, 'font-weight="800"')}
    ${lines.map((line, index) => write(line, 48, 226 + index * 46, 28, 'opacity=".85"')).join('')}
    ${subjects.map((subject, index) => place(subject, 452 + index * 118, 120 + (index % 2) * 60, 128)).join('')}`,
  )
}

/**
 * The type is needed: without it the pairs would be inferred as plain string arrays, which `row`
 * doesn't take. The tiles `refused1` to `refused4` repeat these subjects in the same order, so a
 * change here has to be made there too.
 */
const refused: [string, string][] = [
  ['notebook', '笔记练习本'],
  ['newspaper', '报刊杂志'],
  ['page-facing-up', '教材教辅'],
  ['warning', '盗版破损'],
]

export const drawings: Drawings = {
  'image/ali/bookYueyue/header_book.png': svg(
    750,
    180,
    '<rect width="750" height="180" fill="#0eb082"/>',
  ),
  'image/ali/bookYueyue/header_book1.png': svg(
    750,
    260,
    `<rect width="750" height="260" fill="#0eb082"/><circle cx="600" cy="150" r="170" fill="#fff" opacity=".14"/>
    ${write('旧书换现金', 44, 104, 60, 'font-weight="800"', '#fff')}
    ${write('上门免费收，给每本书找到新读者', 44, 166, 28, '', '#eafff7')}
    ${place('books', 500, 44, 180)}${place('coin', 452, 160, 70)}`,
  ),
  'image/ali/bookYueyue/hslb_img.png': row(
    [
      ['open-book', '小说文学'],
      ['microscope', '专业科普'],
      ['teddy-bear', '童书绘本'],
      ['artist-palette', '漫画画册'],
    ],
    200,
  ),
  'image/ali/bookYueyue/NoreImg.png': note(
    '不可回收类别',
    [
      ['page-facing-up', '教材、教辅和试卷'],
      ['newspaper', '报纸、杂志和宣传单'],
      ['notebook', '用过的笔记本和练习本'],
      ['warning', '盗版书和没有ISBN书号的书'],
      ['droplet', '潮湿、发霉、缺页的书'],
    ],
    '请在装箱前挑出来',
  ),
  'image/ali/bookYueyue/myslImg.png': note(
    '蚂蚁森林能量',
    [
      ['seedling', '每单书籍回收得560克绿色能量'],
      ['delivery-truck', '订单签收后，能量开始发放'],
      ['evergreen-tree', '到支付宝的蚂蚁森林里领取'],
    ],
    '攒够能量，就能种下一棵真树',
  ),
  'image/ali/bookYueyue/bkhs_img.png': row(refused, 190, 'cross-mark'),
  'image/ali/bookYueyue/moreWt_img.png': icon('red-question-mark'),
  'image/ali/yuyue/redruler.png': icon('wrapped-gift'),
  'image/ali/book/yuyue_money.png': icon('money-bag'),
  'image/ali/yuyue/addPrice/priceHeart.png': icon('red-heart'),
  'image/ali/bookYueyue/sjcl_img.png': road(
    [
      ['package', '拆包分类'],
      ['sponge', '除尘消毒'],
      ['wrench', '修补整理'],
      ['books', '重新上架'],
    ],
    '#eef8f2',
  ),
  'image/ali/bookYueyue/sjqx_img.png': road(
    [
      ['school', '乡村学校'],
      ['house-with-garden', '社区书屋'],
      ['recycling-symbol', '再生纸厂'],
    ],
    '#fff5e3',
  ),
  'image/ali/bookYueyue/handleDes_1.jpg': chapter(
    '01',
    '拆包分类',
    ['先把能再读的', '和只能回炉的分开'],
    ['package', 'books'],
    '#d8f1e4',
  ),
  'image/ali/bookYueyue/handleDes_2.jpg': chapter(
    '02',
    '消毒修补',
    ['每一本都除尘、消毒', '松了的书脊重新粘好'],
    ['sponge', 'open-book'],
    '#fdeccb',
  ),
  'image/ali/bookYueyue/handleDes_3.jpg': chapter(
    '03',
    '找到新读者',
    ['送往乡村学校的图书角', '和社区里的共享书屋'],
    ['school', 'graduation-cap'],
    '#d9e8fb',
  ),
  'image/ali/bookYueyue/handleDes_4.jpg': chapter(
    '04',
    '变成再生纸',
    ['不能再读的打成纸浆', '每吨约少砍17棵树'],
    ['recycling-symbol', 'evergreen-tree'],
    '#e3f1d0',
  ),
  'image/ali/jlshow/fw-yfhs.png': svg(
    320,
    160,
    `<rect width="320" height="160" rx="24" fill="#ffe3e6"/>
    ${write('旧衣回收', 24, 72, 32, 'font-weight="700"')}
    ${write('上门免费收', 24, 112, 24, 'opacity=".75"')}
    ${place('t-shirt', 212, 36, 88)}`,
  ),
  'books/sort1.png': tile('open-book', '#ffe9d6'),
  'books/sort2.png': tile('microscope', '#dfeefc'),
  'books/sort3.png': tile('globe-showing-asia-australia', '#dff3ea'),
  'books/sort4.png': tile('artist-palette', '#f3e6fb'),
  'books/sort5.png': tile('teddy-bear', '#fff0cf'),
  'books/refused1.png': tile('notebook', '#f1ecea'),
  'books/refused2.png': tile('newspaper', '#f1ecea'),
  'books/refused3.png': tile('page-facing-up', '#f1ecea'),
  'books/refused4.png': tile('warning', '#f1ecea'),
  'books/draw.png': icon('joker'),
  'message/books.png': tile('books', '#d8f1e4'),
}
