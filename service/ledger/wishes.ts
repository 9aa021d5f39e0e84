import { md5 } from '../../rules/signature'
import { writeWish } from '../../rules/wishes'
import type { Call, Reply } from '../core/endpoint'
import { content, type Store } from '../core/store'
import { needUser } from './users'

const day = 86_400_000

/**
 * What users were answered when that had changed anything, the oldest first, by user name and wish.
 * A request whose answer got lost comes again under its number, and gets the same answer.
 */
const answers = content<Record<string, Record<string, { at: number; reply: Reply }>>>(
  'wishes',
  () => ({}),
)

/** What the app asks for under a number. That isn't kept itself, so that nobody reads the values out of it. */
export function wishOf(number: string, ...asked: unknown[]): string {
  return number && md5(number + writeWish(asked))
}

/** Answers a request, or gives it the answer that its wish got before. */
export function answerOnce(wish: string, call: Call, answer: (call: Call) => Reply): Reply {
  const { store } = call
  const username = userOf(call)
  const earlier = answers(store)[username]?.[wish]
  if (earlier) return earlier.reply
  return store.change(
    () => answer(call),
    (reply) => {
      // of a deleted account nothing is kept
      if (wish && userOf(call) === username) keep(wish, username, call, reply)
    },
  )
}

/** Keeps an answer for a day or more. */
function keep(wish: string, username: string, call: Call, reply: Reply): void {
  const own = (answers(call.store)[username] ??= {})
  for (const old of Object.keys(own)) {
    if (own[old].at > call.now - day) break
    delete own[old]
  }
  own[wish] = { at: call.now, reply }
}

/** Others were answered what somebody had written and shown: that goes with the account. */
export function forgetAnswersAbout(username: string, store: Store): void {
  for (const own of Object.values(answers(store))) {
    for (const [wish, { reply }] of Object.entries(own)) {
      if (JSON.stringify(reply).includes(username)) delete own[wish]
    }
  }
}

/** Guests have no name; what they wish for is to log in, with a code that counts only once. */
function userOf(call: Call): string {
  try {
    return needUser(call).username
  } catch {
    return ''
  }
}
