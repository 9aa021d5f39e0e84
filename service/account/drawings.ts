import type { Drawings } from '../core/drawing'

/** The deletion of an account and the grant for Ant Forest. */
export const drawings: Drawings = {
  'image/app/unsubscribe/loading.gif': { kind: 'icon', subject: 'hourglass-not-done' },

  'image/ali/antForest/new_topbanner.png': {
    kind: 'tile',
    words: '蚂蚁森林',
    colour: '#c9efdc',
    size: [750, 90],
  },
  'image/ali/antForest/ant_title.png': {
    kind: 'banner',
    subject: 'deciduous-tree',
    words: '旧物回收，种下真树',
    more: '每次回收都能获得蚂蚁森林能量',
    colour: '#c9efdc',
  },
  'image/ali/antForest/new_ikon.png': {
    kind: 'banner',
    subject: 'potted-plant',
    words: '攒下能量，长成大树',
    more: '真树种在需要它的地方',
    colour: '#e6f6d9',
    size: [700, 260],
  },
  'image/ali/antForest/btn.png': { kind: 'button', words: '授权开通蚂蚁森林', colour: '#0a8f6a' },
}
