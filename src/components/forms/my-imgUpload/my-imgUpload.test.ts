/*
 * Runs `useUploads` with a mocked photo picker and records what it emits, so that the tests can
 * compare the events in order with the list and the room left. `upload` resolves before its
 * pictures are sent and judged, so the final state can be read only after `end`.
 */
import { expect, test, vi } from 'vitest'
import { dialogs } from '@/platform/dialogs'
import { choosePhotos } from '@/platform/photos'
import { readLength, useUploads } from './my-imgUpload'

vi.mock('@/platform/photos', () => ({ choosePhotos: vi.fn() }))

const photo = () => new Blob([new Uint8Array([0xff, 0xd8, 0xff])])
const noPhoto = () => new Blob(['<svg onload="alert(1)"/>'])
const kept = expect.stringMatching(/^\/uploads\/\w{32}\.jpg$/)

/** The component with a user who picks, and what it tells its page. */
function open(changes = {}) {
  const settings = { platform: 'qln', isTest: true, limit: 4, perCount: 0, ...changes }
  const told: unknown[] = []
  const uploads = useUploads(settings, (name, ...values) => void told.push([name, ...values]))
  const pick = (...photos: Blob[]) => {
    vi.mocked(choosePhotos).mockResolvedValueOnce(photos)
    return uploads.upload()
  }
  // Relies on `isTest`: only then does a loading notice open, and it closes after the last picture
  // has been judged.
  const end = () => vi.waitFor(() => expect(dialogs.loadings).toEqual([]))
  return { ...uploads, told, pick, end }
}

test('a refused picture in the middle leaves the others in their order', async () => {
  const { pick, end, told, imgList, thumbnum, remove } = open()
  await pick(photo(), noPhoto(), photo())
  await end()
  const [first, second] = imgList.value
  // Each event carries a copy of the list, so the first one still shows a single picture after the
  // second has joined.
  expect(told).toEqual([
    ['uploadSucesss', { imgList: [kept], count: 1 }],
    ['uploadError'],
    ['uploadSucesss', { imgList: [first, kept], count: 2 }],
  ])
  expect(thumbnum.value).toBe(2)
  remove(0)
  expect(told.at(-1)).toEqual(['uploadSucesss', { imgList: [second], count: 1 }])
})

test('whatever ends without a proper answer holds up no other picture', async () => {
  const stored = { isSucess: true, saveto: '/stored' }
  // Uploads and checks take their answers from separate queues. Picture 1 gets a page instead of
  // JSON, 2 a check without `errcode`, 3 a refusal with its reason, 4 no answer to its check, and
  // 5 none to its upload.
  const uploadAnswers = ['<html>', stored, stored, stored]
  const checkAnswers = [{ data: {} }, { data: { errcode: 87014, errmsg: '图片含有广告' } }]
  vi.stubGlobal('fetch', async (url: string) => {
    const answers = url.includes('uploadpic') ? uploadAnswers : checkAnswers
    const answer = answers.shift()
    if (!answer) throw new TypeError('no connection')
    return new Response(typeof answer === 'string' ? answer : JSON.stringify(answer))
  })
  const { pick, end, told, thumbnum } = open({ limit: 9 })
  await pick(photo(), photo(), photo(), photo(), photo())
  await end()
  const lost = ['uploadError']
  expect(told).toEqual([lost, lost, ['imgDetection', '图片含有广告'], lost, lost])
  expect(thumbnum.value).toBe(9)
})

test('two picks at once stay within the limit', async () => {
  const { pick, end, imgList, thumbnum } = open({ limit: 3, perCount: 2 })
  await pick(photo(), photo())
  await pick(photo())
  // The first pick may take min(2, 3) = 2. Those two are still underway at the second, which
  // leaves min(2, 3 - 2) = 1.
  expect(vi.mocked(choosePhotos).mock.calls).toEqual([[2], [1]])
  expect(thumbnum.value).toBe(0)
  await end()
  expect(imgList.value).toHaveLength(3)
})

test('lengths are parts of the app, not of the browser window', () => {
  // The app is 750 rpx wide, so 31vw becomes 31 * 7.5 = 232.5; pixels pass unchanged.
  expect(['31vw', '200rpx', '80px'].map(readLength)).toEqual([
    'calc(var(--rpx) * 232.5)',
    'calc(var(--rpx) * 200)',
    '80px',
  ])
})
