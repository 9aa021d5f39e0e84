import { md5 as digest } from '@noble/hashes/legacy.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'

/** A flat map of request values; numbers and booleans are written as their text. */
export type Values = Record<string, string | number | boolean>

/** The MD5 digest of a text's UTF-8 bytes, in lower-case hexadecimal. */
export function md5(text: string): string {
  return bytesToHex(digest(utf8ToBytes(text)))
}

/**
 * The signature of a request. The service signs values as they are, but those that hold Chinese
 * percent-encoded, and more strictly than the query writes them.
 */
export function signRequest(values: Values, secret: string): string {
  const signed = sortedKeys(values).map((key) => {
    const value = String(values[key])
    return `${key}=${holdsChinese(value) ? encodeStrictly(value) : value}`
  })
  return md5(signed.join('&') + secret)
}

/**
 * The query text of a request: sorted pairs, encoded only where the service expects it, and where a
 * value holds what a client names in addition.
 */
export function writeQuery(
  values: Values,
  special?: RegExp,
  encode = (value: string) => encodeURIComponent(value.toWellFormed()),
): string {
  return sortedKeys(values)
    .map((key) => {
      const value = String(values[key])
      const isWritten = isEncoded(value) || special?.test(value)
      return `${key}=${isWritten ? encode(value) : value}`
    })
    .join('&')
}

/** The signature that the service puts on the `data` of its answer. */
export function signAnswer(data: unknown, secret: string): string {
  return md5((JSON.stringify(data) ?? '').replaceAll('/', '\\/') + secret)
}

/** The proof that comes with the request for an SMS code, in place of a signature. */
export function smsCodeProof(mobile: string, salt: string, seconds: number | string): string {
  return md5(`send_sms${mobile}${salt}${seconds}2`)
}

/** The proof that comes with what is asked of the customer service, in place of a signature. */
export function questionProof(salt: string, seconds: number | string, action: string): string {
  return md5(salt + seconds + action)
}

/**
 * A free text as `writeQuery` needs it in a request without a signature: where that leaves a text as
 * it is, a "%" in it would be read as the start of a code.
 */
export function protectText(text: string): string {
  return isEncoded(text) ? text : text.replaceAll('%', '%25')
}

const querySpecial = /[！’“~（）#@￥…&*]/

function isEncoded(value: string): boolean {
  return holdsChinese(value) || querySpecial.test(value)
}

/** The service looks for Chinese on the last line of a text only: "." stops at line breaks. */
function holdsChinese(value: string): boolean {
  return /[\u4e00-\u9fa5].*$/.test(value)
}

/** Percent-encoded with the few characters that browsers leave as they are. */
export function encodeStrictly(value: string): string {
  return encodeURIComponent(value.toWellFormed()).replace(
    /[!'()*]/g,
    (character) => `%${character.charCodeAt(0).toString(16).toUpperCase()}`,
  )
}

function sortedKeys(values: Values): string[] {
  return Object.keys(values).sort()
}

/** Stands for the login token where somebody else's posts are read. */
export function visitorProof(username: string, salt: string): string {
  return md5(encodeURI((username + salt).toWellFormed()))
}
