import { computed, reactive, shallowRef, toRefs, watch } from 'vue'
import { type Address, writeAddress } from '@rules/address'
import { noteTags, weightBands, writeNote } from '@rules/orders'
import {
  canBeSent,
  type Pickup,
  type PickupMode,
  pickupText,
  validPickup,
  windowName,
  windowTimes,
  withinTwoHours,
} from '@rules/pickup'
import type { Values } from '@rules/signature'
import type { WeightBand } from '@rules/weights'
import { askService } from '@/common/askService'
import { forbiddenText } from '@/common/converter'
import type { Route } from '@/common/page-table'
import { redirect } from '@/common/routes'
import { globalState } from '@/common/state'
import { user } from '@/common/user'
import { useSubmitLock } from '@/common/useSubmitLock'
import { useWish } from '@/common/useWish'
import { signed } from '@/common/who'
import { ask, showToast, tell } from '@/platform/dialogs'
import type { Query } from '@/platform/pages'
import { getStorage, setStorage } from '@/platform/storage'
import { findBooked, pickupsAgain } from './findBooked'
import { type Check, usualChecks } from './formChecks'
import { foundLate, isServed, notFound, pickupMode, type Region } from './region'
import { useBookingRefusal } from './useBookingRefusal'
import { nowhere, usePickupAddress } from './usePickupAddress'

/** In what one booking form differs from the others. */
interface Options {
  /** what the region check asks beside the region; nothing when it isn't made */
  region?: (address: Address | null) => Values | undefined
  /** what the region lets one choose, where it isn't windows or half a day */
  mode?: (region: Region | undefined) => PickupMode
  /** the user chooses the time without a suggestion */
  suggestsNoTime?: boolean
  bands?: WeightBand[]
  checks?: Check[]
  /** what the booking says beside the common values, or in their place; `undefined` takes one out */
  order: () => Record<string, Values[string] | undefined>
  /** what happens once the service has taken the order, before the success page comes */
  onBooked: (id: string, booking: Booking) => unknown
  /** what the success page gets beside the common values, or in their place */
  success: () => Query
  successPage?: Route
  /** a refusal opens the button no sooner than any other tap */
  waitsAfterRefusal?: boolean
  /** what is asked beside the common values when gifts are offered; `false` offers none */
  gifts?: Values | false
}

/** What was booked, whatever the form says by now. */
interface Booking {
  values: Values
  contact: Address
  /** what the success page gets */
  success: Query
}

/**
 * The moment from which "within two hours" counts. Another try within five minutes, as after a request
 * that hung, asks for the same hours, also after a reload: it is the same order, which the service
 * then takes once. The hours begin five minutes later, so never in the past.
 */
function momentOfOrder(): Date {
  const key = 'moment of pickup'
  const last = getStorage<number>(key) ?? 0
  const now = Date.now()
  if (Math.abs(now - last) <= 300_000) return new Date(last)
  setStorage(key, now)
  return new Date(now)
}

export type PickupForm = ReturnType<typeof usePickupForm>

/**
 * The form behind every pickup booking: it finds the address and what its region offers, chooses a
 * time, checks what was filled in, books, and says why it couldn't. `<pickup-form>` draws it.
 */
