import { computed, ref, shallowRef } from 'vue'
import { isOn } from '@rules/codes'
import { askService, type Reply } from '@/common/askService'
import { readObject } from '@/common/readAnswer'
import { open } from '@/common/routes'
import { useBusy } from '@/common/useBusy'
import { useClaim } from '@/common/useClaim'
import { onOtherUser } from '@/common/user'
import { signed, who } from '@/common/who'
import { canPayToWeixin, channelNames, usePayout } from '@/common/wallet/usePayout'
import { ask, showToast, tell } from '@/platform/dialogs'
import { requestMerchantTransfer } from '@/platform/transfer'
import { type BoxPrize, type useSignIn, words } from './signIn'

/** What lies over the page: the closed box, or one of the things that it may hold. */
export type BoxView =
  | 'box'
  | 'jbBox'
  | 'couponBox'
  | 'doubleCardbox'
  | 'redBagbox'
  | 'redBagbox_open'

/** What a prize looks like; nothing when the app doesn't know it. */
function viewOf({ type, is_credit_double }: BoxPrize): BoxView | undefined {
  if (type === 'money') return 'redBagbox'
  if (type === 'credit') return 'jbBox'
  if (type !== 'coupon') return undefined
  return isOn(is_credit_double) ? 'doubleCardbox' : 'couponBox'
}

interface Transfer {
  package_info?: string
  mch_id: string
  appid: string
}

/** The box of the seventh day, and how its red packet is paid. */
export function useBox({
  state,
  getdays,
  askWhether,
  openSeventhDay,
}: ReturnType<typeof useSignIn>) {
  const view = ref<BoxView>()
  // binding an account may lead to another user
  onOtherUser(() => (view.value = undefined))
  const bindBoxData = shallowRef<BoxPrize>()

  const sevenReward = openSeventhDay(() => {
    if (!state.hasBox) return
    if (!state.isOpen) view.value = 'box'
    else if (!state.isdraw && state.boxdata) show(state.boxdata)
  })

  function show(prize: BoxPrize): void {
    bindBoxData.value = prize
    view.value = viewOf(prize)
  }

  function hideBindBoxDialog(): void {
    const isWaiting = view.value === 'box' || view.value === 'redBagbox'
    view.value = undefined
    if (!isWaiting) void getdays()
  }

  const { isBusy, once } = useBusy()
  const claimBox = useClaim<'box', BoxPrize>({
    name: 'box',
    send: () => {
      const request = { ...who('username', 'auth', 'app'), merchant_id: 1, version: 2 }
      return askService('user/qiandaobox', { ...request, sign_type: 'md5' }, words)
    },
    isDone: () => askWhether('boxstatus'),
  })
  const openBindBox = once(async () => {
    const opened = await claimBox('box')
    if (!opened) return
    if (!opened.data) await getdays()
    const prize = readObject(opened.data) ?? state.boxdata
    if (prize) show(prize)
  })

  const { channel, renewChannels, bindAlipay } = usePayout('env', () => {}, { prefers: 'asked' })
  const payee = computed(() => channelNames[channel.value ?? 'qln'])

  /** Asks for the money of the red packet. */
  function askFor<Data>(endpoint: string, more: object): Promise<Reply<Data>> {
    const request = {
      ...signed('username', 'auth'),
      money: String(bindBoxData.value!.data),
      timestamp: Math.floor(Date.now() / 1000),
      ...more,
    }
    return askService(endpoint, request, { ...words, loading: '' })
  }

  const claimPacket = useClaim<'packet'>({
    name: 'packet',
    send: () => askFor('redpacket/qiandao', { version: 2 }),
    isDone: () => askWhether('isdraw'),
  })
  /** Has the red packet paid out to Alipay. */
  async function appTjAli(): Promise<void> {
    if (await claimPacket('packet')) view.value = 'redBagbox_open'
  }

  /** Has the red packet paid out to WeChat. */
  async function appTjWx(): Promise<void> {
    if (!(await canPayToWeixin())) return
    const more = { version: 1, merchant_id: 1 }
    const { ok, data } = await askFor<Transfer>('wxredpacket/new_qiandaoredpacket', more)
    if (!ok) return
    if (!data?.package_info) {
      await tell('请稍后重试', { title: '提交失败', confirm: '确认' })
      return
    }
    const { mch_id: mchId, appid: appId, package_info } = data
    const isAccepted = await requestMerchantTransfer({ mchId, appId, package: package_info })
    // where WeChat doesn't say, the service knows whether the money has moved
    if (isAccepted !== false) await getdays()
    if (isAccepted || state.isdraw) view.value = undefined
    else {
      const reason = isAccepted === false ? '您已拒绝收款' : '还没有收款'
      await tell(`${reason}，红包还为您留着`, { title: '提示', confirm: '我知道了' })
    }
  }

  const openRedBag = once(async () => {
    // the account known from before may not be the one to pay to any more
    if (!(await renewChannels())) return undefined
    if (channel.value === 'wx') return appTjWx()
    if (channel.value === 'qln') return appTjAli()
    const text = '暂未授权打款账户，请先进行[支付宝]授权，授权后领取'
    if (!(await ask(text, { title: '提示', confirm: '去授权' }))) return undefined
    await bindAlipay()
    if (channel.value) showToast('登录成功!')
  })

  function useDoubleCard(): void {
    hideBindBoxDialog()
    void open('/pages/yuyue/yuyue')
  }

  return {
    view,
    bindBoxData,
    isBusy,
    payee,
    sevenReward,
    hideBindBoxDialog,
    openBindBox,
    openRedBag,
    useDoubleCard,
  }
}
