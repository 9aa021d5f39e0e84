/*
 * Reads sample notes into tags and a free note, then writes them back to the same text.
 */
import { expect, test } from 'vitest'
import { readNote, writeNote } from './orders'

test.each([
  ['', [], ''],
  ['三楼', [], '三楼'],
  ['带打包袋；', ['带打包袋'], ''],
  ['放门口了；带打包袋；先打电话', ['放门口了', '带打包袋'], '先打电话'],
  // what a user typed stays whole
  ['带打包袋；三楼；没电梯', ['带打包袋'], '三楼；没电梯'],
  ['钥匙在门口；尽早联系；', [], '钥匙在门口；尽早联系；'],
  ['带打包袋；带打包袋；谢谢', ['带打包袋'], '带打包袋；谢谢'],
])('the note "%s" has the tags %o', (text, tags, note) => {
  expect(readNote(text)).toEqual({ tags, note })
  // writeNote prepends tag after tag, so the list goes in reversed.
  expect(writeNote(tags.toReversed(), note)).toBe(text)
})
