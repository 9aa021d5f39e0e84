/*
 * Checks what `ovtget` puts on the wire: a signed order under the partner's key and channel, and a
 * refusal before any request. `fetch` has to be a mock already, since nothing here sets it up.
 */
import { md5 } from '@rules/signature'
import { expect, test, vi } from 'vitest'
import { settings } from '@/platform/settings'
import { ovtget } from './ostravin'

test("an order goes out as the partner's channel, signed with its secret", async () => {
  // `appkey` and `channel` are placeholders: `ovtget` replaces them when they are given.
  const order = { php: 'ostravin', action: 'create', appkey: 'x', channel: 'ostravin' }
  await ovtget({ ...order, address: '文三路(3号)', note: '100%/a', extra: 'a=b', sign_type: 'MD5' })
  const [address, options] = vi.mocked(fetch).mock.calls[0]
  const key = settings.secondKey
  const street = '%E6%96%87%E4%B8%89%E8%B7%AF'
  // The signature and the query escape differently: `(` is signed as `%28` but sent as it is,
  // while the note is signed raw and sent as `100%25%2Fa`.
  const signed = (words: string, note: string) =>
    `action=create&address=${words}&appkey=${key}&channel=dodurizorid&note=${note}`
  const sign = md5(signed(`${street}%283%E5%8F%B7%29`, '100%/a') + settings.secondSecret)
  const query = signed(`${street}(3%E5%8F%B7)`, '100%25%2Fa')
  // `extra` follows the signature and isn't covered by it.
  expect(address).toBe(`/api/app/ostravin.php?${query}&sign=${sign}&a=b`)
  expect(Object.keys(options!.headers!)).toEqual(['Idempotency-Key'])
})

test('a forbidden character is refused without a request, whoever asks', async () => {
  const reply = await ovtget({ php: 'ostravin', name: "O'Neill", outuid: 'x' })
  expect(reply.data).toMatchObject({ isSucess: false, message: /特殊字符/ })
  expect(fetch).not.toHaveBeenCalled()
})
