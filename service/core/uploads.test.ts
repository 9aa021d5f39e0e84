/*
 * Sends real uploads through the service's request handler and follows the address in the answer
 * back to the stored bytes. The address check is called directly instead, with settings made for
 * each row.
 */
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { readSettings } from '../../rules/settings'
import { createService } from '../app'
import { testWorld } from '../testing'
import { isOwnPicture } from './uploads'

/**
 * The pictures' folder is named after this file, so the process id keeps test runs at the same
 * time apart.
 */
const dataFile = join(tmpdir(), `uploads-${process.pid}.json`)
const service = createService(readSettings({ DATA_FILE: dataFile }), testWorld())

/**
 * The type sent is JPEG whatever the content, so the outcome rests on the bytes alone.
 */
async function upload(content: BlobPart, name = 'a.jpg') {
  const body = new FormData()
  body.append('file', new File([content], name, { type: 'image/jpeg' }))
  return (await service.request('/api/app/uploadpic.php', { method: 'POST', body })).json()
}

test('pictures are kept and served again as what they are', async () => {
  const content = Buffer.from('GIF89a…')
  const { saveto } = await upload(content, '../../a.html')
  const served = await service.request(saveto)
  expect(served.headers.get('Content-Type')).toBe('image/gif')
  expect(Buffer.from(await served.arrayBuffer())).toEqual(content)
})

// The second row's zero bytes are no picture either; its message shows that the size limit answers
// first.
test.each([
  ['<svg onload="alert(1)"/>', '只能上传JPG、PNG、GIF或WebP图片'],
  [new Uint8Array(11 * 1024 * 1024), '图片不能超过10MB'],
])('anything else is refused with its reason', async (content, message) => {
  expect(await upload(content)).toEqual({ isSucess: false, message })
})

// "%2e%2e" resolves to a step up, leaving /map/15/1/1, outside the base.
test.each([
  ['/pictures', '/pictures/a.png', true],
  ['/pictures', '/pictures/%2e%2e/map/15/1/1', false],
  ['/pictures', '//other.test/pictures/a.png', false],
  ['https://operator.test/image', 'https://operator.test/image/a.png', true],
  ['https://operator.test/image', 'https://operator.test.other.test/image/a.png', false],
  ['https://operator.test/image', 'https://operator.test/image/../logout', false],
])('with pictures at %s, the address %s is one of them: %s', (base, address, isOwn) => {
  expect(isOwnPicture(address, readSettings({ PICTURE_BASE: base }))).toBe(isOwn)
})
