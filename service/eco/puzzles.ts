import { later } from '../../rules/dates'
import { type Call, Refusal } from '../core/endpoint'
import { dataBegan } from '../core/sampleTime'
import { content, type Store } from '../core/store'
import type { User } from '../ledger/users'

/** A period of the puzzle: a picture in six pieces, and the collectible that it becomes. */
export interface Puzzle {
  itemid: string
  /** names the collectible's model */
  prefix: string
  title: string
  phase: number
  total: number
  /** how many a user may have */
  limit: number
  /** days from when the data began until it starts, or since then */
  starts: number
  isOver?: boolean
  subject: string
  colour: string
  story: string
  progress: [days: number, content: string][]
}

export const pieceCount = 6

const paragraphs = (...lines: string[]) => lines.map((line) => `<p>${line}</p>`).join('')

/** The oldest first. */
export const puzzles: Puzzle[] = [
  {
    itemid: '1',
    prefix: 'lighthouse',
    title: '守夜人的灯塔',
    phase: 1,
    total: 500,
    limit: 3,
    starts: -120,
    isOver: true,
    subject: 'lighthouse',
    colour: '#ffd9b0',
    story: paragraphs(
      '海岛小学的孩子放学要走一段没有路灯的小路。',
      '每一个集齐拼图的人，都为他们点亮了一盏太阳能路灯。',
    ),
    progress: [
      [40, '36盏太阳能路灯全部装好。'],
      [75, '路灯运到海岛，老师和家长一起挖好了灯座。'],
    ],
  },
  {
    itemid: '2',
    prefix: 'heron',
    title: '白鹭与芦苇荡',
    phase: 2,
    total: 1000,
    limit: 2,
    starts: -20,
    subject: 'heron',
    colour: '#cfe9dc',
    story: paragraphs(
      '湿地边的小学想要一间自然观察室，孩子们想知道每年飞来的白鹭叫什么名字。',
      '集齐六块碎片，合成一枚有唯一编号的藏品，我们就以您的名义送去一台望远镜或一套鸟类图鉴。',
      '观察室的墙上，会留下每一位收藏者的昵称。',
    ),
    progress: [[6, '第一批12台望远镜已经送到，孩子们认出了白鹭、苍鹭和池鹭。']],
  },
  {
    itemid: '3',
    prefix: 'tree',
    title: '山坡上的樟子松',
    phase: 3,
    total: 800,
    limit: 1,
    starts: 9,
    subject: 'evergreen-tree',
    colour: '#dbe8f6',
    story: paragraphs('这一期，我们去防风林种樟子松。'),
    progress: [],
  },
]

/** A period starts in the morning. */
export const startOf = (call: Call, { starts }: Puzzle) =>
  later(new Date(dataBegan(call)), starts).setHours(10)

const hasStarted = (call: Call, puzzle: Puzzle) => startOf(call, puzzle) <= call.now

/** The newest period that has started. */
export const currentOf = (call: Call) =>
  puzzles.findLast((puzzle) => hasStarted(call, puzzle)) ?? puzzles[0]

/** The period that is asked for; without an id, the current one. */
export function needPuzzle(call: Call): Puzzle {
  const id = call.text('id')
  const puzzle = id ? puzzles.find(({ itemid }) => itemid === id) : currentOf(call)
  if (!puzzle) throw new Refusal('没有这一期拼图')
  return puzzle
}

interface Collection {
  /** how many of each piece, by puzzle */
  pieces: Record<string, number[]>
  /** pieces that the user hasn't looked at yet */
  fresh: number
}

interface Collectible {
  username: string
  puzzle: string
  number: string
  /** in milliseconds since 1970 */
  at: number
}

const collections = content<Record<string, Collection>>('puzzlePieces', () => ({
  luniao: { pieces: { '1': [1, 0, 2, 0, 0, 0], '2': [2, 1, 1, 1, 1, 0] }, fresh: 1 },
}))
export const collectibles = content<Collectible[]>('collectibles', (now) => [
  { username: 'luniao', puzzle: '1', number: 'QLN-001-0137', at: now - 60 * 86_400_000 },
  { username: 'luniao', puzzle: '1', number: 'QLN-001-0322', at: now - 44 * 86_400_000 },
])

export function collectionOf(store: Store, { username }: User): Collection {
  return (collections(store)[username] ??= { pieces: {}, fresh: 0 })
}

export const piecesOf = (store: Store, user: User, { itemid }: Puzzle) =>
  collectionOf(store, user).pieces[itemid] ?? Array.from({ length: pieceCount }, () => 0)

export const ownOf = (store: Store, { username }: User, { itemid }: Puzzle) =>
  collectibles(store).filter((one) => one.username === username && one.puzzle === itemid)

/** The next piece comes: of those that the user has fewest of, the first. Gives its place. */
export function earnPiece(call: Call, user: User, puzzle = currentOf(call)): number {
  const pieces = [...piecesOf(call.store, user, puzzle)]
  const place = pieces.indexOf(Math.min(...pieces))
  pieces[place]++
  const collection = collectionOf(call.store, user)
  collection.pieces = { ...collection.pieces, [puzzle.itemid]: pieces }
  collection.fresh++
  return place
}

/** Whether a user has a full set that may become a collectible. */
export function canJoin(call: Call, user: User, puzzle: Puzzle): boolean {
  const { store } = call
  return (
    !puzzle.isOver &&
    hasStarted(call, puzzle) &&
    piecesOf(store, user, puzzle).every((count) => count > 0) &&
    ownOf(store, user, puzzle).length < puzzle.limit &&
    collectibles(store).filter((one) => one.puzzle === puzzle.itemid).length < puzzle.total
  )
}

/** Takes one of each piece for a collectible with a number of its own. */
export function join(call: Call, user: User, puzzle: Puzzle): Collectible {
  if (!canJoin(call, user, puzzle)) {
    const isLimited = ownOf(call.store, user, puzzle).length >= puzzle.limit
    throw new Refusal(isLimited ? `每人限${puzzle.limit}件哦` : '还没有集齐碎片，继续加油吧')
  }
  const all = collectibles(call.store)
  const write = (place: number) =>
    `QLN-${String(puzzle.phase).padStart(3, '0')}-${String(place).padStart(4, '0')}`
  let number = ''
  do number = write(call.store.chance.between(1, puzzle.total + 1))
  while (all.some((one) => one.number === number))
  const collection = collectionOf(call.store, user)
  const left = piecesOf(call.store, user, puzzle).map((count) => count - 1)
  collection.pieces = { ...collection.pieces, [puzzle.itemid]: left }
  const made = { username: user.username, puzzle: puzzle.itemid, number, at: call.now }
  all.push(made)
  return made
}
