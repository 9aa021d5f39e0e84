/*
 * Answers the requests of the puzzle pages: the puzzle itself, its progress, the tasks, and the
 * user's pieces and collectibles. Endpoints wrapped in forAnyone also serve guests, who see zeros
 * and unfinished tasks, while the others need a user. Pieces and collectibles are reached through
 * the functions of the puzzles module; what is kept here is the day of each user's last look-up
 * reward. The certificate and the collectible are drawn on request, since they carry a number.
 */
import { dayText, minuteText, timeText } from '../../rules/dates'
import { type Call, type Endpoints, forAnyone, Refusal } from '../core/endpoint'
import { avatarOf, people, person } from '../core/people'
import { countedFrom, dataBegan } from '../core/sampleTime'
import { svg, write } from '../core/svg'
import { content } from '../core/store'
import { findNamed, findUser, needUser, type User } from '../ledger/users'
import { drawWhole } from './puzzleDrawings'
import {
  canJoin,
  collectionOf,
  currentOf,
  earnPiece,
  join,
  needPuzzle,
  ownOf,
  pieceCount,
  piecesOf,
  type Puzzle,
  puzzles,
  startOf,
} from './puzzles'

const day = 86_400_000

/**
 * Lists every place, held or not. A guest has no counts, so each place falls back to 0.
 */
function describePieces(call: Call, puzzle: Puzzle, user?: User) {
  const counts = user && piecesOf(call.store, user, puzzle)
  // Places count from 0, as in the drawings' keys: the first tile of puzzle 2 is "2-tile0.png".
  const picture = (kind: string, place: number) =>
    `${call.settings.pictureBase}/puzzle/${puzzle.itemid}-${kind}${place}.png`
  return Array.from({ length: pieceCount }, (_, place) => ({
    counts: counts?.[place] ?? 0,
    bottom_thumb: picture('tile', place),
    no_bottom_thumb: picture('piece', place),
  }))
}

/**
 * Both pictures are sent whether or not the user has the collectible; the page gets the flags to
 * choose by.
 */
const pictures = ({ itemid }: Puzzle, { settings }: Call) => ({
  notget_thumb: `${settings.pictureBase}/puzzle/${itemid}-empty.png`,
  effect_thumb: `${settings.pictureBase}/puzzle/${itemid}-effect.png`,
})

/** The day on which a task last brought each user a piece. */
const rewarded = content<Record<string, string>>('puzzleTaskDays', () => ({}))

/**
 * Calendar days are compared, not 24 hours: look-ups at 23:59 and 00:01 bring a piece each. A user
 * without an entry compares as undefined and so counts as not yet rewarded.
 */
const wasRewarded = ({ store, now }: Call, { username }: User) =>
  rewarded(store)[username] === dayText(new Date(now))

/** Looking up where rubbish belongs takes a minute, and brings a piece a day. */
export function rewardLookUp(call: Call): void {
  // A guest, or a second look-up on the same day, ends here quietly, so the look-up itself can
  // still be answered.
  const user = findUser(call)
  if (!user || wasRewarded(call, user)) return
  // Noting the day is what stops the next look-up from earning again.
  rewarded(call.store)[user.username] = dayText(new Date(call.now))
  // No puzzle is passed, unlike for a pickup, so the choice is left to earnPiece.
  earnPiece(call, user)
}

