/*
 * Runs the form with which a user changes a booked order: it loads the order, fills the fields,
 * follows the chosen address, and saves or cancels. The loaded order fills the form first and then
 * moves it to its address, whose region brings the hours and prices. `chosen`, `hours` and
 * `state.isNewTime` decide together whether the time survives a new region. Saving waits for the
 * region, looks for what is missing, sends the change and leaves the page.
 */
import { computed, reactive, toRefs, watch } from 'vue'
import type { Address } from '@rules/address'
import type { Values } from '@rules/signature'
import { chosenGoods, type OrderDetail, readOrder } from '@rules/orderRecord'
import { noteTags, readNote, writeNote } from '@rules/orders'
import {
  isOver,
  modeOf,
  type Pickup,
  type PickupMode,
  pickupText,
  windowName,
  windowTimes,
} from '@rules/pickup'
import { bandsOf, bookedWeight } from '@rules/weights'
import { askService } from '@/common/askService'
import { pause } from '@/common/leaving'
import { useOrderChange } from '@/common/pickup/useOrderChange'
import { findAgain, onAddressChosen } from '@/common/pickup/chosenAddress'
import { containsEmoji } from '@/common/converter'
import { foundLate, notFound, pickupMode } from '@/common/pickup/region'
import { nowhere, usePickupAddress } from '@/common/pickup/usePickupAddress'
import { redirect } from '@/common/routes'
import { useAnswer } from '@/common/useAnswer'
import { useBusy } from '@/common/useBusy'
import { user } from '@/common/user'
import { signed } from '@/common/who'
import { useGiftAddress } from '@/components/pickup/gift-address/gift-address'
import { showToast, tell } from '@/platform/dialogs'
import { usePage } from '@/platform/page'
import { useCancel } from './cancel/cancel'
import { useReward } from './rewards/rewards'

/** Of what is saved, what the order tells in the same words. */
const changeable = [
  'truename',
  'mobile',
  'province',
  'city',
  'district',
  'address',
  'weight',
  'exdate',
  'brandtime',
  'brandendtime',
  'brandnote',
  'student_name',
] as const

/**
 * Gives the booked address the shape of one from the address book, so both take the same way
 * through `moveTo`. Missing parts become empty texts, and a guest has an empty username.
 */
function bookedAddress(order: OrderDetail): Address {
  const { truename = '', mobile = '', province = '', city = '', district = '' } = order
  const contact = { truename, mobile, province, city, district, address: order.address ?? '' }
  return { ...nowhere, ...contact, username: user.value?.username ?? '', status: 1 }
}

