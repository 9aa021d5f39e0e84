/*
 * Takes a typed invitation code to a place in a captain's team. The code is looked up first, and
 * the answer decides whether the user is bound at once or sees a dialog. From there changeTeam
 * binds without a new lookup, using the invitation and the captain that the last one left behind,
 * so a lookup has to come before a binding. Both ways share one busy state, and a finished binding
 * empties the code and shows the captain.
 */
import { computed, reactive, toRefs } from 'vue'
import { type Code, isCode } from '@rules/codes'
import { useLoginOnce } from '@/common/account/useLoginOnce'
import { askPart, askService, hasExpired, type Options } from '@/common/askService'
import { open } from '@/common/routes'
import { globalState } from '@/common/state'
import { useBusy } from '@/common/useBusy'
import { useClaim } from '@/common/useClaim'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { forgetWithUser, user } from '@/common/user'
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

interface Invitation {
  channel: string
  /** the typed code */
  userid: string
}

function lookUp({ channel, userid }: Invitation, options: Options) {
  const request = { ...signed('username', 'auth', 'app'), channel, userid }
  return askService<Lookup>('envcash/lnz_scan_tip', request, options)
}

/** Joins a captain's team by its invitation code, or changes to another one. */
export function useShare() {
  useLoginOnce()
  const nothing = () => ({
    found: undefined as Lookup | undefined,
    joined: undefined as Captain | undefined,
    dialog: '' as '' | 'change' | 'member' | 'joined' | 'changed',
  })
  const state = reactive({ code: '', ...nothing() })
  forgetWithUser(state, nothing)
  const invitation = { channel: globalState.channelId, userid: '' }

  const { answer: captain } = useOwnAnswer(() =>
    askPart<{ status?: Code }>('envcash/communitymaster', {
      ...signed('username', 'auth'),
      type: 'env',
    }),
  )
  const isCaptain = computed(() => isCode(captain.value?.status, 1))

  const joinOnce = useClaim<Invitation, Captain & { code: Code }>({
    send: ({ channel }) => {
      const request = { ...signed('username', 'auth', 'app'), channel }
      return askService('envcash/bind_lnz', request)
    },
    isDone: async (wanted) => {
      // Code 4 proves the binding, whether the user joined or changed teams. A lookup that fails
      // gives undefined, since it tells neither way.
      const { ok, data } = await lookUp(wanted, { refusal: false })
      return ok ? isCode(data?.code, 4) : undefined
    },
  })

  const { isBusy, once } = useBusy()
  async function enterCode(): Promise<void> {
    if (!user.value?.token) return open('/pages/login/login')
    invitation.userid = state.code.trim()
    const reply = await lookUp(invitation, { refusal: 'login' })
    // A lost reply or an expired login says nothing about the code, so neither may end in the
    // toast that it doesn't exist.
    if (reply.isLost || hasExpired(reply)) return
    const { ok, data } = reply
    if (!ok || !data) return showToast('邀请码不存在')
    state.found = data
    // The binding sends this channel and not the typed code, so it has to be set before bind runs.
    invitation.channel = data.channel
    if (isCode(data.code, 1)) return bind()
    state.dialog = isCode(data.code, 4) ? 'member' : 'change'
  }

  async function bind(): Promise<void> {
    // A copy, because a later enterCode writes into the same object.
    const end = await joinOnce({ ...invitation })
    if (end === undefined) return
    // Has to come before the new dialog is set, as it empties dialog.
    close()
    if (!end) return
    state.code = ''
    // whose answer got lost was found in the team
    const { code = state.found?.code, ...leader } = end.data ?? {}
    state.joined = { ...state.found!, ...leader }
    // Without a code in the reply the one from the lookup counts: 1 ends in "joined", 2 in
    // "changed".
    state.dialog = isCode(code, 1) ? 'joined' : 'changed'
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
    isCaptain,
    isBusy,
    enterCode: once(enterCode),
    changeTeam: once(bind),
    close,
    book,
  }
}
