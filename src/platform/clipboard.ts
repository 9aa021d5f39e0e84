import { showToast } from './dialogs'

/** Puts a text on the clipboard, also where the browser keeps its newer way from the app. */
export async function copyText(text: string): Promise<void> {
  try {
    return await navigator.clipboard.writeText(text)
  } catch {
    copyByHand(text)
  }
}

/**
 * As a user would: on a page whose address isn't safe, or that may write only what is selected. An open
 * sheet would take the focus from a field that lies elsewhere.
 */
function copyByHand(text: string): void {
  const field = document.createElement('textarea')
  field.value = text
  document.querySelector('#over')!.append(field)
  field.select()
  const isCopied = document.execCommand('copy')
  field.remove()
  if (!isCopied) throw new Error('not copied')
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
