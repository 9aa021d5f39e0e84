import { accountBarred, loginExpired } from '@rules/answers'
import { isCode, isOn } from '@rules/codes'
import type { Values } from '@rules/signature'
import { isConnected } from '@/platform/connection'
import { ask, showLoading, showToast, tell } from '@/platform/dialogs'
import { isReturn } from '@/platform/page'
import type { Answer } from '@/platform/request'
import { LostAnswer } from '@/platform/wishes'
import { askingPage, comesBack, countsAnywhere, rememberPage, whatFor } from './leaving'
import { dropNulls, readList, readObject } from './readAnswer'
import { type Envelope, get, type Parameters } from './request'
import { kefu, open } from './routes'
import { noteRequest } from './switches'
import { user } from './user'

export interface Reply<Data> extends Envelope<Data> {
  /** whether the service did what it was asked */
  ok: boolean
  /** no answer came: the service may have acted all the same */
  isLost?: true
  /** the number that the request keeps then; `settleWish` ends that once it is known to be done */
  wish?: string
}

export interface Options {
  /** `get` when not given */
  send?: <Data>(parameters: Parameters) => Promise<Answer<Envelope<Data>>>
  /** the text, maybe empty, of a loading indicator, which ends with this call and hides no other */
  loading?: string
  /**
   * takes the answer also once the user has left the page that asked: for what completes a thing
   * done. Whatever opens or closes a page after it looks at `isShown` first.
   */
  anywhere?: boolean
  /** for what a page shows: data that came is an answer, whatever flag stands beside it */
  byData?: boolean
  /**
   * how a refusal's message is shown; `false` shows none and leaves it to the caller, `login` only
   * that the login has expired, and `toast` anything else in passing
   */
  refusal?: false | 'login' | 'toast' | { title?: string; cancel?: string; confirm?: string }
}

/**
 * Asks an endpoint, named as the service names it, such as `user/userinfo`, or `citys/` where it
 * takes no action, and says so when it refuses. It never fails: without an answer `ok` is false,
 * and the frame says that the connection is lost. An answer counts only on the page that asked:
 * see `leaving.ts`.
 */
export async function askService<Data>(
  endpoint: string,
  values: Values = {},
  { send = get, loading, anywhere = countsAnywhere(), byData = false, refusal = {} }: Options = {},
): Promise<Reply<Data>> {
  // nothing covers what somebody was reading or typing when the phone was locked
  if (isReturn) [loading, refusal] = [undefined, false]
  const { content, action } = whatFor()
  const endLoading = loading === undefined || content?.isQuiet ? undefined : showLoading(loading)
  const untilBack = rememberPage()
  const pageId = askingPage()
  const [php, name] = endpoint.split('/')
  const request = send<Data>({ php, ...(name && { action: name }), ...values })
  const reply = await noteRequest(request).then(
    ({ data, wish }): Reply<Data> =>
      wish ? { ...readReply<Data>(null), isLost: true, wish } : readReply(data),
    (failure): Reply<Data> => {
      console.debug(endpoint, failure)
      const wish = failure instanceof LostAnswer ? failure.wish : undefined
      return { ok: false, isLost: true, wish }
    },
  )
  endLoading?.()
  // a text in its place says that there is none, and who has to log in again got none of their own
  if (byData && !hasExpired(reply) && hasContent(reply.data)) reply.ok = true
  if (!anywhere) await untilBack()
  const isToldBelow = reply.message && refusal && refusal !== 'login'
  // what is asked `anywhere` tells by itself how it went
  if (action && !anywhere && !isToldBelow) sayLost(reply)
  // only a gateway's error page has a message
  if (reply.ok || (reply.isLost && (anywhere || !reply.message))) return reply
  if (content) content.refusal = reply.message
  // a guest had no login that could expire: `<try-again>` offers one in the place of the content
  if (content && !user.value && hasExpired(reply)) return reply
  // without words of the service's, only a tap is told of
  const isTold = refusal === 'login' ? hasExpired(reply) : refusal && (reply.message || action)
  if (isTold) {
    // what was sent `anywhere` goes on without its page; its caller tells who has left that for good
    if (!anywhere) await untilBack()
    else if (pageId && !(await comesBack(pageId))) return reply
    if (refusal === 'toast' && !hasExpired(reply)) showToast(reply.message || notDone)
    else await showRefusal(reply, Object(refusal))
  }
  return reply
}

