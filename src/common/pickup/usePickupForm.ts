import { computed, onScopeDispose, reactive, toRefs } from 'vue'
import { type Address, defaultAddress } from '@rules/address'
import { noteTags, weightBands, writeNote } from '@rules/orders'
import {
  isOver,
  type Pickup,
  type PickupMode,
  pickupText,
  validPickup,
  windowTimes,
} from '@rules/pickup'
import type { RegionalPrices } from '@rules/rewards'
import type { Values } from '@rules/signature'
import { askService } from '@/common/askService'
import { chosenAddress } from '@/common/chosenAddress'
import { forbiddenText, valle } from '@/common/converter'
import { kefu, redirect } from '@/common/routes'
import { globalState } from '@/common/state'
import { useBusy } from '@/common/useBusy'
import { dropEmptyUser, user } from '@/common/user'
import { ask, tell } from '@/platform/dialogs'
import { onHide, onShow, usePage } from '@/platform/page'
import type { Query } from '@/platform/pages'

/** In what one booking form differs from the others. */
interface Options {
  /** what the region check asks beside the region */
  region?: () => Values
  /** what the booking says beside the common values, or in their place */
  order: () => Values
  /** what happens once the service has taken the order, before the success page comes */
  onBooked: (id: string) => unknown
  /** what the success page gets beside the common values, or in their place */
  success: () => Query
}

/** What the service says of the region of an address. */
interface Region {
  /** 1: couriers come in windows of two hours, 0: in half a day */
  status: number | string
  /** 1: the couriers in `express` come */
  express_status: number | string
  express?: string[]
  welfare?: RegionalPrices
}

/** A gift that is offered in place of a refused pickup. */
interface Gift {
  itemid: string
  thumb: string
  title: string
}

export type PickupForm = ReturnType<typeof usePickupForm>

/** A tap on the submit button closes it for so long, in milliseconds. */
const lockTime = 5000

/**
 * The form behind every pickup booking: it finds the address and what its region offers, chooses a
 * time, checks what was filled in, books, and says why it couldn't. `<pickup-form>` draws it.
 */
