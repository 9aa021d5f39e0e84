import { showToast } from './dialogs'

/** Puts a text on the clipboard, also where the browser keeps its newer way from the app. */
export async function copyText(text: string): Promise<void> {
  try {
    return await navigator.clipboard.writeText(text)
  } catch {
    copyByHand(text)
  }
}

/** As a user would: on a page whose address isn't safe, or that may write only what is selected. */
function copyByHand(text: string): void {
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
