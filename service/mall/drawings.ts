/*
 * Gives the drawing behind each picture path of the mall: a tile with a subject and a colour. A
 * key has to match `picture` in the goods table to the letter, as 'mall/umbrella.png' does for
 * goods 803.
 */
import type { Drawing, Drawings } from '../core/drawing'

const goods = (subject: string, colour: string): Drawing => ({ kind: 'tile', subject, colour })

export const drawings: Drawings = {
  'mall/knife.png': goods('kitchen-knife', '#e9eef2'),
  'mall/gloves.png': goods('gloves', '#fff0df'),
  'mall/cloth.png': goods('sponge', '#e6f4ea'),
  'mall/bag.png': goods('shopping-bags', '#f3ece2'),
  'mall/hat.png': goods('womans-hat', '#fff3d6'),
  'mall/hat-blue.png': goods('billed-cap', '#dcebff'),
  'mall/cup.png': goods('teacup-without-handle', '#fdeede'),
  'mall/phone.png': goods('mobile-phone', '#e6f1ff'),
  'mall/scarf.png': goods('scarf', '#fde8e4'),
  'mall/speaker.png': goods('speaker-high-volume', '#e7e9f2'),
  'mall/umbrella.png': goods('umbrella', '#e5eefb'),
}