export function useModifyInfo() {
  const { query, isShown } = usePage()

  const { answer, hasFailed, refusal, load } = useAnswer(() => {
    const request = { ...signed(), id: query.id, version: 3 }
    const options = { loading: '加载中', byData: true }
    return askService<OrderDetail>('brand/orderinfo', request, options)
  })
  const booked = computed(() => answer.value && readOrder(answer.value))
  const confirmation = useGiftAddress()

  /** where the courier comes: as booked, until another address is chosen here */
  let chosen: Address | undefined
  const place = usePickupAddress(
    (known) => (known && booked.value ? { type: booked.value.type } : undefined),
    () => confirmation.isOpen,
    async () => (chosen ? findAgain(chosen) : []),
  )

  const state = reactive({
    /** the order as it was booked */
    main: booked,
    /** where the courier comes, and how that region is served */
    address: place.address,
    region: place.region,
    /** when the courier comes, and whether that was chosen here */
    pickup: undefined as Pickup | undefined,
    isNewTime: false,
    /** the weight band, counted from 1, and its text */
    scaleflag: 0,
    scale: '',
    student_name: '',
    /** the free note */
    note: '',
    noteArr: noteTags.map((tit) => ({ tit, status: false })),
  })
  const mode = computed(() => pickupMode(state.region))
  const time = computed(() => (state.pickup ? pickupText(state.pickup, mode.value) : '请选择时间'))

  const { isBusy, once } = useBusy()
  const reward = useReward(state)
  const cancellation = useCancel(() => state.main!)

  // the order goes with its user
  watch(booked, (order) => {
    if (order) fill(order)
    else Object.assign(state, { student_name: '', note: '' })
    // Comes after `fill`, which sets the `hours` that the region is compared with. Without an
    // order this clears the address.
    moveTo(order && bookedAddress(order))
  })

  function fill(order: OrderDetail): void {
    const { tags, note } = readNote(order.brandnote ?? '')
    const brandtime = windowName(order.brandtime, order.brandendtime)
    Object.assign(state, bookedWeight(order), { note })
    state.pickup = order.exdate ? { date: order.exdate, brandtime } : undefined
    // Taken from the booked window, not from a region, so it holds even if the booked address's
    // region never arrives.
    hours = modeOf(brandtime)
    state.student_name = order.student_name ?? ''
    for (const tag of state.noteArr) tag.status = tags.includes(tag.tit)
  }

  onAddressChosen((tapped) => {
    // While the gift's dialog is open a tapped address is meant for the gift.
    if (state.main && !confirmation.isOpen) moveTo(tapped)
  })

  /** An address shows at once, and then as the address book has it; its prices and hours aren't known yet. */
  function moveTo(wanted: Address | undefined): void {
    chosen = state.address = wanted
    // Cleared at once, so that the prices and hours of the old region aren't shown for the new
    // address.
    state.region = undefined
    void place.load()
  }

  /** what the region offered that the time was chosen for */
  let hours: PickupMode | undefined
  // where couriers come at other times than those that were offered, the chosen one goes
  watch(
    place.region,
    (known) => {
      // Runs synchronously, so `tj` finds a time that no longer fits already gone once the region
      // is known.
      if (!known) return
      // An untouched order keeps its time whatever its region offers. After a new address or time,
      // 10:00-12:00 stays where slots are offered and goes where half days are.
      const isAsBooked = !chosen?.itemid && !state.isNewTime
      if (!isAsBooked && hours !== mode.value) state.pickup = undefined
      hours = mode.value
      void reward.getQy()
    },
    { flush: 'sync' },
  )

  // Remembers what the region offers now, so that a later region can be compared with it.
  function timeHide(pickup: Pickup): void {
    state.pickup = pickup
    state.isNewTime = true
    hours = mode.value
  }

  function scaleFlag(band: number): void {
    state.scaleflag = band
    state.scale = bandsOf(state.main!)[band - 1].text
  }

  // Gives the first thing that keeps the order from being saved, or `undefined`. It needs a loaded
  // order.
  function findMissing(): string | undefined {
    const { main, pickup, isNewTime, student_name, address } = state
    if (!pickup) return '请选择日期'
    // A booked time may be past, for instance when the courier is late, so only one chosen here is
    // checked.
    if (isNewTime && isOver(pickup, new Date())) return '请选择上门时间段'
    if (main!.fixed_type === 'practice_certificate' && !student_name) return '请填写学生姓名'
    if (!address?.address) return '请选择上门地址'
    if (containsEmoji(address.truename) || containsEmoji(address.address)) {
      return '姓名或详细地址中不能有表情包或特殊符号'
    }
    return undefined
  }

  /** Sends the changed pickup. */
  async function tj(): Promise<void> {
    // Has to be read before the wait, which may find the region after all.
    const wasMissing = place.isMissing()
    if (!(await place.untilKnown())) return showToast(notFound)
    // Only now, because the region's arrival may have dropped the time.
    const missing = findMissing()
    if (missing) return tell(missing)
    // The prices and hours have just appeared, so the user sees them first and saves with the next
    // tap.
    if (wasMissing) return showToast(foundLate)
    const { pickup, scale, student_name, noteArr, note } = state
    // Kept for `leave`, so the gift starts from the address that was saved even if the form moves
    // on.
    const contact = state.address!
    const { truename, mobile, province, city, district, address } = contact
    const { start, end } = windowTimes(pickup!.brandtime, new Date())
    const ticked = noteArr.filter(({ status }) => status).map(({ tit }) => tit)
    const saved = await save({
      id: query.id,
      truename,
      mobile,
      province,
      city,
      district,
      address,
      weight: scale,
      exdate: pickup!.date,
      brandtime: start,
      brandendtime: end,
      merchant_id: '1',
      student_name,
      ...reward.values(),
      brandnote: writeNote(ticked, note),
    })
    if (saved) await leave(contact, saved.message)
  }

  // `isDone` compares a loaded order with what was wanted, so a change whose answer got lost can
  // still count as saved.
  const save = useOrderChange<Values & { id: string }>({
    name: 'change',
    hasAddress: true,
    send(wanted) {
      const request = { ...signed('username'), ...wanted }
      return askService<object>('brand/edit', request, { loading: '正在提交' })
    },
    isDone(order, wanted) {
      // without a kind the reward stays as it is
      const isRewarded = !wanted.fixed_type || wanted.fixed_type === order.fixed_type
      // The goods are compared as text, since an id may be a number on one side and a text on the
      // other.
      const { mid = '' } = chosenGoods(order)
      const hasGoods = wanted.fixed_type !== 'fixed_renew' || String(wanted.mall_id) === String(mid)
      // A field that the order lacks equals an empty one in the form.
      const isSame = (name: (typeof changeable)[number]) =>
        String(order[name] ?? '') === String(wanted[name])
      return isRewarded && hasGoods && changeable.every(isSame)
    },
  })

  /** The new thing of an order that had none before needs an address of its own. */
  async function leave(contact: Address, message = '修改成功'): Promise<void> {
    showToast(message)
    // `main` still holds the order as booked, so its kind is the old one and `yyType` the new one.
    const { fixed_type, id } = state.main!
    const isNewRenewal = reward.yyType === 'fixed_renew' && fixed_type !== 'fixed_renew'
    const confirmed = isNewRenewal && (await confirmation.ask(String(id), contact))
    if (confirmed) showToast(confirmed)
    // Leaves time to read the message. If the gift wasn't confirmed, there is none to read and the
    // page is left at once.
    if (confirmed || !isNewRenewal) await pause(1000)
    // A user who has gone elsewhere in the meantime isn't pulled away from there.
    if (isShown.value) await redirect('/pages/jlshow/jlshow', { id: String(id) })
  }

  return {
    ...toRefs(state),
    hasFailed,
    refusal,
    mode,
    time,
    isBusy,
    isLoading: place.isLoading,
    reward,
    cancellation,
    confirmation,
    load,
    timeHide,
    scaleFlag,
    tj: once(tj),
    del: once(cancellation.del),
  }
}