const hasContent = (data: unknown) => typeof data === 'object' && Object.keys(data ?? {}).length > 0

/** What is said after a tap when the service has refused without words. */
export const notDone = '没有提交成功，请再试一次'

/**
 * Whoever taps reads why no answer came: a gateway's error page stands in its place, or there is no
 * connection.
 */
export function sayLost({ isLost, message }: Pick<Reply<unknown>, 'isLost' | 'message'>): void {
  if (!isLost) return
  if (message) showToast(message)
  else if (!isConnected.value) showToast('网络连接不可用，请检查网络')
}

/**
 * What the service answers, such as one part of a page, which stays as it is when nothing comes. A
 * refusal is shown only where the options say so.
 */
export async function askPart<Data extends object>(
  endpoint: string,
  values?: Values,
  options?: Options,
): Promise<Data | undefined> {
  return readPart(await askService<Data>(endpoint, values, { refusal: false, ...options }))
}

export function readPart<Data extends object>({ ok, data }: Reply<Data>): Data | undefined {
  return ok ? readObject(data) : undefined
}

/** The same for a list with other fields beside it: where there is nothing, all may be missing. */
export async function askListPart<Data extends object>(
  endpoint: string,
  values?: Values,
  options?: Options,
): Promise<Partial<Data> | undefined> {
  const { ok, data } = await askService<Data>(endpoint, values, { refusal: false, ...options })
  return ok ? (readObject(data) ?? {}) : undefined
}

/** The same for a list, of which an empty one may be missing. */
export async function askList<Item>(
  endpoint: string,
  values?: Values,
  options?: Options,
): Promise<Item[] | undefined> {
  const { ok, data } = await askService<Item[]>(endpoint, values, { refusal: false, ...options })
  return ok ? readList(data) : undefined
}

/** Whether the service refused since it doesn't know the login any more. */
export function hasExpired({ message }: Envelope): boolean {
  return message === loginExpired
}

/**
 * Endpoints say in three ways that they succeeded, and some just give their data. Whatever is no
 * answer at all is a refusal. Where null stands, nothing does.
 */
export function readReply<Data>(answer: Envelope<Data> | null): Reply<Data> {
  if (typeof answer !== 'object' || !answer)
    return { ok: false, message: '服务暂时不可用，请稍后再试' }
  const told = dropNulls(answer)
  const { isSucess, is_success, code, data } = told
  const isDone = code === undefined ? data !== undefined : isCode(code, 200)
  return { ...told, ok: isOn(isSucess ?? is_success ?? isDone) }
}

type Dialog = Exclude<Options['refusal'], false | string | undefined>

/** The refusals on screen, by their messages. */
const shown = new Map<string, Promise<void>>()

/**
 * Says why the service refused, and leads to what helps. Calls that are refused together for the
 * same reason share one dialog.
 */
export function showRefusal({ message, code }: Envelope, dialog: Dialog = {}): Promise<void> {
  const text = message || notDone
  const refusal = shown.get(text) ?? explain(text, code, dialog).finally(() => shown.delete(text))
  shown.set(text, refusal)
  return refusal
}

async function explain(message: string, code: Envelope['code'], dialog: Dialog): Promise<void> {
  const cancel = '我知道了'
  if (message === loginExpired) {
    const isWanted = !user.value || (await ask(message, { cancel, confirm: '重新登录' }))
    if (isWanted) void open('/pages/login/login')
  } else if (isCode(code, accountBarred)) {
    const words = { title: '账户异常通知', cancel, confirm: '联系客服', confirmColor: '#4f86ea' }
    if (await ask(message, words)) kefu()
  } else if (dialog.cancel) {
    await ask(message, dialog)
  } else {
    await tell(message, { confirm: cancel, ...dialog })
  }
}
