/*
 * Checks what savePicture returns and which toast it leaves for each outcome of the download and
 * of the album. Both ends are mocks: `fetch` gives the picture or fails, and saveToAlbum names the
 * place, rejects or gives nothing.
 */
import { expect, test, vi } from 'vitest'
import { answerDialog } from '@/testing/openPage'
import { dialogs } from './dialogs'
import { saveToAlbum } from './photos'
import { inFiles, savePicture } from './savePicture'

vi.mock('./photos', () => ({ saveToAlbum: vi.fn() }))

/**
 * `vi.mocked` only changes the type, so `fetch` has to be a mock already. A response's body can be
 * read only once, so each save gets a new one.
 */
const answerWith = (status: number) =>
  vi.mocked(fetch).mockResolvedValue(new Response('…', { status }))

test('a picture is saved, and without one nothing happens', async () => {
  // The toast is shared state; cleared here, it shows below that neither failure set one.
  dialogs.toast = undefined
  answerWith(404)
  expect(await savePicture('/poster')).toBe(false)
  vi.mocked(fetch).mockRejectedValue(new TypeError('no connection'))
  await savePicture('/poster')
  expect(saveToAlbum).not.toHaveBeenCalled()
  expect(dialogs.toast).toBeUndefined()

  answerWith(200)
  vi.mocked(saveToAlbum).mockResolvedValueOnce('album')
  expect(await savePicture('/poster', '图片已至相册')).toBe('album')
  expect(dialogs.toast).toEqual({ text: '图片已至相册', icon: 'success' })
  answerWith(200)
  vi.mocked(saveToAlbum).mockResolvedValueOnce('files')
  expect(await savePicture('/poster', '图片已至相册')).toBe('files')
  expect(dialogs.toast).toEqual({ text: inFiles, icon: 'success' })
})

test.each([
  ['saveImageToPhotosAlbum:fail auth deny', '保存失败'],
  ['fail: file type', '图片格式有误，保存失败'],
  ['no room', '保存失败'],
])('the album says "%s"', async (message, text) => {
  answerWith(200)
  vi.mocked(saveToAlbum).mockRejectedValue(new Error(message))
  // Not awaited yet, since after a "deny" the save goes on only once the dialog is answered.
  const saving = savePicture('/poster')
  if (message.includes('deny')) expect(await answerDialog(false)).toBe('请先授权青鹭鸟‘添加到相册’')
  expect(await saving).toBe(false)
  expect(dialogs.toast).toEqual({ text, icon: 'error' })
})

test("who closes the phone's own sheet is told nothing", async () => {
  dialogs.toast = undefined
  answerWith(200)
  vi.mocked(saveToAlbum).mockResolvedValue(undefined)
  // Undefined, unlike the false of a failure, tells the caller that the user chose this.
  expect(await savePicture('/poster')).toBeUndefined()
  expect(dialogs.toast).toBeUndefined()
})
