import { reactive, ref, toRefs } from 'vue'
import { type Code, isCode } from '@rules/codes'
import { useLoginOnce } from '@/common/account/useLoginOnce'
import { askPart, askService, hasExpired } from '@/common/askService'
import { loadOnShow } from '@/common/loadOnShow'
import { open } from '@/common/routes'
import { globalState } from '@/common/state'
import { useBusy } from '@/common/useBusy'
import { user } from '@/common/user'
import { signed } from '@/common/who'
import { showToast } from '@/platform/dialogs'

/** A captain, as the dialogs name them. */
interface Captain {
  truename: string
  avatar: string
}

/** A lookup: 1 the user may join, 2 they would leave another team, 4 they are in this one. */
interface Lookup extends Captain {
  old_truename: string
  code: Code
  /** names the captain to the binding */
  channel: string
}

/** Joins a captain's team by its invitation code, or changes to another one. */
export function useShare() {
  useLoginOnce()

  const state = reactive({
    code: '',
    isCaptain: false,
    found: undefined as Lookup | undefined,
    joined: undefined as Captain | undefined,
    dialog: '' as '' | 'change' | 'member' | 'joined' | 'changed',
  })
  const channel = ref(globalState.channelId)

  loadOnShow(
    async () =>
      user.value &&
      askPart<{ status?: Code }>('envcash/communitymaster', {
        ...signed('username', 'auth'),
        type: 'env',
      }),
    ({ status }) => (state.isCaptain = isCode(status, 1)),
  )

  const { isBusy, once } = useBusy()

  async function enterCode(): Promise<void> {
    if (!user.value?.token) return open('/pages/login/login')
    const request = { ...signed('username', 'auth', 'app'), channel: channel.value }
    const reply = await askService<Lookup>(
      'envcash/lnz_scan_tip',
      { ...request, userid: state.code.trim() },
      { refusal: 'login' },
    )
    if (reply.isLost || hasExpired(reply)) return
    const { ok, data } = reply
    if (!ok || !data) return showToast('邀请码不存在')
    state.found = data
    channel.value = data.channel
    if (isCode(data.code, 1)) return bind()
    state.dialog = isCode(data.code, 4) ? 'member' : 'change'
  }

  async function bind(): Promise<void> {
    const request = { ...signed('username', 'auth', 'app'), channel: channel.value }
    const answer = await askService<Captain & { code: Code }>('envcash/bind_lnz', request)
    const { ok, data, isLost } = answer
    if (isLost) return
    close()
    if (!ok || !data) return
    state.code = ''
    state.joined = data
    state.dialog = isCode(data.code, 1) ? 'joined' : 'changed'
  }

  /** The channel that brought the user has done its part. */
  function close(): void {
    state.dialog = ''
    globalState.channelId = '0000'
  }

  function book(): void {
    close()
    void open('/pages/yuyue/yuyue')
  }

  return {
    ...toRefs(state),
    isBusy,
    enterCode: once(enterCode),
    changeTeam: once(bind),
    close,
    book,
  }
}
