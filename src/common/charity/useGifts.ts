import { computed, markRaw, reactive, type Ref, toRefs, watch } from 'vue'
import { isOn } from '@rules/codes'
import { askPart, hasExpired } from '@/common/askService'
import { askContent, pause } from '@/common/leaving'
import { loadOnShow } from '@/common/loadOnShow'
import { asUser, open } from '@/common/routes'
import { globalState } from '@/common/state'
import { forgetWithUser, user } from '@/common/user'
import { usePagedList } from '@/common/usePagedList'
import { useSubmitLock } from '@/common/useSubmitLock'
import { useWish } from '@/common/useWish'
import { signed } from '@/common/who'
import { showToast } from '@/platform/dialogs'
import { onShow, usePage } from '@/platform/page'
import { tellDrawCard } from './drawCard'
import { type Cause, type Donation, type Family, type Gift, type Kind, kindNames } from './families'

interface NearMedal {
  thumb1: string
  name: string
  /** how much is still to be given */
  residue: number | string
}

const usual = 10

/**
 * Gifts to a cause: what the user can give, the box for it, who gave, what the user gave so far and
 * the medal that is near. `reload` asks for the cause again.
 */
export function useGifts(
  family: Family,
  cause: Readonly<Ref<Cause | undefined>>,
  reload: () => unknown,
) {
  const { id, query } = usePage()
  const { isBusy, submit } = useSubmitLock()
  const state = reactive({
    maskShow: false,
    /** the amount as it stands in the box */
    heartNum: usual as number | '',
    /** what the box takes */
    Donatetype: 'hearts' as Kind,
    /** whether the plus button is live */
    addFlag: true,
    jzFlag: false,
    /** what the user gave, once it is known */
    jzData: undefined as Donation[] | undefined,
    medal: null as NearMedal | null,
  })
  forgetWithUser(state, () => ({ maskShow: false, jzFlag: false, jzData: undefined, medal: null }))

  /** Hearts come first; a guest, and whoever has nothing, can give none. */
  const offered = computed<Kind | undefined>(() => {
    if (!user.value || !cause.value) return undefined
    return cause.value.hearts > 0 ? 'hearts' : cause.value.coins > 0 ? 'coins' : undefined
  })
  const balance = computed(() => cause.value?.[state.Donatetype] ?? 0)
  const least = computed(() => (family.isBounded ? 1 : (cause.value?.least ?? 1)))

  const donors = usePagedList(family.askDonors, { pageSize: 20 })
  onShow(donors.refresh)
  const loadOwn = loadOnShow(
    async () => (user.value ? family.askOwn() : undefined),
    (own) => (state.jzData = own),
  )

  async function askMedal(): Promise<void> {
    const request = { ...signed('username', 'app'), type: 'donate-heart' }
    const hint = await askPart<{ status: unknown; medal: NearMedal | null }>(
      'promotionmedal/message',
      request,
      { byData: true },
    )
    state.medal = isOn(hint?.status) ? hint!.medal : null
  }
  watch(cause, (found) => {
    if (found?.hasMedals) void askContent(askMedal, { pageId: id })
  })

  watch(
    () => state.heartNum,
    (amount) => {
      if (Number(amount) < balance.value) state.addFlag = true
    },
  )

  function openBox(): void {
    if (!offered.value) return
    state.Donatetype = offered.value
    state.heartNum = family.isBounded ? Math.min(usual, balance.value) : least.value
    Object.assign(state, { addFlag: true, maskShow: true })
  }

  const tooMuch = () => showToast(`不能超过剩余${kindNames[state.Donatetype]}哦`)

  function less(): void {
    const amount = Number(state.heartNum)
    if (amount > least.value) state.heartNum = amount - 1
  }

  function more(): void {
    const amount = Number(state.heartNum)
    if (!family.isBounded) state.heartNum = amount + 1
    else if (amount >= balance.value) tooMuch()
    else {
      state.heartNum = amount + 1
      state.addFlag = amount + 1 < balance.value
    }
  }

  /** The user's gifts of the same size tell by their number whether another one has come. */
  const { fulfil, follow } = useWish<Gift, { id: string }>({
    name: query.itemid,
    describe: ({ amount, kind }) =>
      `捐赠（${amount}${kind === 'hearts' ? '颗' : '个'}${kindNames[kind]}）`,
    send: (gift) => family.give(gift),
    async look({ amount, kind }) {
      const own = await family.askOwn()
      const equal = own?.filter((one) => one.kind === kind && Number(one.amount) === amount)
      return equal?.map((_, place) => ({ id: String(place) }))
    },
  })

  /** Sends the gift, unless it can't be one; after it the certificate opens. */
  async function give(): Promise<void> {
    const amount = Number(state.heartNum)
    const kind = state.Donatetype
    if (family.isBounded && amount <= 0) {
      return showToast(`至少捐1${kind === 'hearts' ? '颗' : '个'}${kindNames[kind]}哦`)
    }
    if (family.isBounded && amount > balance.value) return tooMuch()
    await submit(async () => {
      const end = await fulfil({ amount, kind })
      if (!end) return false
      if ('refusal' in end) {
        const { message } = end.refusal
        if (message && !hasExpired(end.refusal)) showToast(message)
        void reload()
        return true
      }
      state.maskShow = false
      await follow(() => thank(end), '捐赠成功，感谢您')
      return true
    })
  }

  /** What the service says to a gift; one whose answer got lost has no certificate to open. */
  async function thank(given: {
    data?: { id: string }
    message?: string
    isEarlier?: true
  }): Promise<void> {
    if (!given.data) {
      showToast(given.isEarlier ? '您之前的捐赠已经成功，这次没有再捐' : '捐赠已经成功，感谢您')
      void reload()
      void donors.refresh()
      return loadOwn()
    }
    if (given.message && family.hasThanks) showToast(given.message)
    if (!family.isBounded && (await tellDrawCard())) await pause(2000)
    await open(...family.certificate(given.data.id))
  }

  return reactive({
    ...toRefs(state),
    family,
    cause,
    offered,
    balance,
    least,
    donors: markRaw(donors),
    isBusy,
    medal: computed(() => (globalState[family.hint] ? state.medal : null)),
    closeMedal: () => (globalState[family.hint] = false),
    openBox,
    loadOwn,
    openOwn: () => asUser(() => (state.jzFlag = true)),
    less,
    more,
    giveAll: () => (state.heartNum = balance.value),
    give,
    book: () => open(family.booking[1], family.booking[2]),
    goHub: () => open('/pages/lovepickup/lovepickup', family.hub),
  })
}

export type Gifts = ReturnType<typeof useGifts>
