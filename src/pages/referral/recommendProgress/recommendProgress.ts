import { reactive, ref, toRefs, watch } from 'vue'
import { type Code, isOn } from '@rules/codes'
import { askPart, askService } from '@/common/askService'
import { askQuestions, type Question } from '@/common/help/questions'
import { loadOnShow } from '@/common/loadOnShow'
import { listOf, type Tier } from '@/common/referral/tiers'
import { useCountdown } from '@/common/useCountdown'
import { useSubmitLock } from '@/common/useSubmitLock'
import { forgetWithUser, user } from '@/common/user'
import { bindAlipayAccount, bindWeixinAccount } from '@/common/wallet/bindAccount'
import type { Channel } from '@/common/wallet/usePayout'
import { signed } from '@/common/who'
import { showToast } from '@/platform/dialogs'
import { back } from '@/platform/pages'
import { isClaimed, tapPacket } from './packets'

interface Progress {
  /** claimed so far, in yuan */
  amount?: Code
  /** who has come */
  users?: { avatar: string; passport: string }[]
  count?: Code
  /** in kilograms */
  weight?: Code
  redpacket?: Tier[]
  /** by tier */
  redpacket_status?: Code[]
  /** seconds left; 0 when no period runs */
  endtime?: Code
}

/** The figures stand open until they have come. */
const nothing = () => ({
  amount: '' as Code,
  users: [] as { avatar: string; passport: string }[],
  count: '' as Code,
  weight: '' as Code,
  redpacket: [] as Tier[],
  redpacket_status: [] as Code[],
})

/** How far an officer's recommendations have come, and the red packet that they bring. */
export function useProgress() {
  const state = reactive({
    ...nothing(),
    questions: [] as Question[],
    dialog: '' as '' | 'invite' | 'wait' | 'channel',
    /** the amount that the open dialog is about */
    currentMoney: 0 as Code,
    currentType: 'wx' as Channel,
  })
  const end = ref<number>()
  const secondsLeft = useCountdown(end)
  forgetWithUser(state, nothing)

  const load = loadOnShow(
    async () =>
      user.value &&
      askPart<Progress>('envcash/recommend_progress', signed('username', 'auth', 'app'), {
        refusal: {},
      }),
    ({ users, redpacket, redpacket_status, endtime, amount = 0, count = 0, weight = 0 }) => {
      Object.assign(state, { amount, count, weight })
      state.users = listOf(users)
      state.redpacket = listOf(redpacket)
      state.redpacket_status = listOf(redpacket_status)
      end.value = Number(endtime) > 0 ? Date.now() + Number(endtime) * 1000 : undefined
    },
  )
  watch(secondsLeft, (left) => {
    if (left || !end.value) return
    end.value = undefined
    void load()
  })
  loadOnShow(
    () => askQuestions({ catname: '推荐官常见问题' }),
    (found) => (state.questions = found),
  )

  function tap(place: number): void {
    const result = tapPacket(state.redpacket_status, place, !end.value)
    if (!result) return
    if ('toast' in result) return showToast(result.toast)
    state.currentMoney = state.redpacket[place]?.money ?? 0
    state.dialog = result.dialog
  }

  function refuse(): void {
    state.dialog = ''
    showToast('您已拒绝提现')
  }

  const { isBusy, submit } = useSubmitLock()

  const claim = () =>
    submit(async () => {
      const request = signed('username', 'auth')
      const accounts = await askService<{ wx_auth?: Code; ali_auth?: Code }>(
        'envcash/recommend_auth',
        request,
      )
      if (!accounts.ok) return !accounts.isLost
      const app = state.currentType
      const { wx_auth, ali_auth } = accounts.data ?? {}
      if (!isOn(app === 'wx' ? wx_auth : ali_auth)) return authorize(app)
      const { ok, message, isLost } = await askService('envcash/recommend_cash', {
        ...request,
        app,
        money: state.currentMoney,
      })
      if (ok) {
        state.dialog = ''
        if (message) showToast(message)
      }
      if (ok || isLost) await load()
      // the red packet may have been paid all the same
      if (isLost && state.redpacket_status.some(isClaimed)) {
        state.dialog = ''
        showToast('红包已领取')
      }
      return !isLost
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
    return !isLost
  }

  return { ...toRefs(state), secondsLeft, isBusy, tap, refuse, claim }
}
