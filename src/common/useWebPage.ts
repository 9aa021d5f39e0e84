import { computed, onScopeDispose, ref } from 'vue'
import { onShow, usePage } from '@/platform/page'
import { back, decodeText } from '@/platform/pages'
import { open } from './routes'
import { readScene } from './scene'
import { globalState } from './state'
import { user } from './user'

/** What the pages that show a web page have in common: its address and the colour of their title bar. */
export function useWebPage() {
  const { query, setTitleBar } = usePage()
  const { urlid = '', titleColor, title, channelId } = readScene(query)

  if (titleColor) {
    const colour = { background: titleColor, color: '#ffffff' }
    const timer = setTimeout(() => setTitleBar(colour), 300)
    onScopeDispose(() => clearTimeout(timer))
  }

  /** the values of a scene are still encoded */
  return { urlid: query.scene ? decodeText(urlid) : urlid, title, channelId, setTitleBar }
}

/**
 * A web page for a logged-in user, whose name `address` adds. Without one the login opens, once;
 * whoever comes back from there without a login leaves the page too.
 */
export function useMemberWebPage(address: (urlid: string, username: string) => string) {
  const { urlid, channelId, setTitleBar } = useWebPage()
  if (channelId) globalState.channelId = channelId

  const username = ref('')
  let up = true

  onShow(() => {
    username.value = user.value?.username ?? ''
    if (!username.value) void (up ? login() : back())
    up = false
  })

  function login(): void {
    void open('/pages/login/login')
  }

  const src = computed(() => username.value && address(urlid, username.value))
  return { src, login, setTitleBar }
}
