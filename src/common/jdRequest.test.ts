/*
 * Checks the addresses, forms and signatures that go out to the appliance channel. A stubbed fetch
 * answers each call, and sent reads back the last one, so each expected signature is rebuilt here
 * from the plain text and the secret.
 */
import { createHash } from 'node:crypto'
import { expect, test, vi } from 'vitest'
import { settings } from '@/platform/settings'
import { get, postWith } from './jdRequest'

const md5 = (text: string) => createHash('md5').update(text).digest('hex')
const answerNothing = () =>
  vi.stubGlobal(
    'fetch',
    vi.fn(async () => new Response('{"isSucess":true}')),
  )
const sent = () => {
  const [url, request] = vi.mocked(fetch).mock.lastCall!
  return { url: String(url), form: request?.body ? String(request.body) : '' }
}

// Each row holds the value given, how it is written in the address and how it is signed. Brackets
// and commas are escaped only where something else in the value is: a(b) stays, but a*(b) becomes
// a%2A%28b%29.
test.each([
  ['浙江省', '%E6%B5%99%E6%B1%9F%E7%9C%81', '%E6%B5%99%E6%B1%9F%E7%9C%81'],
  ['西湖(东)', '%E8%A5%BF%E6%B9%96%28%E4%B8%9C%29', '%E8%A5%BF%E6%B9%96%28%E4%B8%9C%29'],
  ['a(b)', 'a(b)', 'a(b)'],
  ['a*(b)', 'a%2A%28b%29', 'a*(b)'],
  ['3#501', '3%23501', '3#501'],
  ['100%', '100%25', '100%'],
  ['%E6%B5%99,3#5', '%E6%B5%99%2C3%235', '%E6%B5%99,3#5'],
  ['12,34', '12,34', '12,34'],
])(
  'the value %s arrives as it is, and is signed as the service reads it',
  async (value, written, signed) => {
    answerNothing()
    // The extra part follows the signature and isn't covered by it.
    await get({ php: 'user', action: 'x', value, sign_type: 'md5', extra: 'a=1' })
    const sign = md5(`action=x&value=${signed}${settings.applianceSecret}`)
    expect(sent().url).toBe(`/api/app/user.php?action=x&value=${written}&sign=${sign}&a=1`)
  },
)

test('a form goes beside a signed address, and has a signature of its own where it asks for one', async () => {
  answerNothing()
  await postWith({ options: '[{"a":1}]' })({ php: 'kvt', address: '3#501', sign_type: 'md5' })
  // Unlike get, a post signs the escaped 3%23501.
  const sign = md5(`address=3%23501${settings.applianceSecret}`)
  expect(sent()).toEqual({
    url: `/api/app/kvt.php?address=3%23501&sign=${sign}`,
    form: String(new URLSearchParams({ options: '[{"a":1}]' })),
  })

  // Without sign_type the address goes unsigned, while the form is signed by the secret of the key
  // it names.
  await postWith({ appkey: settings.secondKey, sign: true })({ php: 'kvt' })
  const own = md5(`appkey=${settings.secondKey}${settings.secondSecret}`)
  expect(sent().form).toBe(`appkey=${settings.secondKey}&sign=${own}`)
})