export function usePickupForm(options: Options) {
  const { isShown } = usePage()
  const channel = globalState.channelId
  const state = reactive({
    /** `null`: the user has none; nothing: not known yet */
    address: undefined as Address | null | undefined,
    region: undefined as Region | undefined,
    /** when the courier comes */
    pickup: undefined as Pickup | undefined,
    /** the chosen weight band, counted from 1 */
    scaleflag: 0,
    /** the free note */
    note: '',
    noteArr: noteTags.map((tit) => ({ tit, status: false })),
    /** whether the agreement is ticked */
    xy: true,
    /** the gifts offered in place of a refused pickup, and why it was refused */
    goodshow: false,
    goodlist: [] as Gift[],
    tips: '预约失败，非常抱歉~',
  })
  const mode = computed<PickupMode>(() =>
    Number(state.region?.status) === 1 ? 'slots' : 'halfDays',
  )
  const time = computed(() => (state.pickup ? pickupText(state.pickup, mode.value) : '请选择时间'))
  const scale = computed(() => weightBands[state.scaleflag - 1]?.text)
  const brandnote = computed(() => {
    const ticked = state.noteArr.filter(({ status }) => status)
    return writeNote(
      ticked.map(({ tit }) => tit),
      state.note,
    )
  })

  /** counts the visits: what was asked in an earlier one changes nothing any more */
  let visit = 0
  onHide(() => visit++)
  onShow(load)

  async function load(): Promise<void> {
    const turn = ++visit
    dropEmptyUser()
    if (state.address?.username !== user.value?.username) state.address = undefined
    const address = chosenAddress() ?? (await area())
    if (turn !== visit) return
    state.address = address
    const region = await kts(address)
    if (turn !== visit || !region) return
    state.region = region
    globalState.qyPrice = region.welfare ?? {}
    state.pickup = validPickup(state.pickup, mode.value, new Date())
  }

  /** The default address of the address book. */
  async function area(): Promise<Address | null> {
    if (!user.value) return null
    const { username, token: auth } = user.value
    const request = { php: 'user', action: 'listaddress', username, auth }
    const reply = await askService<Address[] | null>(request, { loading: '加载中' })
    return reply.ok ? (defaultAddress(reply.data ?? []) ?? null) : (state.address ?? null)
  }

  /** The region check. */
  async function kts(address: Address | null): Promise<Region | undefined> {
    const { city = '', province = '', district = '' } = address ?? {}
    const asked = options.region?.() ?? { type: 'clothes' }
    const request = { php: 'citys', city, province, district, ...asked, version: 7 }
    const reply = await askService<Region>({ ...request, sign_type: 'md5' }, { refusal: false })
    return reply.data
  }

  const { isBusy, once } = useBusy()
  let lockTimer: ReturnType<typeof setTimeout>
  let wake = () => {}
  onShow(() => wake())
  onScopeDispose(() => clearTimeout(lockTimer))

  /** Ends when the page is shown again, or after a time. */
  function untilShown(limit?: number): Promise<void> {
    clearTimeout(lockTimer)
    return new Promise((resolve) => {
      wake = resolve
      if (limit) lockTimer = setTimeout(resolve, limit)
    })
  }

  const formSubmit = once(async () => {
    const lock = untilShown(lockTime)
    if (!((await isComplete()) && (await tj()))) await lock
  })

  async function isComplete(): Promise<boolean> {
    if (valle(state.note)) {
      await tell(forbiddenText, { confirm: '我知道了' })
      return false
    }
    const missing = findMissing()
    if (missing) await ask(missing)
    return !missing
  }

  function findMissing(): string | undefined {
    const { address, pickup, xy, note } = state
    const now = new Date()
    if (!scale.value) return '请选择重量'
    if (!address) return '请填写地址'
    if (!pickup) return '请选择日期'
    if (!xy) return '预约前请先仔细阅读并同意《青鹭鸟用户回收协议》!'
    const needsWindow = mode.value === 'slots' && !windowTimes(pickup.brandtime, now).start
    if (needsWindow || isOver(pickup, now)) return '请选择上门时间段'
    if (note.length > 10) return '备注不能大于10个字！'
    return undefined
  }

  /** Books the pickup; false when no answer came. */
  async function tj(): Promise<boolean> {
    const { truename: name, mobile, province, city, district, address } = state.address!
    const { date, brandtime } = state.pickup!
    const { start, end } = windowTimes(brandtime, new Date())
    const success = {
      dizhi: province + city + district + address,
      time: brandtime,
      date,
      phone: mobile,
      scale: scale.value,
      orderNote: brandnote.value,
      ...options.success(),
    }
    const reply = await askService<{ brand_order_id: string }>(
      {
        php: 'form',
        action: 'add',
        name,
        mobile,
        version: 9,
        weight: scale.value,
        province,
        city,
        district,
        address,
        brandexpress: '',
        date,
        bindmobile: user.value!.mobile,
        appkey: globalState.appkey,
        brandtime: start,
        brandendtime: end,
        brandnote: brandnote.value,
        channel,
        username: user.value!.username,
        ...options.order(),
        sign_type: 'md5',
      },
      { refusal: false, loading: '正在提交' },
    )
    if (reply.ok && reply.data) {
      const id = reply.data.brand_order_id
      await options.onBooked(id)
      while (!isShown.value) await untilShown()
      await redirect('/pages/qr/qr', { ...success, id })
      return true
    }
    if (reply.message === undefined) return false
    void explainRefusal(reply.message, reply.code)
    return true
  }

  async function explainRefusal(message: string, code?: number): Promise<void> {
    if (code === 103) {
      state.tips = message
      state.goodshow = true
      await goodList()
    } else if (code === 105) {
      const dialog = { title: '账户异常通知', cancel: '我知道了', confirm: '联系客服' }
      if (await ask(message, { ...dialog, confirmColor: '#4f86ea' })) kefu()
    } else {
      await ask(message)
    }
  }

  async function goodList(): Promise<void> {
    const { appkey, app } = globalState
    const request = { php: 'promotionrenew', action: 'malllist', appkey, app, level: 1 }
    const reply = await askService<Gift[]>(
      { ...request, merchant_id: 1, sign_type: 'md5' },
      { refusal: false },
    )
    if (reply.ok) state.goodlist = reply.data ?? []
  }

  return reactive({ ...toRefs(state), mode, time, isBusy, formSubmit })
}
