/*
 * Ties picture paths to drawings: icons, coloured tiles, SVG scenes and a banner, besides the pet
 * layers that petLayers builds. Everything is made once, as the module loads, and the finished map
 * goes out through the area in index.ts. Other code meets it only through the path text: the
 * advertisement and the sample message in index.ts name their pictures by these keys, and petPages
 * puts together the keys of adoptions.
 */
import { banners, type Drawings, icon } from '../core/drawing'
import { place, svg, write } from '../core/svg'
import { petLayers } from './petLayers'

/**
 * The spelling is part of each key. petLayers writes the same folder out in full, so a change here
 * alone would split the folder in two.
 */
const clound = 'image/ali/stray/clound'
const fresh = 'image/ali/stray/new'
/**
 * Makes x the centre of a line of text: 300 is the middle of the 600 wide panels. It goes in as a
 * raw attribute, so bold lines append theirs after a space.
 */
const middle = 'text-anchor="middle"'

/**
 * banners returns a function, so 360 is bound once here and the entry below passes only its texts,
 * subject and colour.
 */
const banner = banners(360)

/**
 * The layers are spread first, so a path repeated below would replace its layer. An adoption with
 * itemid 8 is shown with pets/adoption8.png, so each new itemid needs its own key here. In textTip
 * the panel is 180 high on a canvas of 200; the pointer starts at 178, overlapping by 2, so that
 * no gap shows between them.
 */
export const drawings: Drawings = {
  ...petLayers,
  'image/ali/stray/food.png': icon('cat-food'),
  'image/ali/stray/litter.png': icon('cat-litter'),
  'image/ali/stray/mat.png': icon('pet-bed'),
  'image/ali/stray/medicine.png': icon('pill'),
  'image/ali/stray/dogfood.png': icon('dog-food'),
  'image/ali/star/head1.png': icon('crown'),
  'image/ali/star/head2.png': icon('crown'),
  'image/ali/star/head3.png': icon('crown'),
  'image/ali/stray/dogSelect.png': icon('dog-face'),
  'image/ali/stray/catSelect.png': icon('cat-face'),
  [`${fresh}/catAva.png`]: icon('cat-face'),
  [`${fresh}/dogAva.png`]: icon('dog-face'),
  [`${fresh}/medal.png`]: icon('sports-medal'),
  [`${clound}/shengyucat.png`]: icon('cat-food'),
  [`${clound}/shengyugou.png`]: icon('dog-food'),
  [`${clound}/baba.png`]: icon('pile-of-poo'),
  [`${clound}/rank1.png`]: icon('1st-place-medal'),
  [`${clound}/rank2.png`]: icon('2nd-place-medal'),
  [`${clound}/rank3.png`]: icon('3rd-place-medal'),
  [`${clound}/yunlingyangbg.png`]: svg(
    750,
    760,
    `<rect width="750" height="760" fill="#bfe3fb"/><rect y="520" width="750" height="240" fill="#e8c69a"/>
    <rect x="70" y="80" width="190" height="220" rx="16" fill="#fff"/><rect x="86" y="96" width="158" height="188" fill="#8fcdf3"/>
    <path d="M165 96v188M86 190h158" stroke="#fff" stroke-width="10"/>${place('sun', 176, 100, 64)}${place('potted-plant', 600, 380, 130)}
    <ellipse cx="375" cy="610" rx="250" ry="54" fill="#f4a9a0"/>`,
  ),
  [`${fresh}/ruleUpdate1.png`]: svg(
    600,
    520,
    `<rect width="600" height="520" rx="32" fill="#fff4dc"/>${place('cat-face', 230, 40, 140)}
    ${write('爱宠小窝新规则', 300, 246, 44, `${middle} font-weight="700"`, '#8a4b1a')}
    ${write('每天喂食、喝水、铲屎都完成', 300, 316, 30, middle, '#5b3a1c')}
    ${write('鹭鸟币自动到账', 300, 362, 30, middle, '#5b3a1c')}
    ${write('升级还有精美礼品', 300, 408, 30, middle, '#5b3a1c')}`,
  ),
  [`${fresh}/textTip.png`]: svg(
    600,
    200,
    `<rect width="600" height="180" rx="32" fill="#fff4dc"/><path d="M280 178h40l-20 22z" fill="#fff4dc"/>
    ${write('它该吃饭啦', 300, 80, 44, `${middle} font-weight="700"`, '#8a4b1a')}
    ${write('点这里做任务，就能得到食物', 300, 136, 32, middle, '#5b3a1c')}`,
  ),
  'image/ali/stray/petHand.png': icon('backhand-index-pointing-up'),
  [`${fresh}/levelTip.png`]: svg(
    600,
    360,
    `<rect width="600" height="360" rx="32" fill="#fff4dc"/>${place('locked', 240, 40, 120)}${write('升到2级以后', 300, 236, 40, `${middle} font-weight="700"`, '#8a4b1a')}${write('就可以更换宠物形象啦', 300, 290, 30, middle, '#5b3a1c')}`,
  ),
  'pets/task-pickup.png': icon('t-shirt'),
  'pets/task-students.png': icon('graduation-cap'),
  'pets/task-animals.png': icon('paw-prints'),
  'pets/task-books.png': icon('books'),
  'pets/task-share.png': icon('speech-balloon'),
  'message/metro.png': { kind: 'tile', subject: 'metro', colour: '#e3f0ff' },
  'pets/travel.png': icon('bicycle'),
  'pets/gift4.png': icon('cat-key-ring'),
  'pets/gift6.png': icon('pet-bowl'),
  'pets/gift8.png': icon('canvas-bag'),
  'pets/adoption8.png': { kind: 'tile', subject: 'cat', colour: '#ffe3c2' },
  'pets/adoption7.png': { kind: 'tile', subject: 'cat-face', colour: '#fbe0e6' },
  'pets/adoption6.png': { kind: 'tile', subject: 'dog-face', colour: '#e6efd8' },
  'pets/adoption5.png': { kind: 'tile', subject: 'black-cat', colour: '#dfe3ee' },
  'pets/adoption4.png': { kind: 'tile', subject: 'cat', colour: '#eef0f6' },
  'ad/lovePets.png': banner('每天照顾一只爱宠', '说到，也做到', 'dog-face', '#cfe6fb'),
}
