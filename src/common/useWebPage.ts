import { computed, onScopeDispose, ref } from 'vue'
import { onShow, usePage } from '@/platform/page'
import { back, decodeText } from '@/platform/pages'
import { isOwnHost } from '@/platform/settings'
import { useLoginOnce } from './account/useLoginOnce'
import { open } from './routes'
import { readScene } from './scene'
import { user } from './user'

/** What the pages that show a web page have in common: its address and the colour of their title bar. */
export function useWebPage() {
  const { query, setTitleBar } = usePage()
  const { urlid = '', titleColor, title } = readScene(query)

  if (titleColor) {
    const colour = { background: titleColor, color: '#ffffff' }
    const timer = setTimeout(() => setTitleBar(colour), 300)
    onScopeDispose(() => clearTimeout(timer))
  }

  /** the values of a scene are still encoded */
  return { urlid: query.scene ? decodeText(urlid) : urlid, title, setTitleBar }
}

/**
 * A web page for a logged-in user, whose name `address` adds. Without one the login opens, once;
 * whoever comes back from there without a login leaves the page too. An address that anybody can
 * have put into a link gets the name only on the app's own hosts.
 */
export function useMemberWebPage(address: (urlid: string, username: string) => string) {
  const { isFromLink } = usePage()
  const { urlid, setTitleBar } = useWebPage()

  const username = ref('')
  onShow(() => (username.value = user.value?.username ?? ''))
  useLoginOnce(back)

  const src = computed(() => {
    if (!username.value) return ''
    const whole = address(urlid, username.value)
    return isFromLink && !isOwnHost(whole) ? address(urlid, '') : whole
  })
  return { src, login: () => open('/pages/login/login'), setTitleBar }
}
