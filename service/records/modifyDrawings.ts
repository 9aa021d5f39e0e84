import type { Drawings } from '../core/drawing'

/** The page that changes a booked pickup. */
export const modifyDrawings: Drawings = {
  'image/ali/modifyInfo/price.png': { kind: 'title', words: '鹭鸟币加价中', colour: '#c02a3d' },
  'image/ali/modifyInfo/charity.png': { kind: 'icon', subject: 'heart-hands' },
  'image/ali/modifyInfo/renewal.png': { kind: 'icon', subject: 'wrapped-gift' },
  'image/ali/modifyInfo/loss.png': { kind: 'icon', subject: 'money-with-wings' },
}
