/*
 * Supplies the pictures and texts that go with a recommendation. The `shares` table is the one
 * source for drawings and thumbnails: a row's index becomes its file name through `pathOf`, so
 * `shareDrawings` registers the same paths that `thumbs` links to. `materials` builds the posts on
 * each call and counts their dates back from the call's time.
 */
import { dayText } from '../../rules/dates'
import type { Call } from '../core/endpoint'
import type { Drawing, Drawings } from '../core/drawing'

/** Pictures that go with a recommendation. */
const shares: [subject: string, words: string, colour: string][] = [
  ['t-shirt', '旧衣免费上门收', '#ffe3dc'],
  ['delivery-truck', '快递员来家里取', '#e3f1ff'],
  ['coin', '按公斤换现金', '#fff0cf'],
  ['coat', '换季衣柜清空啦', '#efe6ff'],
  ['seedling', '每公斤减碳3.6kg', '#e2f6ea'],
  ['teddy-bear', '玩偶床品也能收', '#ffe4ef'],
  ['running-shoe', '旧鞋旧包别扔', '#e5f2f0'],
  ['red-heart', '也能捐给公益', '#ffe1e1'],
  ['package', '满5公斤就上门', '#f6ead8'],
]

/**
 * Indexes count from 0 and file names from 1: place 0 gives `referral/share1.png`.
 */
const pathOf = (place: number) => `referral/share${place + 1}.png`

export const shareDrawings: Drawings = Object.fromEntries(
  shares.map(([subject, words, colour], place): [string, Drawing] => [
    pathOf(place),
    { kind: 'tile', subject, words, colour, size: [600, 600] },
  ]),
)

/**
 * `places` are indexes into `shares`, not file numbers, and their order is kept: `[0, 3, 1]` links
 * share1, share4 and share2. Moving a row of `shares` therefore changes the pictures of the posts.
 */
const thumbs = ({ settings }: Call, places: number[]) =>
  places.map((place) => `${settings.pictureBase}/${pathOf(place)}`)

export const shareThumbs = (call: Call) => thumbs(call, [...shares.keys()])

/**
 * The posts pick these by index, so a new order here would put texts under other categories.
 */
export const shareTexts = [
  '换季收出三大包旧衣服，楼下回收箱早就满了。用青鹭鸟约了上门，第二天快递小哥就来取走，称完重奖励直接到账，衣柜一下子空了。',
  '家里孩子长得快，小衣服送人怕人嫌，扔了又心疼。青鹭鸟5公斤起免费上门收，还能选择捐给公益项目，会一直用下去。',
  '断舍离第一步：把三年没穿过的衣服全部装袋！青鹭鸟免费上门，旧鞋、包包、床单也收，不用自己搬下楼。',
  '宿舍搬家别再扔衣服啦，几个人凑一袋约青鹭鸟上门回收，既环保又能换点奶茶钱。',
]

const long =
  '每到换季，总有一堆衣服不知道怎么办：送人怕不合适，卖二手太费时间，扔进垃圾桶又觉得可惜。我现在都交给青鹭鸟。在手机上选好时间，快递员就会上门来取，不用自己打包到楼下，也不用付运费。衣服、鞋子、包包、床单被罩、毛绒玩具都可以放在一起，满5公斤就能约。取走以后，在订单里能看到每一步走到了哪里，分拣中心称好重量，奖励马上到账，可以提现，也可以换成商城里的东西，或者捐给山里的孩子。上个月我和邻居一起清了两次，楼道里干净多了，家里的柜子也终于能关上门。你也来试试，填我的邀请码就行。'

/** Posts for partners: days ago, category, text and pictures. */
const posts: [days: number, catname: string, content: string, pictures: number[]][] = [
  [0, '换季清衣柜', shareTexts[0], [0, 3, 1]],
  [1, '长文分享', long, [0, 1, 2, 3, 4, 5]],
  [2, '宝妈必看', shareTexts[1], [5]],
  [3, '断舍离', shareTexts[2], [6, 8]],
  [5, '校园', shareTexts[3], [2, 6, 8, 0]],
  [
    7,
    '环保小知识',
    '一件旧T恤回收再利用，能少排放约3公斤二氧化碳，相当于一棵树半年的工作量。',
    [4],
  ],
  [9, '朋友圈短句', '衣柜满了？点一下，有人上门收。', []],
  [12, '公益', '这次的旧衣服，我选择换成山里孩子的助学金。您也可以。', [7, 0]],
  [15, '邻里群', '咱们小区可以约旧衣上门回收啦，满5公斤免费取，有需要的邻居找我要邀请码。', [1, 8]],
  [20, '九宫格', '旧衣服的九种去处，都在这九张图里。', [0, 1, 2, 3, 4, 5, 6, 7, 8]],
  [26, '床品回收', '旧床单、旧被罩、旧毛巾也能收，洗干净装袋就行，棉絮和枕芯除外。', [5, 1]],
  [33, '新人指南', '第一次回收：选时间，装袋子，等快递员。三步就好，全程不用花一分钱。', [8, 1, 2]],
]

/**
 * The dates move with the clock: a post listed with 7 is a week old whenever it is asked for.
 */
export const materials = (call: Call) =>
  posts.map(([days, catname, content, pictures]) => ({
    catname,
    created_at: dayText(new Date(call.now - days * 86_400_000)),
    content,
    thumb: thumbs(call, pictures),
  }))
