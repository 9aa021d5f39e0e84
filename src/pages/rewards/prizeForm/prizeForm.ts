import { reactive, toRefs } from 'vue'
import { type Code, isCode } from '@rules/codes'
import { useLoginOnce } from '@/common/account/useLoginOnce'
import { askService, hasExpired } from '@/common/askService'
import { askContent } from '@/common/leaving'
import type { Recipient } from '@/common/rewards/recipient'
import { useBusy } from '@/common/useBusy'
import { forgetWithUser, user } from '@/common/user'
import { signed } from '@/common/who'
import { showToast, tell } from '@/platform/dialogs'
import { onShow } from '@/platform/page'

/** The gift of whoever has made one of the two boards. */
interface BoardGift {
  itemid: Code
  /** "recycle": the board of those who recycle; else of those who contribute */
  type: string
  start_time: string
  end_time: string
  recycle_mall_thumb: string
  recycle_mall_title: string
  contribute_mall_thumb: string
  contribute_mall_title: string
  /** 2: it is known where the gift goes */
  status: Code
  truename?: string
  mobile?: string
  region?: string
  address?: string
}

export function usePrizeForm() {
  useLoginOnce()

  const nothing = () => ({
    acInfo: undefined as BoardGift | undefined,
    /** why there is no gift, as the service says it */
    refusal: '',
    hasFailed: false,
    recipient: { name: '', phone: '', address: '' } as Recipient,
    region: { province: '', city: '', district: '' },
  })
  const state = reactive(nothing())
  forgetWithUser(state, nothing)

  async function load(): Promise<void> {
    state.hasFailed = false
    const request = { ...signed('username', 'auth'), merchant_id: 1 }
    const { ok, data, message } = await askContent(() =>
      askService<BoardGift>('promotiontopgift/show', request, { loading: '', refusal: 'login' }),
    )
    state.refusal = ok ? '' : (message ?? '')
    state.hasFailed = !state.refusal && !data?.itemid
    if (!ok || !data?.itemid) return
    state.acInfo = data
    const { truename: name = '', mobile: phone = '', address = '' } = data
    if (isCode(data.status, 2)) state.recipient = { name, phone, address }
  }
  onShow(() => {
    if (user.value && !state.acInfo) void load()
  })

  const { isBusy, once } = useBusy()
  const check = once(async ({ name: truename, phone: mobile, address = '' }: Recipient) => {
    const { province, city, district } = state.region
    if (!province) return tell('请选择地址')
    const { ok, isLost, message } = await askService(
      'promotiontopgift/addorder',
      {
        ...signed('username', 'auth'),
        id: state.acInfo!.itemid,
        mobile,
        truename,
        region: province + city + district,
        address,
        merchant_id: 1,
      },
      { loading: '', refusal: 'login' },
    )
    // an expired login has been told already
    if (!isLost && !hasExpired({ message })) showToast(ok ? '提交成功！' : (message ?? ''))
    // an answer that got lost may have been a yes
    if (ok || isLost) await load()
    return undefined
  })

  return { ...toRefs(state), load, isBusy, check }
}
