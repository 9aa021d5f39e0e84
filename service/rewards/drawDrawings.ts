/*
 * Gathers the pictures of the card draw by path: the prizes' own drawings, a banner for each pool,
 * an icon for each task subject and a few single ones.
 */
import type { Drawing, Drawings } from '../core/drawing'
import { taskSubjects } from './drawTasks'
import { prizeDrawings } from './drawPrizes'

const banner = (colour: string, words: string): Drawing => ({
  kind: 'banner',
  subject: 'wrapped-gift',
  words,
  more: '翻开一张，百分百中奖',
  colour,
  size: [750, 300],
})
/**
 * The place is the member level less one: level 3 asks for draw/pool3.png and gets grounds[2]. A
 * further level needs a colour here.
 */
const grounds = ['#ffd3b8', '#d9e2ec', '#ffdf8f', '#dbe8f6', '#e3d3f2', '#cfd6e4']

export const drawDrawings: Drawings = {
  ...prizeDrawings,
  ...Object.fromEntries(
    grounds.map((colour, index) => [`draw/pool${index + 1}.png`, banner(colour, '幸运翻牌')]),
  ),
  ...Object.fromEntries(
    taskSubjects.map((subject) => [`draw/task-${subject}.png`, { kind: 'icon', subject }]),
  ),
  'message/boardGift.png': { kind: 'tile', subject: 'trophy', colour: '#ffe7b0' },
  'image/ali/draw/bg.png': banner('#ffd3b8', '幸运翻牌'),
  'image/ali/draw/card.png': { kind: 'icon', subject: 'joker' },
  'image/ali/draw/level.png': { kind: 'icon', subject: 'crown' },
}
