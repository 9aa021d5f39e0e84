import { computed, reactive, toRefs, watch } from 'vue'
import { type Address, writeAddress } from '@rules/address'
import { noteTags, weightBands, writeNote } from '@rules/orders'
import { isOver, type Pickup, pickupText, validPickup, windowTimes } from '@rules/pickup'
import type { Values } from '@rules/signature'
import { askService } from '@/common/askService'
import { forbiddenText, valle } from '@/common/converter'
import { redirect } from '@/common/routes'
import { globalState } from '@/common/state'
import { user } from '@/common/user'
import { ask, tell } from '@/platform/dialogs'
import { usePage } from '@/platform/page'
import type { Query } from '@/platform/pages'
import { pickupMode } from './region'
import { useBookingRefusal } from './useBookingRefusal'
import { nowhere, usePickupAddress } from './usePickupAddress'
import { useSubmitLock } from '../useSubmitLock'
import { signed } from '../who'

/** In what one booking form differs from the others. */
interface Options {
  /** what the region check asks beside the region; nothing when it isn't made */
  region?: (address: Address | null) => Values | undefined
  /** what the booking says beside the common values, or in their place */
  order: () => Values
  /** what happens once the service has taken the order, before the success page comes */
  onBooked: (id: string) => unknown
  /** what the success page gets beside the common values, or in their place */
  success: () => Query
  /** a refusal opens the button no sooner than any other tap */
  waitsAfterRefusal?: boolean
  /** a booking without an address goes out as well, and the service says what it misses */
  goesWithoutAddress?: boolean
  /** what is asked beside the common values when gifts are offered */
  gifts?: Values
}

export type PickupForm = ReturnType<typeof usePickupForm>

/**
 * The form behind every pickup booking: it finds the address and what its region offers, chooses a
 * time, checks what was filled in, books, and says why it couldn't. `<pickup-form>` draws it.
 */
export function usePickupForm(options: Options) {
  const { isShown } = usePage()
  const channel = globalState.channelId
  let isBooked = false
  const { address, region } = usePickupAddress(
    options.region ?? (() => ({ type: 'clothes' })),
    () => isBooked,
  )
  const { isBusy, submit, untilShown } = useSubmitLock()
  const { explain, ...refusal } = useBookingRefusal(options.gifts)

  const state = reactive({
    /** when the courier comes */
    pickup: undefined as Pickup | undefined,
    /** the chosen weight band, counted from 1 */
    scaleflag: 0,
    /** the free note */
    note: '',
    noteArr: noteTags.map((tit) => ({ tit, status: false })),
    /** whether the agreement is ticked */
    xy: true,
  })
  const mode = computed(() => pickupMode(region.value))
  const time = computed(() => (state.pickup ? pickupText(state.pickup, mode.value) : '请选择时间'))

  /** a time that was chosen for another region, and may be had in this one too */
  let earlier: Pickup | undefined
  watch(
    () => address.value && writeAddress({ ...address.value, address: '' }),
    () => {
      earlier = state.pickup ?? earlier
      state.pickup = undefined
    },
  )
  // each region check chooses a time where none is chosen that can still be had
  watch(region, () => (state.pickup = validPickup(state.pickup ?? earlier, mode.value, new Date())))

  async function isComplete(): Promise<boolean> {
    if (valle(state.note)) {
      await tell(forbiddenText, { confirm: '我知道了' })
      return false
    }
    const missing = findMissing(new Date())
    if (missing) await ask(missing)
    return !missing
  }

  function findMissing(now: Date): string | undefined {
    const { pickup, scaleflag, xy, note } = state
    if (!scaleflag) return '请选择重量'
    if (!address.value && !options.goesWithoutAddress) return '请填写地址'
    if (!pickup) return '请选择日期'
    if (!xy) return '预约前请先仔细阅读并同意《青鹭鸟用户回收协议》!'
    const needsWindow = mode.value === 'slots' && !windowTimes(pickup.brandtime, now).start
    if (needsWindow || isOver(pickup, now)) return '请选择上门时间段'
    if ([...note].length > 10) return '备注不能大于10个字！'
    return undefined
  }

  /** Books the pickup; false when no answer came. */
  async function tj(): Promise<boolean> {
    const contact = address.value ?? nowhere
    const { truename: name, mobile, province, city, district, address: street } = contact
    const { date, brandtime } = state.pickup!
    const { start, end } = windowTimes(brandtime, new Date())
    const weight = weightBands[state.scaleflag - 1].text
    const ticked = state.noteArr.filter(({ status }) => status).map(({ tit }) => tit)
    const brandnote = writeNote(ticked, state.note)
    const success = {
      dizhi: writeAddress(contact),
      time: brandtime,
      date,
      phone: mobile,
      scale: weight,
      orderNote: brandnote,
      ...options.success(),
    }
    const { ok, data, message, code } = await askService<{ brand_order_id: string }>(
      'form/add',
      {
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
        bindmobile: user.value!.mobile,
        brandtime: start,
        brandendtime: end,
        brandnote,
        channel,
        ...options.order(),
      },
      { refusal: false, loading: '正在提交', anywhere: true },
    )
    if (ok) {
      isBooked = true
      const id = data?.brand_order_id ?? ''
      await options.onBooked(id)
      // a page that covers the form meanwhile isn't replaced
      while (!isShown.value) await untilShown()
      await redirect('/pages/qr/qr', { ...success, id })
    } else if (message !== undefined) {
      void explain(message, code)
    }
    return message !== undefined
  }

  return reactive({
    ...toRefs(state),
    ...refusal,
    address,
    region,
    mode,
    time,
    isBusy,
    formSubmit: () =>
      submit(async () => (await isComplete()) && (await tj()) && !options.waitsAfterRefusal),
  })
}