export const puzzlePages: Endpoints = {
  'promotionnft/show': forAnyone((call) => {
    const puzzle = needPuzzle(call)
    const user = findNamed(call)
    // The place serves to find the neighbours. At either end of the list the index finds nothing,
    // and the id sent is an empty text.
    const place = puzzles.indexOf(puzzle)
    const { itemid, prefix, title, phase, total, limit, isOver, story } = puzzle
    // Only a puzzle that is over gets an end, set 30 days before the data began; for one that is
    // running or announced it is empty.
    return {
      data: {
        itemid,
        prefix,
        title,
        phase,
        total,
        complex_count: limit,
        start: timeText(startOf(call, puzzle)),
        end: isOver ? timeText(dataBegan(call) - 30 * day) : '',
        has_complex: Boolean(user && ownOf(call.store, user, puzzle).length),
        is_complex: Boolean(user && canJoin(call, user, puzzle)),
        last_id: puzzles[place - 1]?.itemid ?? '',
        next_id: puzzles[place + 1]?.itemid ?? '',
        piece_setting: describePieces(call, puzzle, user),
        ...pictures(puzzle, call),
        story,
      },
    }
  }),

  'promotionnft/progress': forAnyone((call) => {
    const puzzle = needPuzzle(call)
    const { progress, itemid } = puzzle
    // Each entry says how many days before the puzzle's counting point it happened: 3 gives the
    // date three days earlier. Only the first entry, at place 0, carries the picture.
    const data = progress.map(([days, text], place) => ({
      time: dayText(new Date(countedFrom(call, puzzle) - days * day)),
      content: text,
      thumb: place ? [] : [`${call.settings.pictureBase}/puzzle/${itemid}-effect.png`],
    }))
    return { data }
  }),

  /** Who got a piece or a collectible lately. */
  'promotionnft/userlist': forAnyone((call) => ({
    data: people.map((name, place) => ({
      avatar: avatarOf(name),
      passport: person(name).passport,
      title: place % 3 ? '' : currentOf(call).title,
      sort: 212 - place * 3,
      created_at: minuteText(call.now - (place * day) / 60),
    })),
  })),

  'promotionnft/tasklist': forAnyone((call) => {
    const user = findNamed(call)
    // The user is tested first because wasRewarded needs a name. Just the rubbish task can be done
    // for the day; the pickup task stays open, as every pickup may bring another piece.
    const isDone = user !== undefined && wasRewarded(call, user)
    const picture = (name: string) => `${call.settings.pictureBase}/puzzle/task-${name}.png`
    return {
      data: [
        {
          image: picture('pickup'),
          title: '旧衣回收集碎片',
          describe: '每完成一次回收得一块碎片',
          is_done: false,
          button: '去回收',
          method: 'allever("win","../nftyuyue/nftyuyue_win")',
        },
        {
          image: picture('rubbish'),
          title: '查一查垃圾怎么分',
          describe: '每天查一次得一块碎片',
          is_done: isDone,
          button: isDone ? '已完成' : '去查询',
          method: 'allever("win","widget://html/rub/rub_win")',
        },
      ],
    }
  }),

  'promotionnft/nftinfo': forAnyone((call) => {
    const user = findNamed(call)
    // Guests get zeros instead of a refusal, so the page can show its counters before login.
    if (!user) return { data: { new_piece_counts: 0, piece_counts: 0, has_complex: 0 } }
    const { fresh, pieces } = collectionOf(call.store, user)
    // The pieces are lists of counts, one list for each puzzle. Lists of [1, 0, 2] and [0, 1] make
    // 4, duplicates included.
    const sum = Object.values(pieces)
      .flat()
      .reduce((total, count) => total + count, 0)
    // The flags are sent as 1 or 0, not as true or false.
    const has_complex = Number(hasFullSet(call, user))
    const has_nft = Number(fresh > 0)
    return { data: { new_piece_counts: fresh, piece_counts: sum, has_complex, has_nft } }
  }),

  'promotionnft/complex'(call) {
    // Whether the set is complete is left to join, which refuses one with gaps; the new
    // collectible's number comes back from it.
    const { number } = join(call, needUser(call), needPuzzle(call))
    return { message: '合成成功', data: { number } }
  },

  /** The user's puzzles; from now on their pieces aren't new any more. */
  'promotionnft/mynft'(call) {
    const user = needUser(call)
    // This request changes what is kept: nftinfo reports no new pieces after it until another is
    // earned.
    collectionOf(call.store, user).fresh = 0
    // Both tests are needed, since joining uses up pieces: a user may hold a collectible and no
    // loose piece, or the other way round.
    const joined = puzzles.filter(
      (puzzle) =>
        ownOf(call.store, user, puzzle).length > 0 ||
        piecesOf(call.store, user, puzzle).some((count) => count > 0),
    )
    const data = joined.map((puzzle) => {
      const own = ownOf(call.store, user, puzzle)
      // Duplicates count too, so this can exceed the number of different pieces: [2, 1, 0] gives 3
      // for two places filled.
      const held = piecesOf(call.store, user, puzzle).reduce((sum, count) => sum + count, 0)
      return {
        itemid: puzzle.itemid,
        title: puzzle.title,
        prefix: puzzle.prefix,
        ...pictures(puzzle, call),
        piece_count: pieceCount,
        user_piece_counts: held,
        complex_count: own.length,
        is_complex: canJoin(call, user, puzzle),
        nft_complex_count: puzzle.limit,
        number: own.map(({ number }) => number),
        piece_setting: describePieces(call, puzzle, user),
      }
    })
    // Counts puzzles, not collectibles: three collectibles of one puzzle add 1 here.
    const finish_count = data.filter(({ complex_count }) => complex_count > 0).length
    return { is_success: true, data, finish_count, join_count: data.length }
  },

  'promotionnft/zhengshu'(call) {
    const puzzle = needPuzzle(call)
    const user = needUser(call)
    // With several collectibles of one puzzle, the certificate bears the number of the first in
    // the list; with none, first is undefined and the request is refused.
    const [first] = ownOf(call.store, user, puzzle)
    if (!first) throw new Refusal('还没有这张证书')
    return { picture: drawCertificate(puzzle, user.passport, first.number) }
  },

  'promotionnft/effectthumb'(call) {
    const puzzle = needPuzzle(call)
    // The search covers the user's own collectibles alone, so a number that belongs to somebody
    // else is refused like one that doesn't exist.
    const own = ownOf(call.store, needUser(call), puzzle)
    const found = own.find(({ number }) => number === call.need('number'))
    if (!found) throw new Refusal('没有这件藏品')
    return { picture: drawCollectible(puzzle, found.number) }
  },
}

