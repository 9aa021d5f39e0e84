import { computed, reactive, shallowRef, toRefs } from 'vue'
import { isStillOpen } from '@rules/dates'
import { isLuxuryDecision, isLuxuryTime, luxuryDays, luxuryTimes } from '@rules/luxury'
import { askService } from '@/common/askService'
import { chosenAddress, onBookChanged } from '@/common/pickup/chosenAddress'
import { useLuxuryOrder } from '@/common/trade/luxury'
import { useBusy } from '@/common/useBusy'
import { useFreshAnswer } from '@/common/useFreshAnswer'
import { signed } from '@/common/who'
import { showToast } from '@/platform/dialogs'
import { usePage } from '@/platform/page'
import { back } from '@/platform/pages'

const incomplete = '请填写完整信息'

/** Where the user takes a quote: the courier is booked for the first, the money claimed for the second. */
export function useLuxuryGoodsOrder() {
  const { id = '' } = usePage().query
  const { answer: orderInfo, hasFailed, refusal, load } = useLuxuryOrder(id)
  /** the address that was last chosen anywhere */
  const { answer: sendInfo, load: findChosen } = useFreshAnswer(async () => chosenAddress() ?? null)
  onBookChanged(findChosen)

  const state = reactive({
    dateShow: false,
    /** the wheels: a day such as "2026-12-24", and a time such as "9:00" */
    wheels: [] as string[],
    /** what was confirmed of them */
    chooseTime: undefined as [day: string, time: string] | undefined,
    settlement_name: '',
    settlement_account: '',
    /** whether the user is asked once more before the money is claimed */
    agree_recovery: false,
  })

  /** the moment for which the wheels offer their times */
  const moment = shallowRef(new Date())
  const days = computed(() => luxuryDays(moment.value))
  const times = computed(() => luxuryTimes(state.wheels[0] ?? days.value[0], moment.value))

  function openTimes(): void {
    moment.value = new Date()
    const [day, time] = state.chooseTime ?? []
    const isKept = day && time && isLuxuryTime(day, time, moment.value)
    const first = days.value[0]
    state.wheels = isKept ? [day, time] : [first, luxuryTimes(first, moment.value)[0]]
    state.dateShow = true
  }

  function confirmTime(): void {
    const [day, time] = state.wheels
    state.chooseTime = [day, times.value.includes(time) ? time : times.value[0]]
    state.dateShow = false
  }

  const { isBusy, once } = useBusy()

  async function send(
    action: string,
    values: Record<string, string>,
    done: string,
    mark?: 'success',
  ) {
    const request = { ...signed('username'), id, merchant_id: 1, ...values }
    const reply = await askService(`luxury/${action}`, request, { refusal: 'toast' })
    if (!reply.ok) {
      await load()
      // an order that has moved on was decided by the request whose answer got lost
      if (!reply.isLost || hasFailed.value || isLuxuryDecision(orderInfo.value?.status)) return
    }
    showToast(done, mark)
    back()
  }

  const book = once(async () => {
    const address = sendInfo.value
    if (!address || !state.chooseTime) return showToast(incomplete)
    const [day, time] = state.chooseTime
    if (!isStillOpen((when) => isLuxuryTime(day, time, when), new Date())) {
      state.chooseTime = undefined
      return showToast('取件时间已经过去，请重新选择')
    }
    const { truename: name, mobile, province, city, district, address: street } = address
    const place = { name, mobile, province, city, district, address: street }
    const reserve_time = `${day} ${time}:00`
    await send('reservation_take', { ...place, reserve_time }, '预约成功', 'success')
  })

  function agree(): void {
    if (!state.settlement_account || !state.settlement_name) showToast(incomplete)
    else state.agree_recovery = true
  }

  const claim = once(async () => {
    state.agree_recovery = false
    const { settlement_account, settlement_name } = state
    await send('agree_recovery', { settlement_account, settlement_name }, '提交成功')
  })

  return {
    ...toRefs(state),
    orderInfo,
    hasFailed,
    refusal,
    load,
    sendInfo,
    days,
    times,
    isBusy,
    openTimes,
    confirmTime,
    book,
    agree,
    claim,
  }
}
