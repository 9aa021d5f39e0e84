/*
 * Holds the navigation grid of the home tab as plain data, with no logic of its own. An entry's
 * `target` and `login` are what `visit` in index.ts takes: with `login` the page opens through
 * `asUser`, without it at once. Order carries meaning, because the upper row is cut by position.
 * An entry inserted before the blank line pushes "幸运翻牌" out of that row.
 */
import type { Route } from '@/common/page-table'

export interface Entry {
  label: string
  /** below the operator's pictures */
  picture: string
  /**
   * Two targets are compared literally in `go` of index.ts: the one of "天天抽奖" is reported before
   * it opens, and the one of "合伙人" is swapped for `/pages/lnzCome/lnzCome` unless the member's
   * `is_hhr` is on. A renamed route has to change there too.
   */
  target: Route
  /** a guest gets the login page in its place */
  login?: true
  /** marked as popular */
  badge?: true
}

/** The entries of the navigation grid: the first ten are its upper row. */
export const entries: Entry[] = [
  { label: '衣服回收', picture: 'clothes', target: '/pages/yuyue/yuyue' },
  { label: '书籍回收', picture: 'books', target: '/pages/bookyuyue/bookyuyue' },
  { label: '手机回收', picture: 'phone', target: '/pages/mobileyuyue/mobileyuyue' },
  { label: '家电回收', picture: 'appliances', target: '/pages/Appliances/Appliances' },
  {
    label: '奢侈品回收',
    picture: 'luxury',
    target: '/pages/luxuryGoodsIndex/luxuryGoodsIndex',
    badge: true,
  },
  { label: '活动拼图', picture: 'puzzle', target: '/pages/nft/nft', badge: true },
  { label: '助贫困生', picture: 'students', target: '/pages/PearlPlanIndex/PearlPlanIndex' },
  { label: '公益合作', picture: 'partners', target: '/pages/starPartner/starPartner' },
  { label: 'ruze', picture: 'crowd', target: '/pages/crowd/crowd' },
  { label: '幸运翻牌', picture: 'cards', target: '/pages/draw/draw', login: true },

  { label: '到家服务', picture: 'service', target: '/pages/HomeServiceIndex/HomeServiceIndex' },
  { label: '商城换购', picture: 'mall', target: '/pages/mall/mall' },
  {
    label: '合伙人',
    picture: 'partner',
    target: '/pages/hhrCenter/hhrCenter',
    login: true,
    badge: true,
  },
  { label: '公益团队', picture: 'team', target: '/pages/star/star', badge: true },
  { label: '流浪猫狗', picture: 'stray', target: '/pages/stray/stray' },
  { label: '云养宠', picture: 'pet', target: '/pages/cloudPet/cloudPet' },
  {
    label: '天天抽奖',
    picture: 'lottery',
    target: '/pages/gjzdraw/gjzdraw',
    login: true,
    badge: true,
  },
  { label: '鹭鸟书社', picture: 'club', target: '/pages/book/book' },
  { label: '环保答题', picture: 'quiz', target: '/pages/answer/answer', login: true },
]
