/*
 * Composes the photos of the sample posts as SVG texts when the module loads, each 600 wide and
 * with its own height. An entry is one string of shapes, painted in the order they are joined, so
 * the backdrop comes first and whatever stands in front comes last. The height is given twice, to
 * the entry and to its `room` or `outdoors`, and the two must agree for the backdrop to fill the
 * picture. With `stand`, `bag`, `pile`, `tote` and `box`, y is the ground under the thing; with
 * `place` it is the upper edge.
 */
import { place, svg, write } from '../core/svg'
import { bag, box, outdoors, pile, rail, room, shelf, stand, table, tote, windowAt } from './shapes'

/**
 * Bold text centred on its x. All uses here pass x 300, the middle of the 600 wide pictures and
 * also of the boards behind the words, such as the sign from 60 to 540 in `dormitory`. The rows of
 * `whereTo` and `howToPack` leave it out, since their words start at 220, beside a picture. Those
 * rows are 170 apart and 146 high, so three of them end at 490 + 146 = 636, inside the height of
 * 700.
 */
const middle = 'text-anchor="middle" font-weight="700"'

/** The photos that people add to their posts: their height, and what is to be seen. */
const photos: Record<string, [height: number, content: string]> = {
  bagsAtDoor: [
    780,
    room(780, '#f3e3d0', '#c99f76', 560) +
      `<path fill="#9c5f48" d="M190 90h230v470H190z"/><path fill="#b87259" d="M214 118h80v180h-80zm102 0h80v180h-80zM214 322h80v200h-80zm102 0h80v200h-80z"/><circle cx="398" cy="344" r="11" fill="#ffd98a"/>
      <path fill="#8aa57c" d="M150 610h310l40 70H110z"/>` +
      place('potted-plant', 448, 420, 150) +
      bag(40, 690, 190) +
      bag(350, 730, 200, '#dfe3ea') +
      bag(196, 756, 178, '#f2b8a8'),
  ],
  wardrobe: [
    760,
    room(760, '#dfe9ee', '#d8b894', 690) +
      '<path fill="#f8efe4" d="M40 50h520v640H40z"/><path fill="#e6d5c0" d="M60 70h480v600H60z"/>' +
      rail(84, 100, 86, '#f2848a', '#fff', '#6f9fc4', '#f5cf7a') +
      shelf(60, 330, 480) +
      pile(86, 488, 130, '#6f9fc4', '#a9c7dd', '#fff', '#f2848a') +
      pile(240, 488, 130, '#8dbf9b', '#f5cf7a', '#fff') +
      pile(394, 488, 120, '#b9a0d4', '#f3d9df') +
      shelf(60, 488, 480) +
      place('basket', 90, 520, 140) +
      place('handbag', 260, 526, 126) +
      place('womans-hat', 400, 520, 128),
  ],
  curtainTote: [
    640,
    room(640, '#fbe9dd', '#c99f76', 420) +
      windowAt(50, 50, 190, 230) +
      table(640, 440, '#b98058') +
      tote(210, 560, 270, '#7fb3a6', '#ffe9df') +
      place('thread', 60, 440, 110) +
      place('scissors', 470, 500, 104) +
      place('safety-pin', 120, 560, 56),
  ],
  catOnJumper: [
    700,
    room(700, '#e9eef2', '#dcb88f', 430) +
      windowAt(320, 50, 220, 240) +
      '<ellipse cx="300" cy="600" rx="270" ry="74" fill="#f4a59b"/><ellipse cx="300" cy="600" rx="226" ry="58" fill="none" stroke="#fff" stroke-width="5" opacity=".6"/>' +
      pile(130, 620, 340, '#5d87ad', '#f1d7a5') +
      place('cat', 176, 292, 250) +
      bag(16, 560, 130),
  ],
  courier: [
    460,
    outdoors(460) +
      '<path fill="#8b8f99" d="M0 380h600v80H0z"/><path d="M20 420h560" stroke="#fff" stroke-width="6" stroke-dasharray="50 34"/>' +
      place('house', 20, 180, 190) +
      stand('delivery-truck', 250, 408, 250) +
      bag(180, 400, 80),
  ],
  kidsClothes: [
    620,
    room(620, '#fff1cf', '#d9b48c', 400) +
      shelf(60, 190, 260) +
      place('baby-bottle', 90, 108, 82) +
      place('rabbit', 200, 104, 88) +
      pile(60, 560, 210, '#f7a7ae', '#ffe08c', '#9ed3c5', '#fff', '#a9c7ef') +
      stand('teddy-bear', 310, 570, 240),
  ],
  runningShoes: [
    460,
    outdoors(460, '#ffd9b5', '#b6d79a') +
      '<path fill="#e07a5f" d="M210 270h90l190 190H20z"/><path d="M254 272 250 460" stroke="#fff" stroke-width="6" opacity=".7"/>' +
      place('deciduous-tree', 420, 110, 190) +
      stand('running-shoe', 120, 430, 180) +
      stand('running-shoe', 290, 446, 180),
  ],
  bookCorner: [
    720,
    room(720, '#dcead9', '#c99f76', 560) +
      [170, 330, 490].map((y) => shelf(70, y, 460)).join('') +
      place('blue-book', 90, 74, 100) +
      place('green-book', 180, 74, 100) +
      place('orange-book', 270, 74, 100) +
      place('potted-plant', 400, 60, 114) +
      place('books', 100, 222, 112) +
      place('notebook-with-decorative-cover', 230, 232, 100) +
      place('books', 380, 222, 112) +
      place('orange-book', 110, 392, 100) +
      place('blue-book', 196, 392, 100) +
      place('teddy-bear', 380, 378, 116) +
      box(60, 690, 210, 120) +
      stand('open-book', 330, 700, 180),
  ],
  yarn: [
    600,
    room(600, '#f4e1e4', '#caa07c', 380) +
      windowAt(60, 40, 170, 200) +
      stand('chair', 300, 480, 270) +
      pile(60, 540, 210, '#c96a6a', '#e9a48f', '#f6d9bf') +
      stand('yarn', 290, 570, 130) +
      stand('yarn', 440, 556, 104),
  ],
  beach: [
    460,
    `<path fill="#c9ecfb" d="M0 0h600v460H0z"/><circle cx="90" cy="80" r="40" fill="#fff3c2"/><path fill="#4fa9c9" d="M0 160h600v140H0z"/><path d="M0 200q40-16 80 0t80 0 80 0 80 0 80 0 80 0 80 0 80 0" fill="none" stroke="#fff" stroke-width="6" opacity=".6"/><path fill="#f3dba9" d="M0 270q160-40 330-6t270-8v204H0z"/>` +
      bag(60, 420, 130, '#dfe3ea') +
      bag(180, 438, 110, '#dfe3ea') +
      stand('crab', 340, 430, 90) +
      stand('spiral-shell', 470, 390, 78) +
      place('sailboat', 400, 110, 90),
  ],
  fewThings: [
    760,
    room(760, '#f2efe9', '#d9c0a2', 560) +
      windowAt(330, 60, 200, 260) +
      rail(40, 130, 58, '#fff', '#cfd8dc', '#8fa3ad') +
      stand('chair', 330, 640, 210) +
      stand('potted-plant', 60, 650, 180),
  ],
  repair: [
    540,
    room(540, '#dfe6ea', '#c99f76', 320) +
      table(540, 350, '#a9744f') +
      stand('toolbox', 40, 480, 180) +
      stand('radio', 230, 470, 190) +
      place('screwdriver', 430, 360, 110) +
      place('light-bulb', 440, 60, 110),
  ],
  dormitory: [
    560,
    room(560, '#e3ecff', '#c3ccd8', 400) +
      `<rect x="60" y="50" width="480" height="96" rx="12" fill="#2f9e6e"/>${write('宿舍旧衣回收站', 300, 113, 48, middle, '#fff')}` +
      box(40, 500, 170, 140) +
      box(220, 520, 170, 160) +
      pile(235, 350, 140, '#f2848a', '#6f9fc4', '#f5cf7a') +
      stand('backpack', 410, 520, 160),
  ],
  scales: [
    620,
    room(620, '#fff0ea', '#d3ab82', 410) +
      bag(170, 480, 260) +
      `<rect x="130" y="476" width="340" height="84" rx="20" fill="#48525c"/><rect x="220" y="492" width="160" height="52" rx="8" fill="#d4f5c8"/>${write('kg', 300, 532, 40, middle, '#2d5a34')}` +
      place('sparkles', 440, 130, 90),
  ],
  jeansPots: [
    780,
    outdoors(780, '#d3edf9') +
      '<path fill="#e9dfd3" d="M0 560h600v220H0z"/><path d="M40 400v170M120 400v170M200 400v170M280 400v170M360 400v170M440 400v170M520 400v170M0 400h600" stroke="#fff" stroke-width="14"/>' +
      place('sunflower', 70, 340, 190) +
      place('herb', 340, 350, 190) +
      '<path fill="#4a73a5" d="M70 510h190l-18 180H88zM340 510h200l-20 180H360z"/><path d="M70 530h190M340 530h200" stroke="#f5cf7a" stroke-width="4" stroke-dasharray="10 7"/><path fill="#3b5f8b" d="M100 570h60v60h-60zm280 0h60v60h-60z"/>',
  ],
  shelter: [
    540,
    outdoors(540) +
      '<path fill="#b97c4c" d="M60 240h230v230H60z"/><path fill="#e0604f" d="m30 250 145-120 145 120z"/><path fill="#5e3d28" d="M120 470V360a55 55 0 0 1 110 0v110z"/>' +
      pile(310, 500, 240, '#f2848a', '#f5cf7a') +
      place('dog', 330, 260, 190),
  ],
  bicycle: [
    480,
    outdoors(480, '#cdeefa') +
      '<path fill="#c9cfd6" d="M0 390h600v90H0z"/>' +
      place('deciduous-tree', 10, 130, 220) +
      stand('bicycle', 190, 440, 270) +
      place('office-building', 440, 160, 150),
  ],
  prize: [
    620,
    room(620, '#ffe3df', '#d7a679', 430) +
      table(620, 440, '#c08a5e') +
      stand('wrapped-gift', 120, 540, 300) +
      place('party-popper', 410, 350, 130) +
      place('confetti-ball', 400, 60, 140),
  ],
  medal: [
    620,
    room(620, '#fff3cd', '#d7b083', 470) +
      '<rect x="120" y="60" width="360" height="340" rx="16" fill="#fff"/><rect x="136" y="76" width="328" height="308" rx="10" fill="#e2f6ea"/>' +
      place('sports-medal', 200, 96, 200) +
      write('环保达人', 300, 352, 42, middle, '#08734f') +
      stand('potted-plant', 60, 570, 150) +
      stand('hot-beverage', 420, 560, 110),
  ],
  school: [
    480,
    outdoors(480, '#d5ecfb') +
      stand('school', 160, 360, 270) +
      box(40, 450, 110, 80) +
      box(150, 460, 100, 70) +
      stand('backpack', 430, 452, 110),
  ],
  dogJumper: [
    640,
    room(640, '#dcefe6', '#d3ab82', 430) +
      '<ellipse cx="300" cy="560" rx="250" ry="60" fill="#f5cf7a"/>' +
      place('poodle', 130, 210, 340) +
      stand('yarn', 440, 590, 110),
  ],
  quilts: [
    520,
    room(520, '#e6e2f4', '#d3ab82', 380) +
      windowAt(340, 40, 190, 180) +
      pile(70, 470, 300, '#8fa8d6', '#fff', '#f3c6cf', '#f7e3b5', '#a5cfc0') +
      bag(410, 480, 140, '#dfe3ea'),
  ],
  socks: [
    460,
    '<path fill="#c79f78" d="M0 0h600v460H0z"/><path fill="#f6ead9" d="M30 30h540v400H30z"/><path d="M210 30v400M390 30v400M30 230h540" stroke="#c79f78" stroke-width="12"/>' +
      [60, 240, 420].map((x) => place('socks', x, 68, 124)).join('') +
      place('scarf', 60, 266, 124) +
      place('gloves', 240, 266, 124) +
      place('billed-cap', 420, 266, 124),
  ],
  party: [
    560,
    outdoors(560, '#ffe3c4') +
      `<path d="M0 70q300 90 600 0" fill="none" stroke="#fff" stroke-width="5"/>` +
      ['#f2848a', '#f5cf7a', '#8dbf9b', '#6f9fc4', '#b9a0d4']
        .map(
          (colour, index) => `<path fill="${colour}" d="m${60 + index * 104} 100 30 62 30-58z"/>`,
        )
        .join('') +
      rail(60, 230, 84, '#fff', '#f2848a', '#6f9fc4', '#f5cf7a') +
      pile(70, 520, 190, '#8dbf9b', '#fff', '#f2848a') +
      stand('people-hugging', 330, 530, 190),
  ],
  whereTo: [
    700,
    '<path fill="#e2f6ea" d="M0 0h600v700H0z"/>' +
      write('旧衣去哪儿了', 300, 96, 60, middle, '#08734f') +
      [
        ['coat', '约六成 再次穿用'],
        ['yarn', '约三成 再生纤维'],
        ['red-heart', '其余 送往公益'],
      ]
        .map(
          ([subject, words], index) =>
            `<rect x="50" y="${150 + index * 170}" width="500" height="146" rx="28" fill="#fff"/>` +
            place(subject, 80, 168 + index * 170, 110) +
            write(words, 220, 238 + index * 170, 38, 'font-weight="600"'),
        )
        .join(''),
  ],
  howToPack: [
    700,
    '<path fill="#ffe9df" d="M0 0h600v700H0z"/>' +
      write('三步打包', 300, 96, 60, middle, '#c33d2a') +
      [
        ['soap', '洗净晾干'],
        ['t-shirt', '叠好按类分'],
        ['package', '装袋等小哥'],
      ]
        .map(
          ([subject, words], index) =>
            `<rect x="50" y="${150 + index * 170}" width="500" height="146" rx="28" fill="#fff"/>` +
            place(subject, 80, 168 + index * 170, 110) +
            write(`${index + 1}. ${words}`, 220, 238 + index * 170, 40, 'font-weight="600"'),
        )
        .join(''),
  ],
}

/** By their path below the picture base. */
export const scenes = Object.fromEntries(
  Object.entries(photos).map(([name, [height, content]]) => [
    `community/${name}.png`,
    svg(600, height, content),
  ]),
)
