/*
 * Checks what the request functions send and how they judge what comes back. `answerWith` puts a
 * mock in place of the global `fetch`, so each test sets the answer first, makes its call and then
 * reads the address, headers and form that went out. The later tests change the login and the
 * shared settings to see which addresses get the token.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { answerDialog } from '@/testing/openPage'
import { back } from '@/platform/pages'
import { download, request } from '@/platform/request'
import { picture, settings } from '@/platform/settings'
import { logIn } from '@/testing/logIn'
import { adGet, axPay, get, post } from './request'
import { user } from './user'

/** Answers the next call with an envelope, and gives what was sent. */
function answerWith(envelope: unknown) {
  // Builds a new response per call, since a response's body can be read only once.
  const fetch = vi.fn(async (_url: string, _request: RequestInit) => Response.json(envelope))
  vi.stubGlobal('fetch', fetch)
  // Looks at the latest call when it is run, so one `sent` serves several requests in a row.
  return () => {
    const [url, { method, headers, body }] = fetch.mock.lastCall!
    return { url, method, headers, body: body && Object.fromEntries(body as URLSearchParams) }
  }
}

test('get sends everything in the address, the raw end last', async () => {
  const sent = answerWith({ isSucess: true })
  // `b` is given before `a` but comes out after it, the empty value stays, and `extra` follows the
  // signature as it is.
  await get({ php: 'a', b: 'x y+z', a: 1, sign_type: 'MD5', extra: 'c=%20', empty: '' })
  expect(sent()).toEqual({
    url: '/api/app/a.php?a=1&b=x%20y%2Bz&empty=&sign=deb88b28db670decb185c2818d485f5b&c=%20',
    method: 'GET',
    headers: { EnvConnection: 'test', 'Idempotency-Key': expect.stringMatching(/^\w{32}$/) },
    body: undefined,
  })
})

test('post sends a form with an empty signature where none is asked for', async () => {
  const sent = answerWith({ isSucess: true })
  // `post` takes `data` out of the values and doesn't send it.
  await post({ php: 'a', text: '<b>', data: 'dropped', extra: 'code=1' })
  expect(sent()).toMatchObject({ url: '/api/app/a.php?&code=1', body: { text: '<b>', sign: '' } })
})

test('axPay sends the order in a form and the rest in the address', async () => {
  const sent = answerWith({ isSucess: true })
  await axPay({ php: 'a', b: 1, data: '[{"id":1}]' })
  expect(sent()).toMatchObject({ url: '/api/app/a.php?b=1', body: { odatas: '[{"id":1}]' } })
})

test('a forbidden character is refused without a request, but not for an outside account', async () => {
  const sent = answerWith({ isSucess: true })
  // An empty `outuid` counts as none, so the check for forbidden characters still runs.
  const refused = await get({ php: 'a', size: '100x200', outuid: '' })
  expect(refused.data.message).toContain('特殊字符')
  expect(fetch).not.toHaveBeenCalled()
  await get({ php: 'a', size: '100x200', outuid: 'u1' })
  expect(sent().url).toContain('100x200')
})

test('answers with a wrong signature are told once, and their calls end', async () => {
  answerWith({ isSucess: true, data: 1, sign: 'wrong' })
  // Not awaited yet: both calls wait for the one dialog, which the next line answers.
  const calls = Promise.allSettled([get({ php: 'a' }), post({ php: 'b' })])
  expect(await answerDialog()).toBe('数据有误，请重试！')
  expect((await calls).map(({ status }) => status)).toEqual(['rejected', 'rejected'])
  expect(back).toHaveBeenCalledOnce()
  // A call with an `adid` skips the signature check, so the same wrong signature passes.
  await expect(adGet(85)).resolves.toMatchObject({ data: { data: 1 } })
})

// Neither status nor body decides alone: a `code` makes a 404 an answer but not a 502, while
// `isSucess` makes even a 502 one.
test.each([
  [200, { iosentryswitch: 1 }, true],
  [200, '<html>', false],
  [400, { error: 'bad' }, false],
  [404, { code: 404 }, true],
  [502, { code: 502 }, false],
  [502, { isSucess: false }, true],
])('status %i with %j: whether it is an answer', async (status, body, isAnswer) => {
  vi.mocked(fetch).mockResolvedValue(Response.json(body, { status }))
  expect('wish' in (await get({ php: 'gonggao' }))).toBe(!isAnswer)
})

test("the operator's host is asked through the app's server, and only its calls get the token", async () => {
  await logIn()
  const sent = answerWith({ isSucess: true })
  settings.apiBase = 'https://operator.test'
  // The settings are shared, so they are put back even when an expectation fails.
  onTestFinished(() => void (settings.apiBase = ''))
  const ask = async (url: string) => {
    await download(url)
    return [sent().url, 'Authorization' in sent().headers!]
  }
  const { apiBase } = settings
  expect(await ask(`${apiBase}/api/app/a.php`)).toEqual(['/operator/api/app/a.php', true])
  expect(await ask(`${apiBase}/api/avatar/show.php`)).toEqual([
    '/operator/api/avatar/show.php',
    false,
  ])
  // A host that merely begins with the operator's name is another host: its address stays and no
  // token goes along.
  expect(await ask(`${apiBase}.cn/a.png`)).toEqual([`${apiBase}.cn/a.png`, false])

  const { pictureBase } = settings
  settings.pictureBase = 'https://pictures.test/own'
  onTestFinished(() => void (settings.pictureBase = pictureBase))
  expect(await ask(picture('api/app/a.png'))).toEqual(['/operator-pictures/api/app/a.png', false])
  // The same host outside the `/own` path isn't rewritten.
  expect(await ask('https://pictures.test/a')).toEqual(['https://pictures.test/a', false])
})

test('the login token and the number go to the service, and to nobody else', async () => {
  await logIn()
  const sent = answerWith({ isSucess: true })
  const proof = { Authorization: `Bearer ${user.value!.token}` }
  await get({ php: 'a' })
  expect(sent().headers).toMatchObject({ EnvConnection: 'test', ...proof })
  await download('/api/app/a.php')
  // The exact match shows that `download` sends the token without `EnvConnection`.
  expect(sent().headers).toEqual(proof)
  // The same path on another host, with or without a scheme, and a local path outside the service
  // get no headers.
  for (const url of ['https://shop.test/api/app/a.php', '//shop.test/api/', '/pictures/a.png']) {
    await Promise.all([request({ url }), download(url)])
    expect(sent().headers).toEqual({})
  }
})
