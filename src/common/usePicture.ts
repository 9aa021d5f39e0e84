import { readonly, ref, watch } from 'vue'
import { download } from '@/platform/request'
import { askContent, pageInSetup } from './leaving'

/**
 * A picture that the service draws for one user, who has to prove it. So it is loaded as data: what
 * comes back is an address that can be shown and shared, or the empty text.
 * It ends with the page, or when `source` names another picture.
 */
export function usePicture(source: () => string) {
  const pageId = pageInSetup()
  const address = ref('')
  const hasFailed = ref(false)
  const attempt = ref(0)

  watch(
    [source, attempt],
    async ([url], _, onCleanup) => {
      let isWanted = true
      onCleanup(() => {
        isWanted = false
        URL.revokeObjectURL(address.value)
        address.value = ''
      })
      hasFailed.value = false
      if (!url) return
      const picture = await askContent(() => download(url), { pageId })
      if (!isWanted) return
      if (picture?.type.startsWith('image/')) address.value = URL.createObjectURL(picture)
      else hasFailed.value = true
    },
    { immediate: true },
  )

  return {
    address: readonly(address),
    hasFailed: readonly(hasFailed),
    /**
     * Asks for a picture that didn't come once more. A page that called it `tryAgain` would have it
     * drawn in place of the tag `<try-again>`.
     */
    reload: () => attempt.value++,
  }
}
