/*
 * Compares signatures, a proof and query texts with fixed results, so a change in sorting,
 * encoding or escaping shows up as a different text or digest.
 */
import { expect, test } from 'vitest'
import { signAnswer, signRequest, smsCodeProof, writeQuery } from './signature'

// digests worked out with md5sum
const secret = 'q7Lk2Vd9Xs'
const appkey = '5f1c8e02a7d94b36'

// In the second row the address is encoded together with its parentheses, while the & in the plain
// note stays raw.
test.each([
  [{ version: 3, appkey, action: 'setting' }, 'bb7b7d22590d263244c3a0c554d69bee'],
  [{ note: 'A&B', appkey, address: '你好(1)', app: 'self' }, 'ca160e29a6a489de06471d4c5676ebc0'],
  // Chinese before the last line doesn't count
  [{ note: '你好\nok' }, '639800de1a08df2d689396b389943f7e'],
])('a request is signed over its sorted values: %o', (values, signature) => {
  expect(signRequest(values, secret)).toBe(signature)
})

// Keys are ordered by code unit, so B comes before b_c.
test.each([
  [{ page: 2, pagesize: 10, B: 1, b_c: '' }, 'B=1&b_c=&page=2&pagesize=10'],
  [{ a: '你好(1)' }, 'a=%E4%BD%A0%E5%A5%BD(1)'],
  [{ a: 'A&B', b: 'x*y', c: 'a b%?=é' }, 'a=A%26B&b=x*y&c=a b%?=é'],
  [{ a: '你好\nok' }, 'a=你好\nok'],
  // an emoji cut in half by a length limit
  [{ a: '好\ud83d' }, 'a=%E5%A5%BD%EF%BF%BD'],
])('a query encodes only what the service expects: %o', (values, query) => {
  expect(writeQuery(values)).toBe(query)
})

test('an answer is signed as the service writes it', () => {
  // Parsing puts key 2 before 10, turns 1.50 into 1.5 and unescapes the slashes; signAnswer
  // escapes them again before hashing.
  const data = JSON.parse('{"10": 1.50, "2": "http:\\/\\/a/b", "b": "你好"}')
  expect(signAnswer(data, secret)).toBe('dfa201b0c2c08c7fc5ce6d1b1a1de6c5')
})

test('the request for an SMS code carries its proof', () => {
  expect(smsCodeProof('13800000001', 'lu!niao#26x', 1700000000)).toBe(
    '4f9bacb3c34d15f17a35b155a048be1c',
  )
})
