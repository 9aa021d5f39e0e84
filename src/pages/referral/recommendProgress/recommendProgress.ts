/*
 * Shows an officer what their recommendations have brought and pays out the red packet for it.
 * Each answer about the progress feeds the computed lists and a countdown, which asks again when
 * it runs out. A tap picks a packet and may open a dialog, and the claim that follows works on
 * that place and the chosen channel: it checks the account, then either binds it or sends the
 * claim and loads the progress anew.
 */
import { computed, reactive, toRefs, watch } from 'vue'
import { type Code, isOn, type UnreadList } from '@rules/codes'
import { askPart, askService, type Options } from '@/common/askService'
import { readList } from '@/common/readAnswer'
import type { Tier } from '@/common/referral/tiers'
import { useClaim } from '@/common/useClaim'
import { useCountdown } from '@/common/useCountdown'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { useSubmitLock } from '@/common/useSubmitLock'
import { forgetWithUser } from '@/common/user'
import { bindAlipayAccount, bindWeixinAccount } from '@/common/wallet/bindAccount'
import type { Channel } from '@/common/wallet/usePayout'
import { signed } from '@/common/who'
import { showToast } from '@/platform/dialogs'
import { back } from '@/platform/pages'
import { isClaimable, isClaimed, tapPacket } from './packets'

export interface Invited {
  avatar: string
  passport: string
}

interface Progress {
  /** claimed so far, in yuan */
  amount?: Code
  /** who has come */
  users?: UnreadList<Invited>
  count?: Code
  /** in kilograms */
  weight?: Code
  redpacket?: UnreadList<Tier>
  /** by tier */
  redpacket_status?: UnreadList<Code>
  /** seconds left; 0 when no period runs */
  endtime?: Code
}

async function askProgress(options: Options = { refusal: {} }) {
  const request = signed('username', 'auth', 'app')
  const found = await askPart<Progress>('envcash/recommend_progress', request, options)
  const seconds = Number(found?.endtime)
  // The seconds left become a fixed moment: 90 gives now plus 90,000 ms. Zero, a missing value or
  // text that is no number leaves ends undefined, and an answer that isn't there is passed on as
  // it is.
  return found && { ...found, ends: seconds > 0 ? Date.now() + seconds * 1000 : undefined }
}

/** How far an officer's recommendations have come, and the red packet that they bring. */
export function useProgress() {
  const { answer: progress, hasFailed, refusal, load } = useOwnAnswer(askProgress)
  const users = computed(() => readList(progress.value?.users))
  const redpacket = computed(() => readList(progress.value?.redpacket))
  const redpacket_status = computed(() => readList(progress.value?.redpacket_status))

  const endsAt = computed(() => progress.value?.ends)
  const countdown = useCountdown(endsAt)
  const secondsLeft = computed(() => (endsAt.value ? countdown.value : 0))
  // The end must still be set here: an answer without a period also brings the seconds to 0, and
  // that one mustn't cause another load.
  watch(secondsLeft, (left) => !left && endsAt.value && load())

  const state = reactive({
    dialog: '' as '' | 'invite' | 'wait' | 'channel',
    /** the place of the red packet that the open dialog is about */
    tapped: 0,
    currentType: 'wx' as Channel,
  })
  forgetWithUser(state, () => ({ dialog: '' as const }))
  const currentMoney = computed(() => redpacket.value[state.tapped]?.money ?? 0)

  function tap(place: number): void {
    // A tap can come to nothing, to a toast or to a dialog. Only the last moves tapped, so
    // currentMoney goes on belonging to the packet that a dialog was last opened for.
    const result = tapPacket(redpacket_status.value, place, !secondsLeft.value)
    if (!result) return
    if ('toast' in result) return showToast(result.toast)
    state.tapped = place
    state.dialog = result.dialog
  }

  function refuse(): void {
    state.dialog = ''
    showToast('您已拒绝提现')
  }

  const claimOnce = useClaim<{ app: Channel; money: Code }>({
    send: (packet) => {
      const request = { ...signed('username', 'auth'), ...packet }
      return askService('envcash/recommend_cash', request)
    },
    // there is one red packet for each officer
    isDone: async () => {
      // Undefined, when nothing could be read, stays apart from false, which means that no tier is
      // claimed.
      const found = await askProgress({})
      return found && readList(found.redpacket_status).some(isClaimed)
    },
  })

  const { isBusy, submit } = useSubmitLock()
  const claim = () =>
    submit(async () => {
      const accounts = await askService<{ wx_auth?: Code; ali_auth?: Code }>(
        'envcash/recommend_auth',
        signed('username', 'auth'),
      )
      if (!accounts.ok) return !accounts.isLost
      // Read once, so that the account check and the claim name the same channel even if the
      // choice changes in between.
      const app = state.currentType
      const { wx_auth, ali_auth } = accounts.data ?? {}
      if (!isOn(app === 'wx' ? wx_auth : ali_auth)) return authorize(app)

      const end = await claimOnce({ app, money: currentMoney.value })
      // An undefined end leaves the dialog open and skips the reload; any other falsy end still
      // loads the progress below.
      if (end === undefined) return false
      if (end) {
        state.dialog = ''
        showToast(end.message || '红包已领取')
      }
      await load()
      // whoever has reached a larger red packet meanwhile takes that one
      if (!isClaimable(redpacket_status.value[state.tapped])) state.dialog = ''
      return true
    })

  /** Binds the account that is to be paid. The officer comes back to claim the red packet. */
  async function authorize(app: Channel): Promise<boolean> {
    const { isBound, message, isLost } = await (app === 'wx'
      ? bindWeixinAccount()
      : bindAlipayAccount())
    if (isBound) {
      showToast((app === 'wx' && message) || '授权成功', 'success')
      await back()
    }
    // A refused binding gives true like a finished one; false is left for an answer that got lost.
    return !isLost
  }

  return {
    ...toRefs(state),
    currentMoney,
    progress,
    hasFailed,
    refusal,
    load,
    users,
    redpacket,
    redpacket_status,
    secondsLeft,
    isBusy,
    tap,
    refuse,
    claim,
  }
}
