/*
 * Maps picture paths to what is drawn for them: either a finished SVG or a description with a
 * kind, a subject and a colour. The pictures of causes, students, letters and articles are derived
 * from their lists, so a new item there gets its pictures without a change here. The fixed
 * pictures of the pages are written out one by one after them. The paths must match those that the
 * endpoints hand out, such as the ones built by pictureOf, tileOf and reportsOf.
 */
import { type Drawing, type Drawings, icon, tile, title } from '../core/drawing'
import { place, svg, write } from '../core/svg'
import { articles } from './articles'
import { causes, students } from './causes'

/**
 * With this anchor the x passed to write is the middle of the words, not their left edge.
 */
const middle = 'text-anchor="middle"'

/** A head in a circle; nobody can be recognised. */
function drawStudent(gender: number): string {
  // 2 gives the girl, and any other number the boy; the circle's colour below follows the same
  // test.
  const subject = gender === 2 ? 'girl' : 'boy'
  return svg(
    120,
    120,
    `<circle cx="60" cy="60" r="60" fill="${gender === 2 ? '#ffe3e6' : '#dfeefc'}"/>${place(subject, 22, 22, 76)}`,
  )
}

/** White words on orange, as wide as said. */
function drawTag(words: string, width: number): string {
  // All other measures follow from the height. A width of 400 gives a height of 100, corners of
  // 50, which make the ends round, and letters of 50 with their baseline at 66.
  const height = width / 4
  return svg(
    width,
    height,
    `<rect width="${width}" height="${height}" rx="${height / 2}" fill="#e8963a"/>${write(words, width / 2, height * 0.66, height / 2, `${middle} font-weight="700"`, '#fff')}`,
  )
}

/** What a shared card shows. */
const shared = (subject: string, words: string, colour: string): Drawing => ({
  kind: 'tile',
  subject,
  words,
  colour,
  size: [500, 400],
})

const scenes = ['school', 'open-book', 'pencil', 'books', 'backpack', 'mountain']
/**
 * Both lists wrap around, so any index from 0 upwards works: 7 gives the open book on the second
 * colour. As 3 divides 6, a subject comes with the same colour each time.
 */
const scene = (index: number): Drawing => ({
  kind: 'tile',
  subject: scenes[index % scenes.length],
  colour: ['#e8f3e2', '#fdf0d5', '#e3ecfb'][index % 3],
})

/**
 * A letter without photos still gets one picture, so letter3-0.png exists though its count is 0,
 * while a count of 5 gives letter0-0.png to letter0-4.png. The first number is the student's place
 * in the list, so a new order there renames the files. Adding the photo's number to the index
 * gives neighbouring photos of a letter different scenes.
 */
const letters = students.flatMap(([, , , , , , photos], index) =>
  Array.from({ length: Math.max(1, photos) }, (_, photo) => [
    `charity/letter${index}-${photo}.png`,
    scene(index + photo),
  ]),
)

/**
 * The keys below carry no leading slash, so it is cut off here: image/ali/pearl.
 */
const certificate = '/image/ali/pearl'.slice(1)

/**
 * Where two entries have the same path, the later one wins, so a fixed picture can replace a
 * derived one. The report entry ending in * is one for a whole cause, while reportsOf asks for
 * numbered names such as charity/report-zz-0-1.png. Article colours repeat after four. In step.png
 * the four parts stand 176 apart: the first icon starts at 62 and is 84 wide, so its word is
 * centred at 104, and the last pair sits at 590 and 632.
 */
