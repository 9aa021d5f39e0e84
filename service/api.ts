/*
 * Turns a request into the signed envelope that the app reads. `answerCall` reads the message,
 * finds the endpoint by file and action and awaits its preparation; `answer` then checks the
 * signature, opens the call, checks the user and runs the endpoint. Opening a call first settles
 * whatever has fallen due, so endpoints see data that is up to date. `change` opens a call in the
 * same way for routes that have no endpoint. Errors under `answerCall` end as an envelope with
 * `isSucess: false`.
 */
import { secretOf } from '../rules/secrets'
import type { Settings } from '../rules/settings'
import { signAnswer, signRequest } from '../rules/signature'
import { areas } from './areas'
import { type Call, type Endpoint, type Endpoints, Refusal, type Reply } from './core/endpoint'
import { type Message, readMessage } from './core/form'
import { dataBegan } from './core/sampleTime'
import type { Store } from './core/store'
import { needUser } from './ledger/users'
import { answerOnce, wishOf } from './ledger/wishes'

const endpoints: Endpoints = {}
// Names are joined once, while the module loads; a name brought twice stops the start instead of
// silently replacing the earlier endpoint.
for (const [name, endpoint] of areas.flatMap((area) => Object.entries(area.endpoints))) {
  if (Object.hasOwn(endpoints, name)) throw new Error(`Two areas bring the endpoint ${name}`)
  endpoints[name] = endpoint
}

/**
 * Handed from call to call instead of being kept in this module, so that several services with
 * their own data can run side by side.
 */
export interface Surroundings {
  store: Store
  settings: Settings
}

/** Answers a request to /api/app/PHP.php with the envelope that the app expects. */
export async function answerCall(
  php: string,
  request: Request,
  surroundings: Surroundings,
): Promise<Reply> {
  try {
    const message = await readMessage(request)
    const { prepare } = findEndpoint(php, message.fields.action ?? '')
    const text = (name: string) => message.fields[name] ?? ''
    // Whatever has to be awaited belongs here. `answer` has no pause in it, so no other request
    // gets between its checks and its result. At this point neither signature nor user has been
    // checked.
    await prepare?.({ text, settings: surroundings.settings })
    const wish = wishOf(request.headers.get('Idempotency-Key') ?? '', php, message.fields)
    return answer(php, message, wish, surroundings)
  } catch (failure) {
    // A refusal's text is meant for the user; other errors go to the log and are answered in
    // general terms.
    if (failure instanceof Refusal) {
      return { isSucess: false, message: failure.message, code: failure.code }
    }
    console.error(`${php}:`, failure)
    return { isSucess: false, message: '服务出了点问题，请稍后再试' }
  }
}

function answer(php: string, message: Message, wish: string, surroundings: Surroundings): Reply {
  const { fields, signed } = message
  const endpoint = findEndpoint(php, fields.action ?? '')
  const secret = secretOf(fields.appkey, surroundings.settings)
  // An endpoint with `hasOwnProof` judges its `sign` itself.
  if (fields.sign && !endpoint.hasOwnProof) {
    const signatures = [signRequest(signed, secret)]
    // the appliances' address book signs its texts percent-encoded
    if (fields.appkey === surroundings.settings.applianceKey) {
      // Values alone are encoded, not names: `a b&c` becomes `a%20b&c`, as `encodeURI` leaves the
      // ampersand. Either form of the signature will do for this key.
      const encoded = Object.entries(signed).map(([name, value]) => [name, encodeURI(value)])
      signatures.push(signRequest(Object.fromEntries(encoded), secret))
    }
    if (!signatures.includes(fields.sign)) throw new Refusal('签名有误，请求没有被接受')
  }

  const call = openCall(surroundings, message)
  if (!endpoint.isPublic) needUser(call)
  const reply = answerOnce(wish, call, endpoint.answer)
  const sign = reply.data === undefined ? undefined : signAnswer(reply.data, secret)
  // The reply comes after the defaults, so its own message replaces the empty one. An undefined
  // `sign` drops out of the JSON.
  return { isSucess: true, message: '', ...reply, sign }
}

/** Does something to the data, all of it or nothing, after whatever has fallen due by now. */
export function change<Result>(
  surroundings: Surroundings,
  run: (call: Call) => Result,
  message?: Asked,
): Result {
  // Opened outside the change: if `run` fails, what had fallen due stays done.
  const call = openCall(surroundings, message)
  return call.store.change(() => run(call))
}

type Asked = Pick<Message, 'fields' | 'token'>

/** What a request finds: the data as it is once all that has fallen due by now is done. */
function openCall(
  { store, settings }: Surroundings,
  { fields, token }: Asked = { fields: {}, token: '' },
): Call {
  const text = (name: string) => fields[name] ?? ''
  // An empty value counts as missing, just like an absent one.
  const need = (name: string) => {
    if (!fields[name]) throw new Refusal(`缺少参数：${name}`)
    return fields[name]
  }
  // The time is read once, so settling and answering agree on what is due.
  const call = { text, need, token, store, settings, areas, now: store.now() }
  store.settle(() => {
    // with the first call of all, not when somebody first looks at what counts from then
    dataBegan(call)
    for (const area of areas) area.settle?.(call)
  })
  return call
}

function findEndpoint(php: string, action: string): Endpoint {
  const name = `${php}/${action}`
  if (!Object.hasOwn(endpoints, name)) throw new Refusal(`没有这个接口：${name}`)
  const endpoint = endpoints[name]
  // A bare function has neither `isPublic` nor `hasOwnProof`, so it needs a user and its sign is
  // compared.
  return typeof endpoint === 'function' ? { answer: endpoint } : endpoint
}
