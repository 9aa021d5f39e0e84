import { showToast } from './dialogs'

/** Puts a text on the clipboard, also on a page whose address browsers don't count as safe. */
export async function copyText(text: string): Promise<void> {
  if (navigator.clipboard) return navigator.clipboard.writeText(text)
  const field = document.createElement('textarea')
  field.value = text
  document.body.append(field)
  field.select()
  document.execCommand('copy')
  field.remove()
}

/** The text on the clipboard; none where the browser or its user doesn't let the app read it. */
export async function readText(): Promise<string> {
  try {
    return await navigator.clipboard.readText()
  } catch {
    return ''
  }
}

/** The same, and says so, maybe in the page's own words; a text that isn't there yet is left alone. */
export async function copy(text: string, words = '复制成功'): Promise<void> {
  if (!text) return
  try {
    await copyText(text)
    showToast(words, 'success')
  } catch {
    showToast('复制失败')
  }
}
