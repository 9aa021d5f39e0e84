/*
 * Loads the board gift of the current user and submits where it is to be sent. Once the loaded
 * gift has status 2, a watcher copies the stored recipient into the form. Submitting goes through
 * a claim whose isDone asks the same show endpoint that the first load uses, and a successful
 * claim loads the gift again, which brings the watcher into play.
 */
import { reactive, toRefs, watch } from 'vue'
import { type Code, isCode } from '@rules/codes'
import type { Values } from '@rules/signature'
import { useLoginOnce } from '@/common/account/useLoginOnce'
import { askPart, askService, type Options } from '@/common/askService'
import type { Recipient } from '@/common/rewards/recipient'
import { useBusy } from '@/common/useBusy'
import { useClaim } from '@/common/useClaim'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { forgetWithUser } from '@/common/user'
import { signed } from '@/common/who'
import { showToast, tell } from '@/platform/dialogs'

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
    recipient: { name: '', phone: '', address: '' } as Recipient,
    region: { province: '', city: '', district: '' },
  })
  const state = reactive(nothing())
  forgetWithUser(state, nothing)

  const ask = (options: Options) => {
    const request = { ...signed('username', 'auth'), merchant_id: 1 }
    return askPart<BoardGift>('promotiontopgift/show', request, options)
  }
  /** `refusal` says why there is no gift */
  const gift = useOwnAnswer(async () => {
    const found = await ask({ loading: '', refusal: 'login' })
    // An answer without an itemid counts as no gift, so the page sees undefined and not an empty
    // object.
    return found?.itemid ? found : undefined
  })
  watch(gift.answer, (found) => {
    const { truename: name = '', mobile: phone = '', address = '' } = found ?? {}
    // Any other status leaves what has been typed alone, and so does an answer that was cleared.
    // With status 2 the stored fields replace the form's, a missing one becoming ''.
    if (isCode(found?.status, 2)) state.recipient = { name, phone, address }
  })

  const claim = useClaim<Values>({
    send: (values) => {
      const request = { ...signed('username', 'auth'), ...values, merchant_id: 1 }
      const options = { loading: '', refusal: 'toast' } as const
      return askService('promotiontopgift/addorder', request, options)
    },
    async isDone() {
      // Without an answer this yields the empty value itself and not false, which keeps "unknown"
      // apart from "not done".
      const found = await ask({})
      return found && isCode(found.status, 2)
    },
  })
  const { isBusy, once } = useBusy()
  const check = once(async ({ name: truename, phone: mobile, address = '' }: Recipient) => {
    const { province, city, district } = state.region
    if (!province) return tell('请选择地址')
    // The three parts are joined without a separator: 上海市, 上海市 and 徐汇区 give 上海市上海市徐汇区.
    const region = province + city + district
    // A gift must have been loaded by now, since destructuring an undefined answer would throw.
    const { itemid: id } = gift.answer.value!
    if (!(await claim({ id, mobile, truename, region, address }))) return undefined
    showToast('提交成功！')
    return gift.load()
  })

  return { ...toRefs(state), gift, isBusy, check }
}