export const drawings: Drawings = {
  ...Object.fromEntries(
    causes.map(({ key, title: words, subtitle: more, subject, colour }) => [
      `charity/${key}.png`,
      { kind: 'banner', words, more: more.slice(0, 16), subject, colour, size: [750, 400] },
    ]),
  ),
  ...Object.fromEntries(
    causes.flatMap(({ key, subject, colour }) =>
      [`charity/${key}-tile.png`, `charity/report-${key}-*`].map((name) => [
        name,
        { kind: 'tile', subject, colour },
      ]),
    ),
  ),
  ...Object.fromEntries(
    students.map(([, , gender], index) => [`charity/student${index}.png`, drawStudent(gender)]),
  ),
  ...Object.fromEntries(letters),
  ...Object.fromEntries(
    articles.map(({ itemid, subject }, index) => [
      `articles/${itemid}.png`,
      tile(subject, ['#d9e8fb', '#fdeccb', '#e3f1d0', '#f6e3f3'][index % 4], [700, 320]),
    ]),
  ),
  'image/ali/crowd/new_topBg.png': svg(
    750,
    420,
    `<rect width="750" height="420" fill="#fcd9df"/><circle cx="600" cy="120" r="230" fill="#fff" opacity=".35"/>
    ${write('众人拾柴', 44, 120, 62, 'font-weight="800"', '#8a2f42')}${write('每一期，一件具体的事', 44, 176, 30, '', '#8a2f42')}
    ${place('handshake', 500, 70, 190)}`,
  ),
  'image/ali/book/bookbanner.png': svg(
    750,
    420,
    `<rect width="750" height="420" fill="#cfe6c8"/><circle cx="600" cy="120" r="230" fill="#fff" opacity=".35"/>
    ${write('鹭鸟书社', 44, 110, 62, 'font-weight="800"', '#2c5a3c')}${place('books', 540, 60, 160)}`,
  ),
  'image/ali/book/success.png': { kind: 'title', words: '已完成', colour: '#2c8a4f' },
  'image/ali/crowd/ax_sharewx.png': shared('handshake', '众人拾柴', '#fcd9df'),
  'image/ali/crowd/ydc_icon.png': svg(
    160,
    160,
    `<g transform="rotate(-14 80 80)"><circle cx="80" cy="80" r="68" fill="#fff" fill-opacity=".9" stroke="#e0364b" stroke-width="8"/>${write('目标', 80, 76, 36, `${middle} font-weight="800"`, '#e0364b')}${write('已达成', 80, 112, 30, `${middle} font-weight="800"`, '#e0364b')}</g>`,
  ),
  'image/ali/crowd/yjs_icon.png': svg(
    160,
    160,
    `<g transform="rotate(-14 80 80)"><circle cx="80" cy="80" r="68" fill="#fff" fill-opacity=".9" stroke="#6f6764" stroke-width="8"/>${write('已结束', 80, 92, 38, `${middle} font-weight="800"`, '#6f6764')}</g>`,
  ),
  'charity/foundation.png': icon('sun-with-face'),
  'charity/plan.png': icon('graduation-cap'),
  [`${certificate}/pearlNew/pearlStudents.png`]: svg(
    750,
    260,
    `<rect width="750" height="260" fill="#ffd3c9"/><circle cx="650" cy="60" r="170" fill="#fff" opacity=".35"/>${place('graduation-cap', 590, 50, 110)}`,
  ),
  [`${certificate}/pearlNew/wx-share.png`]: shared('graduation-cap', '珍珠生助学', '#ffd3c9'),
  [`${certificate}/pearlNew/female_ava.png`]: drawStudent(2),
  [`${certificate}/pearlNew/male_ava.png`]: drawStudent(1),
  [`${certificate}/pearlNew/female.png`]: icon('female-sign'),
  [`${certificate}/pearlNew/male.png`]: icon('male-sign'),
  [`${certificate}/jscj.png`]: svg(
    600,
    760,
    '<rect width="600" height="760" rx="40" fill="#4a2f5e"/><circle cx="300" cy="300" r="240" fill="#ffd98a" opacity=".2"/>',
  ),
  [`${certificate}/jscj-btn.png`]: drawTag('收下勋章', 400),
  [`${certificate}/banner.png`]: {
    kind: 'banner',
    words: '捡回珍珠',
    more: '一次资助，一学期的安心',
    subject: 'graduation-cap',
    colour: '#ffd3c9',
    size: [750, 320],
  },
  [`${certificate}/huodong.png`]: drawTag('活动简介', 160),
  [`${certificate}/middle.png`]: title('初中组'),
  [`${certificate}/high.png`]: title('高中组'),
  [`${certificate}/top.png`]: svg(
    750,
    160,
    `<rect width="750" height="160" fill="#ffefdf"/><circle cx="640" cy="40" r="120" fill="#fff" opacity=".5"/>
    ${place('scroll', 44, 36, 88)}${place('graduation-cap', 618, 36, 88)}
    <path d="M150 96Q375 184 600 96" fill="none" stroke="#fff" stroke-width="22" stroke-linecap="round" stroke-dasharray="0 38"/>`,
  ),
  [`${certificate}/logo.png`]: svg(
    300,
    72,
    `${place('graduation-cap', 20, 8, 56)}${write('捡回珍珠', 92, 50, 40, 'font-weight="700"', '#b5452f')}`,
  ),
  [`${certificate}/step.png`]: svg(
    750,
    200,
    `<rect width="750" height="200" fill="#ffefdf"/>${[
      ['red-heart', '捐出爱心'],
      ['student', '学生受助'],
      ['scroll', '收到证书'],
      ['memo', '查看反馈'],
    ]
      .map(
        ([subject, name], index) =>
          `${place(subject, 62 + index * 176, 36, 84)}${write(name, 104 + index * 176, 160, 26, middle)}`,
      )
      .join('')}`,
  ),
  'image/ali/crowd/gyxz_none.png': icon('white-heart'),
  'image/ali/loveHeart/number1.png': icon('1st-place-medal'),
  'image/ali/loveHeart/number2.png': icon('2nd-place-medal'),
  'image/ali/loveHeart/number3.png': icon('3rd-place-medal'),
}
