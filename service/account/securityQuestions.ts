/*
 * Makes three multiple-choice questions from a user's record: nickname, avatar, and the end of the
 * number or, without a number, the month of registration. Wrong answers are derived so that they
 * differ from the right one, and choose mixes it in by a fixed rule, so asking again doesn't
 * reveal it by a changed order.
 */
import { drawAvatar } from '../core/avatars'
import { avatarOf } from '../core/people'
import type { User } from '../ledger/users'

interface Answer {
  value: string
  image?: string
  /** 1: the right one */
  right: number
}

/** Three questions about the account that its owner can answer. */
export function securityQuestions(user: User) {
  const { username, passport, mobile, regtime } = user
  // regtime is in seconds, Date takes milliseconds.
  const registered = new Date(regtime * 1000)
  const month = (before: number) => {
    // Date carries negative months into the year before: January 2024 less 2 gives 2023年11月.
    const date = new Date(registered.getFullYear(), registered.getMonth() - before)
    return `${date.getFullYear()}年${date.getMonth() + 1}月`
  }
  const ending = (more: number) =>
    String((Number(mobile.slice(-4)) + more) % 10_000).padStart(4, '0')
  const faces = ['heron', 'willow', 'pine', 'lotus'].filter(
    (name) => drawAvatar(name) !== drawAvatar(username),
  )

  const questions: [question: string, answers: Answer[]][] = [
    ['您现在的昵称是', choose(passport, ['鹭友7c1a', '阿木', '鹭友e830', '小满'], username)],
    ['下面哪一个是您的头像', choose(username, faces, username).map(asPicture)],
    mobile
      ? ['您绑定的手机号后四位是', choose(ending(0), [1307, 4219, 7083].map(ending), username)]
      : ['您注册青鹭鸟的时间是', choose(month(0), [2, 5, 9].map(month), username)],
  ]
  return questions.map(([question, answer], index) => ({ id: index + 1, question, answer }))
}

/** The right value among three others; each user finds it in a place that stays. */
function choose(right: string, others: string[], username: string): Answer[] {
  const answers = others.filter((value) => value !== right).slice(0, 3)
  // Letter codes added up, modulo 4: 'ab' and 'c' give 294, so place 2, the third.
  const place = [...(username + right)].reduce((sum, letter) => sum + letter.charCodeAt(0), 0) % 4
  answers.splice(place, 0, right)
  return answers.map((value) => ({ value, right: Number(value === right) }))
}

function asPicture({ value, right }: Answer, index: number): Answer {
  const image = avatarOf(value)
  return { value: `图${'一二三四'[index]}`, image, right }
}
