import { readonly, ref, watch } from 'vue'
import { download } from '@/platform/request'

/**
 * A picture that the service draws for one user. Its address holds the login token, so the picture
 * is loaded as data: what comes back is an address that can be shown and shared, or the empty text.
 * It ends with the page, or when `source` names another picture.
 */
export function usePicture(source: () => string) {
  const address = ref('')

  watch(
    source,
    async (url, _, onCleanup) => {
      let isWanted = true
      onCleanup(() => {
        isWanted = false
        URL.revokeObjectURL(address.value)
        address.value = ''
      })
      const picture = url ? await download(url) : undefined
      if (isWanted && picture?.type.startsWith('image/')) {
        address.value = URL.createObjectURL(picture)
      }
    },
    { immediate: true },
  )

  return readonly(address)
}
