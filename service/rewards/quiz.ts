import { dayText } from '../../rules/dates'
import { type Call, type Endpoints, Refusal } from '../core/endpoint'
import { content } from '../core/store'
import { earnPiece } from '../eco/puzzles'
import { give } from '../ledger/entries'
import { needUser, type User } from '../ledger/users'
import { questions } from './questions'

/** How many questions there are on a day. */
const limit = 5

/** What a user has answered on a day: whether each was right. By user name. */
const answers = content<Record<string, { day: string; isRight: boolean[] }>>('quiz', () => ({}))

const today = ({ now }: Call) => dayText(new Date(now))

function answersOf(call: Call, { username }: User): boolean[] {
  const known = answers(call.store)[username]
  return known?.day === today(call) ? known.isRight : []
}

const countRight = (isRight: boolean[]) => isRight.filter(Boolean).length

/** The question at a place of the day, with its answers mixed. */
function questionAt(call: Call, place: number) {
  const day = Math.floor(Date.parse(today(call)) / 86_400_000)
  const number = (day * limit + place) % questions.length
  const [question, ...options] = questions[number]
  const mixed = options.map((answer, index) => ({ answer, isright: index ? '0' : '1' }))
  const start = (day + place * 3) % mixed.length
  return {
    id: `${today(call)}-${place + 1}`,
    question,
    answer: [...mixed.slice(start), ...mixed.slice(0, start)],
  }
}

export const quiz: Endpoints = {
  /** The next question of the day; after the last one only the result is left. */
  'question/list'(call) {
    const done = answersOf(call, needUser(call))
    const right = countRight(done)
    if (done.length >= limit) {
      return { isSucess: false, message: '今天的题目已经答完了', data: [{}, { right }] }
    }
    const progress = { index: done.length + 1, right, question_limit: limit }
    return { data: [{ ...questionAt(call, done.length), ...progress }] }
  },

  /** Takes an answer; the same question again, as when the reply got lost, changes nothing. */
  'question/addcount'(call) {
    const user = needUser(call)
    const done = answersOf(call, user)
    const asked = Array.from({ length: limit }, (_, place) => questionAt(call, place))
    const place = asked.findIndex(({ id }) => id === call.need('id'))
    if (place < 0 || place > done.length) throw new Refusal('题目已经更新了，请重新开始答题')
    if (place === done.length) {
      const isRight = asked[place].answer[Number(call.need('answer'))]?.isright === '1'
      done.push(isRight)
      answers(call.store)[user.username] = { day: today(call), isRight: done }
      if (isRight) give(call, user, 'coins', 1, '环保答题')
      if (countRight(done) === limit) earnPiece(call, user)
    }
    return { data: { index: place + 1, right: countRight(done) } }
  },
}
