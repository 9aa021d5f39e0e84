import type { Code } from '@rules/codes'
import { secretOf } from '@rules/secrets'
import { signAnswer, signRequest, type Values, writeQuery } from '@rules/signature'
import { tell } from '@/platform/dialogs'
import { back } from '@/platform/pages'
import { type Answer, request } from '@/platform/request'
import { settings } from '@/platform/settings'
import { forbiddenText, specialCheck } from './converter'
import { rememberPage } from './leaving'
import { globalState } from './state'

/** What the service answers; a few endpoints say `is_success` or `code` 200 for `isSucess`. */
export interface Envelope<Data = unknown> {
  isSucess?: boolean
  is_success?: boolean
  message?: string
  code?: Code
  data?: Data
  sign?: string
}

/**
 * The values of one request. Reserved are `php` (the endpoint), `sign_type` ("md5" asks for a
 * signature), `extra` (a ready end of the address, neither encoded nor signed) and, for `post` and
 * `axPay`, `data`.
 */
export interface Parameters extends Values {
  php: string
}

/** A failure that the user has been told of already. */
class ReportedFailure extends Error {}

/** Sends everything in the address. */
export async function get<Data>(parameters: Parameters): Promise<Answer<Envelope<Data>>> {
  const call = readParameters(parameters)
  if (!call.values.outuid && specialCheck(call.values)) {
    return forbidden
  }
  const { data, ...answer } = await request<Envelope<Data>>({
    url: signedAddress(call),
    header: environment(),
  })
  const isExempt = call.values.adid || call.values.action === 'grouplist'
  if (!isExempt) await checkAnswer(data, call)
  return { ...answer, data }
}

/** Sends everything in a form. */
export async function post<Data>(parameters: Parameters): Promise<Answer<Envelope<Data>>> {
  const { php, extra, isSigned, values, untilBack } = readParameters(parameters, 'data')
  const sign = isSigned ? MD5(values) : ''
  const form = Object.entries({ ...values, sign }).map(([name, value]) => [name, String(value)])
  const answer = await request<Envelope<Data>>({
    url: address(php) + extra,
    header: environment(),
    form: Object.fromEntries(form),
  })
  await checkAnswer(answer.data, { values, untilBack })
  return answer
}

/** Sends an order: its lines, the JSON text in `data`, go in a form, all else in the address. */
export async function axPay<Data>(parameters: Parameters): Promise<Answer<Envelope<Data>>> {
  const call = readParameters(parameters, 'data')
  const answer = await request<Envelope<Data>>({
    url: signedAddress(call),
    header: environment(),
    form: { odatas: call.data },
  })
  await checkAnswer(answer.data, call)
  return answer
}

/** The advertisements of a slot, for a user and a channel where these are given. */
export function adGet<Data>(
  slot: number | string | { adid?: string; channel?: string; username?: string },
): Promise<Answer<Envelope<Data>>> {
  const { app, appkey } = globalState
  const { adid = '', channel = '', username = '' } = Object(slot)
  const named: Values = typeof slot === 'object' ? { adid, channel, username } : { adid: slot }
  const common = { php: 'ad', action: 'list', app, appkey, merchant_id: 1, version: 2 }
  return get({ ...common, ...named, sign_type: 'md5' })
}

/** The signature of a request's values, by the secret of its application key. */
export function MD5(values: Values): string {
  return signRequest(values, secret(values))
}

/** Header that tells the service which of its environments is meant. */
export function environment(): Record<string, string> {
  return { EnvConnection: globalState.env }
}

/** An endpoint's address, up to its query. */
export function address(php: string): string {
  return `${globalState.config}/api/app/${php}.php?`
}

/** The address of a picture that the service draws, with its values in this order. */
export function drawnAddress(php: string, values: Values, isSigned = true): string {
  const pairs = Object.entries(values).map(
    ([name, value]) => `${name}=${encodeURIComponent(value)}`,
  )
  return address(php) + pairs.join('&') + (isSigned ? `&sign=${MD5(values)}` : '')
}

interface Call {
  php: string
  extra: string
  data: string
  isSigned: boolean
  values: Values
  /** ends while or when the page that asks is on screen */
  untilBack: () => Promise<void>
}

/** What a value with a forbidden character gets in place of an answer. */
export const forbidden = {
  statusCode: 0,
  data: { isSucess: false, message: forbiddenText },
}

/** Takes the reserved parameters out. An empty one counts as an ordinary value. */
export function readParameters(parameters: Parameters, reserved?: 'data'): Call {
  const { php, sign_type: signType, ...values } = parameters
  const take = (name: string) => {
    const value = values[name]
    if (!value) return ''
    delete values[name]
    return String(value)
  }
  const extra = take('extra')
  return {
    php,
    extra: extra && `&${extra}`,
    data: reserved ? take(reserved) : '',
    isSigned: String(signType).toLowerCase() === 'md5',
    values,
    untilBack: rememberPage(),
  }
}

function signedAddress({ php, extra, isSigned, values }: Call): string {
  return address(php) + writeQuery(values) + (isSigned ? `&sign=${MD5(values)}` : '') + extra
}

function secret(values: Values): string {
  return secretOf(values.appkey, { ...settings, appSecret: globalState.secret })
}

type CheckedCall = Pick<Call, 'values' | 'untilBack'>

let report: Promise<void> | undefined

/** An answer whose signature doesn't fit is shown to nobody: the user is told and led back, once for all that come together. */
export async function checkAnswer(
  answer: Envelope | null,
  { values, untilBack }: CheckedCall,
): Promise<void> {
  if (!answer?.sign) return
  const expected = signAnswer(answer.data, secret(values))
  if (answer.sign === expected) return
  console.debug('本地加密结果', expected, '后端加密结果', answer.sign)
  await untilBack()
  report ??= tell('数据有误，请重试！', { confirm: '我知道了' }).then(() => {
    report = undefined
    void back()
  })
  await report
  throw new ReportedFailure('the signature of an answer does not fit')
}