export function usePickupForm(options: Options) {
  const { bands = weightBands, checks = usualChecks, mode: modeOf = pickupMode } = options
  const channel = globalState.channelId
  let isBooked = false
  const { address, len, region, isLoading, isMissing, untilKnown } = usePickupAddress(
    options.region ?? (() => ({ type: 'clothes' })),
    () => isBooked,
  )
  const { isBusy, submit } = useSubmitLock()
  /** A tap sends what the user reads, so it waits for that. A guest's leads to the login. */
  const isClosed = computed(() => isBusy.value || (isLoading.value && Boolean(user.value)))
  const { explain, ...refusal } = useBookingRefusal(options.gifts)

  const state = reactive({
    /** the chosen weight band, counted from 1 */
    scaleflag: 0,
    /** the free note */
    note: '',
    noteArr: noteTags.map((tit) => ({ tit, status: false })),
    /** whether the agreement is ticked */
    xy: true,
  })
  const mode = computed(() => modeOf(region.value))

  /** when the user wants the courier to come, which may be had in another region too */
  const wanted = shallowRef<Pickup>()
  /** that or what is suggested, once the region is known */
  const offered = shallowRef<Pickup>()
  const pickup = computed({
    get: () => offered.value,
    set: (chosen) => (wanted.value = offered.value = chosen),
  })
  watch(
    () => address.value && writeAddress({ ...address.value, address: '' }),
    () => (offered.value = undefined),
  )
  watch(region, (served) => {
    if (!served || (options.suggestsNoTime && !wanted.value)) return
    // a day alone stays one: the courier calls before coming
    const asked = wanted.value?.brandtime === '' ? 'days' : mode.value
    const now = new Date()
    const isKept = wanted.value && canBeSent(wanted.value, asked, now)
    offered.value = isKept ? wanted.value : validPickup(wanted.value, asked, now)
  })
  const time = computed(() => {
    if (region.value && !isServed(region.value)) return '该地区暂未开通上门回收'
    return pickup.value ? pickupText(pickup.value, mode.value) : '请选择时间'
  })

  async function isComplete(): Promise<boolean> {
    const draft = { ...state, address: address.value, pickup: pickup.value, mode: mode.value }
    const now = new Date()
    for (const check of checks) {
      const missing = await check(draft, now)
      if (missing === undefined) continue
      if (missing === forbiddenText) await tell(missing, { confirm: '我知道了' })
      else if (missing) await ask(missing)
      return false
    }
    return true
  }

  const { fulfil, follow, watchVisit } = useWish<Booking>({
    send: ({ values }) => askService('form/add', values, { refusal: false, loading: '正在提交' }),
    look: ({ values }) => findBooked(values),
    ...pickupsAgain,
    sharedName: 'pickup',
  })

  /** Books the pickup; false when no answer came. */
  async function tj(): Promise<boolean> {
    const contact = address.value ?? nowhere
    const { truename: name, mobile, province, city, district, address: street } = contact
    const { date, brandtime } = pickup.value!
    const isSoon = brandtime === withinTwoHours
    const { start, end } = windowTimes(brandtime, isSoon ? momentOfOrder() : new Date())
    const weight = bands[state.scaleflag - 1]?.text ?? ''
    const ticked = state.noteArr.filter(({ status }) => status).map(({ tit }) => tit)
    const brandnote = writeNote(ticked, state.note)
    const { username, mobile: bindmobile } = user.value!
    const success = {
      username,
      dizhi: writeAddress(contact),
      time: brandtime,
      // when that is, also for who looks at the page later
      ...(isSoon && { hours: windowName(start, end) }),
      date,
      phone: mobile,
      scale: weight,
      orderNote: brandnote,
      ...options.success(),
    }
    const values = {
      ...signed('username'),
      name,
      mobile,
      version: 9,
      weight,
      province,
      city,
      district,
      address: street,
      brandexpress: '',
      date,
      bindmobile,
      brandtime: start,
      brandendtime: end,
      brandnote,
      channel,
      ...options.order(),
    }
    const sent = Object.entries(values).filter(([, value]) => value !== undefined)
    const booking = { values: Object.fromEntries(sent) as Values, contact, success }
    const outcome = await fulfil(booking)
    if (!outcome) return false
    if ('id' in outcome) await finish(outcome.id, booking)
    else void explain(outcome.refusal)
    return true
  }

  async function finish(id: string, booking: Booking): Promise<void> {
    isBooked = true
    await options.onBooked(id, booking)
    const next = () => redirect(options.successPage ?? '/pages/qr/qr', { ...booking.success, id })
    await follow(next, '预约成功，可在“记录”中查看')
  }

  async function book(): Promise<boolean> {
    const hasLeft = watchVisit()
    const wasMissing = isMissing()
    if (wasMissing && (await untilKnown())) {
      showToast(foundLate)
      return true
    }
    if (!(await isComplete())) return false
    if (wasMissing) {
      showToast(notFound)
      return false
    }
    if (hasLeft()) return true
    return (await tj()) && !options.waitsAfterRefusal
  }

  return reactive({
    ...toRefs(state),
    ...refusal,
    bands,
    address,
    len,
    region,
    mode,
    pickup,
    time,
    isBusy: isClosed,
    formSubmit: async () => {
      if (!isClosed.value) await submit(book)
    },
  })
}
