import { computed, reactive, ref, toRefs } from 'vue'
import { weixinNeeded } from '@rules/answers'
import { type Code, isCode } from '@rules/codes'
import type { Values } from '@rules/signature'
import { askPart, askService, type Reply, showRefusal } from '@/common/askService'
import { loadOnShow } from '@/common/loadOnShow'
import { open } from '@/common/routes'
import { globalState } from '@/common/state'
import { useSubmitLock } from '@/common/useSubmitLock'
import { forgetWithUser, user } from '@/common/user'
import { useWish } from '@/common/useWish'
import { signed } from '@/common/who'
import { androidVersion } from '@/platform/device'
import { ask, showToast, tell } from '@/platform/dialogs'
import { back } from '@/platform/pages'
import { bindAlipayAccount, bindWeixinAccount } from './bindAccount'
import { askPayouts, type Balance, nameEntries } from './cash'
import { keepTransfer, type TransferAnswer, useTransfer } from './useTransfer'

export type Channel = 'wx' | 'qln'
export const channelNames: Record<Channel, string> = { wx: '微信', qln: '支付宝' }

interface Accounts {
  wx: Code
  ali: Code
  new_app?: string
}

interface Payout extends Values {
  app: Channel
  /** in yuan */
  amount: string | number
}

/** WeChat pays nothing out on a very old phone; it says so there. */
export async function canPayToWeixin(): Promise<boolean> {
  if ((androidVersion() ?? 5) >= 5) return true
  const text = '安卓手机的微信提现功能仅支持android5.0以上版本使用，请更新系统'
  await tell(text, { title: '提交失败', confirm: '确认' })
  return false
}

/**
 * Pays money out to the user's WeChat or Alipay account: which of them there are, the binding of
 * one, and the payout itself. `wallet` names the balance; `done` runs after a payout that stays here.
 */
export function usePayout(
  wallet: Balance,
  done: () => unknown,
  /** of two accounts this one goes first, or the one that the service asks for */
  { prefers = 'wx' as Channel | 'asked' } = {},
) {
  const unknown = { wx: undefined as boolean | undefined, ali: undefined as boolean | undefined }
  const flags = reactive({ ...unknown })
  forgetWithUser(flags, () => unknown)
  const asked = ref<Channel>('wx')
  const chosen = ref<Channel>()
  /** asks to bind an Alipay account */
  const isBinding = ref(false)

  const askChannels = () => {
    const request = { ...signed('username', 'auth'), type: wallet === 'credit' ? 'env' : wallet }
    return askPart<Accounts>('envcash/getapp', request, { refusal: {} })
  }
  function takeChannels({ wx, ali, new_app }: Accounts): void {
    Object.assign(flags, { wx: isCode(wx, 1), ali: isCode(ali, 1) })
    asked.value = new_app === 'ali' ? 'qln' : 'wx'
  }
  const loadChannels = loadOnShow(
    async () => (user.value ? askChannels() : undefined),
    takeChannels,
  )

  /** Asks within a tap; gives whether the service has said which accounts there are. */
  async function renewChannels(): Promise<boolean> {
    const found = await askChannels()
    if (found) takeChannels(found)
    return Boolean(found)
  }

  /** A choice stays while it is possible; else the one that the page prefers goes first. */
  const channel = computed<Channel | undefined>(() => {
    const possible: Channel[] = []
    if (flags.wx) possible.push('wx')
    if (flags.ali) possible.push('qln')
    const wanted = [chosen.value, prefers === 'asked' ? asked.value : prefers].find(
      (one) => one && possible.includes(one),
    )
    return wanted ?? possible[0]
  })

  /** Offers to bind an account, unless it turns out that there is one; a guest logs in first. */
  async function offerBinding(): Promise<void> {
    if (!user.value) return open('/pages/login/login')
    // what got lost says nothing about the accounts
    if (flags.ali === undefined) await loadChannels()
    isBinding.value = flags.ali === false && !channel.value
  }

  const { isBusy, submit } = useSubmitLock()

  const bindAlipay = () =>
    submit(async () => {
      const { isBound, isLost } = await bindAlipayAccount({ device: globalState.osName })
      if (isBound) {
        isBinding.value = false
        await loadChannels()
      }
      return !isLost
    })

  async function bindWeixin(): Promise<void> {
    if (!(await bindWeixinAccount()).isBound) return
    showToast('授权成功!')
    await loadChannels()
  }

  async function explain(refusal: Reply<unknown>): Promise<void> {
    if (refusal.message !== weixinNeeded) return showRefusal(refusal, { cancel: '取消' })
    if (await ask(weixinNeeded, { cancel: '暂时不要', confirm: '去授权' })) await bindWeixin()
  }

  const transfer = useTransfer(wallet, () => back())
  const { fulfil, follow } = useWish<Payout, TransferAnswer & { id?: string }>({
    name: 'payout',
    describe: ({ amount }) => `${amount}元提现`,
    done: '提交',
    send: (payout) => {
      const request = { ...signed('username', 'auth'), ...payout }
      return askService('envcash/add', request, { refusal: false })
    },
    // what nobody has accepted in WeChat has paid nothing
    look: async ({ app, amount }) => {
      const payouts = app === 'wx' ? [] : await askPayouts(wallet)
      const isEqual = (one: { amount: Code }) => Number(one.amount) === Number(amount)
      return payouts && nameEntries(payouts.filter(isEqual))
    },
  })

  /** `more` is what coins are paid out with. */
  const payOut = (amount: string | number, more: Values = { version: 2 }) =>
    submit(async () => {
      const app = channel.value ?? 'qln'
      if (app === 'wx' && !(await canPayToWeixin())) return true
      const username = user.value!.username
      const end = await fulfil({ app, amount, type: wallet, ...more })
      if (!end) return false
      if ('refusal' in end) {
        await explain(end.refusal)
      } else if (app === 'qln') {
        await follow(() => sayIsReviewed(end.isEarlier && amount), '提现申请已提交')
      } else if (end.data?.package_info) {
        keepTransfer(wallet, { ...end.data, username, amount })
        await follow(transfer.accept, '提现还没有收款，请在提现记录里继续')
      } else {
        await tell('请稍后重试', { title: '提交失败', confirm: '确认' })
        if (wallet !== 'credit') await back()
      }
      return true
    })

  /** `earlier` is the amount of another tap's payout, after which this one has sent nothing. */
  async function sayIsReviewed(earlier?: string | number): Promise<void> {
    const text = earlier
      ? `您之前的${earlier}元提现已经提交，这次没有再提现`
      : '您的提现申请已提交，工作人员正在飞速审核，感谢您的耐心等候~'
    await tell(text, { title: '提交成功', confirm: '确认' })
    await done()
  }

  return {
    ...toRefs(flags),
    channel,
    choose: (one: Channel) => (chosen.value = one),
    isBinding,
    offerBinding,
    isBusy,
    renewChannels,
    bindAlipay,
    payOut,
  }
}
