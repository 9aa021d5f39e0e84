/*
 * Tests the profile editor through its page: what it sends, what it keeps when a save or a load is
 * refused, and what happens when the page is hidden, the user goes or the page closes midway.
 * Helpers answer the requests, with single routes overridden where a test needs a refusal, and
 * picking photos is mocked throughout.
 */
import { expect, test, vi } from 'vitest'
import { dialogs } from '@/platform/dialogs'
import { choosePhotos } from '@/platform/photos'
import { removeStorage } from '@/platform/storage'
import { answerWith, sent } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { GetCharLength, useRoomedit } from './roomedit'

vi.mock('@/platform/photos')

test('changing one thing keeps all the others, and a refused name goes back', async () => {
  await logIn()
  const { logic } = openPage(useRoomedit)
  // Each save sends the whole profile, so one made before the profile has come would replace the
  // stored values with blanks.
  void logic.save()
  expect(sent('homepage/edit')).toEqual([])
  await vi.waitFor(() => expect(logic.stored.value).toBeDefined())

  logic.openName()
  logic.rename.value = '小鹭0x1'
  // Not awaited yet, because `reto` stays pending until its dialog has been answered.
  const refused = logic.reto()
  expect(await answerDialog()).toContain('特殊字符')
  await refused
  expect(logic.info.nickname).toBe('小鹭')

  answerWith('homepage/edit', () => Response.json({ isSucess: false, message: '昵称已被使用' }))
  logic.openName()
  logic.rename.value = '大鹭'
  void logic.reto()
  expect(await answerDialog()).toBe('昵称已被使用')
  // The match covers the length of the array too, so it also shows that the first name was never
  // sent.
  expect(sent('homepage/edit')).toMatchObject([
    {
      nickname: '大鹭',
      signature: '断舍离进行中，旧衣都有好去处',
      gender: '2',
      birthday: '1992-09-16',
    },
  ])
  await vi.waitFor(() => expect(logic.info.nickname).toBe('小鹭'))
  logic.openName()
  // `rename` is emptied only after a successful save, so the box offers the refused name again and
  // not the current one.
  expect(logic.rename.value).toBe('大鹭')
})

test('a profile that did not come can be asked for again', async () => {
  await logIn()
  let isDown = true
  // `serve` gives the ordinary answer, so flipping `isDown` brings the service back within the
  // test.
  answerWith('homepage/show', (serve) => {
    return isDown ? Response.json({ isSucess: false, message: '系统繁忙' }) : serve()
  })
  const { logic } = openPage(useRoomedit)
  expect(await answerDialog()).toBe('系统繁忙')
  await vi.waitFor(() => expect(logic.hasFailed.value).toBe(true))
  isDown = false
  await logic.load()
  expect(logic.hasFailed.value).toBe(false)
  expect(logic.info.nickname).toBe('小鹭')
})

test('what was chosen stays after a look at another page, but not for another user', async () => {
  await logIn()
  const { logic, show } = openPage(useRoomedit)
  await vi.waitFor(() => expect(logic.stored.value).toBeDefined())
  logic.info.gender = 1
  await show(false)
  await show(true)
  await vi.waitFor(() => expect(sent('homepage/show')).toHaveLength(2))
  // The second request has gone out, but its answer may not have been applied yet. The pause gives
  // it time to overwrite the choice, which it must not do.
  await new Promise((resolve) => setTimeout(resolve, 20))
  expect(logic.info).toMatchObject({ gender: 1, nickname: '小鹭' })
  // Without a profile there are no changes to carry over, and `info` returns to its defaults. The
  // watcher runs synchronously, so the next line needs no wait.
  removeStorage('key')
  expect(logic.info).toMatchObject({ gender: 0, nickname: '' })
})

test('whoever leaves while a new picture is on its way has it all the same, and reads so', async () => {
  await logIn()
  const { logic, close } = openPage(useRoomedit)
  await vi.waitFor(() => expect(logic.stored.value).toBeDefined())
  vi.mocked(choosePhotos).mockImplementation(async () => {
    // Closing inside the mock puts the departure after the picking has begun and before the upload
    // starts.
    close()
    return [new Blob([new Uint8Array([0xff, 0xd8, 0xff])])]
  })
  void logic.cbg()
  await vi.waitFor(() => expect(dialogs.toast?.text).toContain('成功'))
  expect(sent('homepage/edit')[0].background).toContain('/uploads/')
})

test('a Chinese character is as wide as two letters', () => {
  // Ten Chinese characters make 20, which is just the longest name allowed, and "小鹭a" is 2 + 2 +
  // 1.
  expect(['一二三四五六七八九十', 'ab1', '小鹭a'].map(GetCharLength)).toEqual([20, 3, 5])
})
