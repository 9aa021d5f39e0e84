import { computed, reactive, toRefs, watch } from 'vue'
import type { UnreadList } from '@rules/codes'
import { isOver, type Pickup, pickupText, windowTimes } from '@rules/pickup'
import { report } from '@/common/api'
import { askService, showRefusal } from '@/common/askService'
import { ovtget } from '@/common/ostravin'
import { useSubmitLock } from '@/common/useSubmitLock'
import { readList } from '@/common/readAnswer'
import { useAnswer } from '@/common/useAnswer'
import { useWish } from '@/common/useWish'
import { asUser, open, redirect } from '@/common/routes'
import { globalState } from '@/common/state'
import { findSold, phoneValues, type Sale } from '@/common/trade/phones'
import { useDefaultAddress } from '@/common/account/useDefaultAddress'
import { user } from '@/common/user'
import { who } from '@/common/who'
import { tell } from '@/platform/dialogs'
import { emit } from '@/platform/events'
import { onVisit, usePage } from '@/platform/page'
import { back, stack } from '@/platform/pages'

interface Assessment {
  assess_id: string
  assess_price: string | number
  /** the model with its chosen properties */
  product_info: string
}

interface PhoneSale extends Sale {
  /** tell whether it is the same phone: each quote for it has a number of its own */
  productId: string
  optionStr: string
  /** when it is fetched, in words */
  time: string
}

/** How a phone gets to the partner: 2 an engineer comes, 1 a courier takes it. */
type Way = 1 | 2

export const sources = ['自购', '他人赠予', '活动所得']

export function useMobileinquiry() {
  const { productId = '' } = usePage().query
  const answers = globalState.phonekey

  /** After a reload the answers are gone: without them there is no price. */
  const hasAnswers = answers.some(Boolean)
  /** by their ids, as the partner takes them */
  const optionStr = answers.flatMap((answer) => answer?.ids ?? []).join(',')

  const state = reactive({
    /** whether engineers come to the address's city, and the way that the user chose */
    citystatus: true,
    tabstorge: 2 as Way,
    pickup: undefined as Pickup | undefined,
    /** where the phone came from: the place in the list, from 0 */
    source: 0,
  })
  onVisit(() => (state.pickup = undefined))

  const { answer: phone } = useAnswer<{ options?: UnreadList<{ attrName: string }> }>(() =>
    askService('ostravin/show', { productId, ...phoneValues() }, { refusal: false }),
  )
  /** the questions' names, for the details */
  const answerlist = computed(() => readList(phone.value?.options).map(({ attrName }) => attrName))

  /** the partner's offer to this user */
  const { answer: main, ...asked } = useAnswer<Assessment>(async () => {
    if (!user.value || !hasAnswers) return { ok: false }
    const values = { productId, optionStr, ...who('username'), ...phoneValues() }
    const options = { loading: '加载中', refusal: false } as const
    const reply = await askService<{ data?: Assessment }>('ostravin/assess', values, options)
    // the partner's own answer lies inside the service's
    return { ...reply, data: reply.data?.data }
  })

  const { address, len, untilKnown } = useDefaultAddress()
  watch(address, async (place) => {
    if (!place) return void (state.citystatus = true)
    const request = { ...who('appkey'), city: place.city, sign_type: 'md5' }
    const { ok, isLost } = await askService('ostravin/city', request, { refusal: false })
    if (address.value === place && !isLost) state.citystatus = ok
  })

  const tab = computed<Way>(() => (state.citystatus ? state.tabstorge : 1))
  const time = computed(() => (state.pickup ? pickupText(state.pickup, 'slots') : '请选择时间'))
  const { isBusy, submit } = useSubmitLock()
  const { fulfil, follow } = useWish<PhoneSale>({
    send: ({ values }) =>
      askService('ostravin/create', values, {
        send: ovtget,
        refusal: false,
        loading: '正在提交',
      }),
    look: findSold,
    describe: ({ time: wanted, values: { city, address: street } }) =>
      `手机回收（${wanted}，${city}${street}）`,
    done: '提交',
    more: {
      another: '再约一单',
      show: () => open('/pages/mobilejilu/mobilejilu', { num: '0' }),
    },
  })

  /** Books the collection; a tap during an earlier one does nothing. */
  function order(): void {
    void submit(async () => {
      if (!(await untilKnown())) return true
      const { pickup } = state
      if (!pickup || isOver(pickup, new Date())) {
        await tell('请选择上门时间段')
        return false
      }
      const { start, end } = windowTimes(pickup.brandtime, new Date())
      const place = address.value
      const { truename = '', mobile = '', province = '', city = '' } = place ?? {}
      const values = {
        ...phoneValues(),
        username: user.value?.username ?? '',
        mobile,
        name: truename,
        date: pickup.date,
        province,
        city,
        address: place?.address ?? '',
        district: place?.district ?? '',
        starttime: start,
        endtime: end,
        channel: 'ostravin',
        assess_id: main.value?.assess_id ?? '',
        type: tab.value,
        source: state.source + 1,
      }
      const price = main.value?.assess_price
      const sold = { values, productId, optionStr, time: time.value, price }
      const outcome = await fulfil(sold)
      if (!outcome) return false
      if ('id' in outcome) {
        report('手机普通预约')
        const booked = { time: sold.time, tab: String(values.type), id: outcome.id }
        await follow(
          () => redirect('/pages/mobileqr/mobileqr', booked),
          '下单成功，可在手机回收的“我的订单”中查看',
        )
      } else {
        await showRefusal(outcome.refusal)
      }
      return true
    })
  }

  /** Leads back to the questions, or to new ones where none lie below; one of them may be opened. */
  async function reassess(index?: number): Promise<void> {
    const below = stack.value.at(-2)?.route
    if (below !== '/pages/mobileanswer/mobileanswer') {
      return redirect('/pages/mobileanswer/mobileanswer', { productId })
    }
    await back()
    if (index !== undefined) emit('remobile', { index: String(index) })
  }

  return {
    ...toRefs(state),
    ...asked,
    main,
    answerlist,
    address,
    len,
    answers,
    hasAnswers,
    tab,
    time,
    isBusy,
    order,
    reassess,
    chooseAddress: () => asUser(() => open('/pages/areaList/areaList')),
  }
}
