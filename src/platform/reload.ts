import { showLoading, showToast } from './dialogs'
import { leadAway, topPage } from './pages'

/**
 * Loads the app anew, with the files that got lost or belong to a newer version. WebKit counts a file
 * that was loaded ahead as lost until it is asked for in another way.
 */
export async function reload(): Promise<void> {
  // the browser would show its own page in place of the app
  if (!navigator.onLine) return showToast('网络不可用，请稍后再试')
  const page = topPage.value?.id
  const endLoading = showLoading()
  const signal = AbortSignal.timeout(3000)
  const files = document.querySelectorAll<HTMLLinkElement>('link[rel=modulepreload]')
  const fetchFile = async ({ href }: HTMLLinkElement) => (await fetch(href, { signal })).text()
  await Promise.allSettled(Array.from(files, fetchFile))
  endLoading()
  // whoever has gone on meanwhile may be writing something
  if (topPage.value?.id !== page) return
  // a dialog that has just closed takes a step back in the history, which would end the reload
  await leadAway(() => location.reload())
}