/**
 * One complete puzzle is enough; pieces of different puzzles don't add up to a set.
 */
export const hasFullSet = (call: Call, user: User) =>
  puzzles.some((puzzle) => canJoin(call, user, puzzle))

/**
 * Used with x 320, half the width of both drawings, so that lines of any length are centred.
 */
const middle = 'text-anchor="middle"'

/**
 * The inner svg scales the 600 by 400 picture to 360 by 240, which keeps its proportions, and
 * centres it: 140 + 360 / 2 = 320.
 */
function drawCertificate(puzzle: Puzzle, passport: string, number: string): string {
  return svg(
    640,
    880,
    `<rect width="640" height="880" fill="#17132b"/><rect x="24" y="24" width="592" height="832" rx="20" fill="none" stroke="#e8c37a" stroke-width="4"/>
    <svg x="140" y="90" width="360" height="240" viewBox="0 0 600 400">${drawWhole(puzzle)}</svg>
    ${write('公益证书', 320, 430, 54, `${middle} font-weight="800" letter-spacing="8"`, '#f6d999')}
    ${write(passport, 320, 510, 40, `${middle} font-weight="700"`, '#fff')}
    ${write(`集齐“${puzzle.title}”`, 320, 572, 30, middle, '#d9d4f5')}
    ${write('我们以您的名义送出一份公益物品', 320, 622, 26, middle, '#d9d4f5')}
    ${write(number, 320, 710, 36, `${middle} font-weight="700"`, '#f6d999')}${write('青鹭鸟', 320, 800, 28, middle, '#fff')}`,
  )
}

/**
 * The same picture at nine tenths, 540 by 360, leaves 50 on each side. The number is written as
 * text in the SVG, so it can be found in the answer.
 */
function drawCollectible(puzzle: Puzzle, number: string): string {
  return svg(
    640,
    600,
    `<rect width="640" height="600" fill="#17132b"/><svg x="50" y="60" width="540" height="360" viewBox="0 0 600 400">${drawWhole(puzzle)}</svg>
    ${write(puzzle.title, 320, 490, 40, `${middle} font-weight="700"`, '#fff')}${write(number, 320, 546, 30, middle, '#f6d999')}`,
  )
}
