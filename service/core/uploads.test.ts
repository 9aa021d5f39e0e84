import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { readSettings } from '../../rules/settings'
import { createService } from '../app'
import { testWorld } from '../testing'

const dataFile = join(tmpdir(), `uploads-${process.pid}.json`)
const service = createService(readSettings({ DATA_FILE: dataFile }), testWorld())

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

test.each([
  ['<svg onload="alert(1)"/>', '只能上传JPG、PNG、GIF或WebP图片'],
  [new Uint8Array(11 * 1024 * 1024), '图片不能超过10MB'],
])('anything else is refused with its reason', async (content, message) => {
  expect(await upload(content)).toEqual({ isSucess: false, message })
})
