/*
 * Maps picture paths to descriptions of how to draw them. Most entries are written by hand; the
 * pictures of teams and animal projects are derived from their lists, so a new team or project
 * gets its banner without a change here. The whole map is built once, while the module loads,
 * which means that both lists must be complete by then: an import from either of them back to this
 * module could break that.
 */
import { banners, type Drawings, icon, title } from '../core/drawing'
import { drawCode } from '../core/qrCode'
import { road, svg } from '../core/svg'
import { animalProjects } from './animals'
import { teams } from './teams'

/**
 * Shared by the handwritten banners and those derived from the lists, so a change here alters them
 * all. The renewal head is written out as an object because it sets its own size.
 */
const banner = banners(300)

/**
 * Keys have to match the paths that other code asks for, without the picture base in front. The
 * picture of a target is 'animals/' plus its aid, so a target with a new aid needs an icon added
 * at the end. In the derived entries, the index starts at 0 and the name at 1: 'coat' becomes
 * kind1.png and 'bed' kind5.png. A project's banner shows a dog if the organisation's name
 * contains 犬, else a cat, and names only the first target.
 */
export const drawings: Drawings = {
  'campaigns/coins.png': banner('旧衣换鹭鸟币', '', 'coin', '#ffd9a0'),
  'campaigns/cash.png': banner('旧衣换现金', '', 'money-with-wings', '#bcd4ff'),
  'campaigns/charity.png': banner('旧衣做公益', '您选项目，我们代捐', 'red-heart', '#a6dcc9'),
  'campaigns/brand_credit.png': banner('旧衣换鹭鸟币', '品牌回收季', 't-shirt', '#c7d5f5'),
  'campaigns/brand_fufei.png': banner('旧衣换现金', '品牌回收季 1.2元/kg', 't-shirt', '#c7d5f5'),
  'campaigns/brand_gongyi.png': banner('旧衣做公益', '品牌回收季', 't-shirt', '#c7d5f5'),
  'campaigns/students.png': banner('旧衣助学', '一包旧衣，一份学费', 'graduation-cap', '#ffd3c9'),
  'campaigns/redPacket.png': banner('旧衣领红包', '最高88.88元', 'red-envelope', '#ffc9bd'),
  'campaigns/redPacketGift.png': { kind: 'tile', subject: 'red-envelope', colour: '#ffe1da' },
  'image/ali/bookYuyue/bookHead.png': banner('旧衣换图书', '寄给爱读书的孩子', 'books', '#cfe6c8'),
  'image/ali/pearl/pearlNew/axzlheadImg.png': banner(
    '旧衣换物资',
    '改善孩子们的生活',
    'backpack',
    '#ffdcb8',
  ),
  'image/app/nft/dqrbanner.png': banner(
    '回收旧衣集碎片',
    '每单一片，拼成藏品',
    'puzzle-piece',
    '#dff0b0',
  ),
  'image/app/nft/pintu.png': icon('puzzle-piece'),
  'image/app/nft/kefu.png': icon('headphone'),
  'image/app/nft/mapyuyue.png': icon('puzzle-piece'),
  'campaigns/renewalSteps.png': road(
    [
      ['wrapped-gift', '选好礼'],
      ['delivery-truck', '约上门'],
      ['balance-scale', '称重量'],
      ['house-with-garden', '收礼物'],
    ],
    '#fff',
  ),
  ...Object.fromEntries(
    ['coat', 'running-shoe', 'handbag', 'teddy-bear', 'bed'].map((subject, index) => [
      `campaigns/kind${index + 1}.png`,
      icon(subject),
    ]),
  ),
  'image/ali/yuyue_title/tdjl.png': title('团队奖励'),
  'image/ali/yuyue/yuyue-bg3.png': icon('headphone'),
  'image/ali/yuyue-bg3.png': icon('headphone'),
  'image/ali/yuyue-bg2.png': icon('evergreen-tree'),
  'image/ali/yuyue/rules.png': icon('scroll'),
  'image/ali/yuyue/5270yuyue/stray_tjImg.png': icon('dog-face'),
  'image/ali/star/new/newcode.png': svg(
    300,
    300,
    drawCode('青鹭鸟官方咨询 400-000-0000', 0, 0, 300),
  ),
  'campaigns/renewalBar.png': svg(
    750,
    180,
    '<rect width="750" height="180" fill="#ffc4bd"/><circle cx="640" cy="20" r="150" fill="#ffd6d1"/><circle cx="70" cy="190" r="90" fill="#ffb5ad"/>',
  ),
  'ad/renewalHead.png': {
    kind: 'banner',
    words: '一包旧衣，换一份新礼',
    more: '免费上门，包邮到家',
    subject: 'wrapped-gift',
    colour: '#ffc4bd',
    size: [750, 400],
  },
  ...Object.fromEntries(
    teams.flatMap(({ itemid, name, record_color, brand_color, introduce }) => [
      [`teams/head${itemid}.png`, banner(name, introduce, 'people-hugging', record_color)],
      [
        `teams/bar${itemid}.png`,
        svg(750, 180, `<rect width="750" height="180" fill="${brand_color}"/>`),
      ],
    ]),
  ),
  ...Object.fromEntries(
    animalProjects.map(({ itemid, organize_name, targets: [{ aidtext }] }) => [
      `animals/head${itemid}.png`,
      banner(
        organize_name,
        `旧衣换${aidtext}`,
        organize_name.includes('犬') ? 'dog-face' : 'cat-face',
        '#ffe3c2',
      ),
    ]),
  ),
  'animals/food.png': icon('cat-food'),
  'animals/litter.png': icon('cat-litter'),
  'animals/mat.png': icon('pet-bed'),
  'animals/medicine.png': icon('pill'),
  'animals/dogfood.png': icon('dog-food'),
}
