import { computed, markRaw, reactive, type Ref, toRefs, watch } from 'vue'
import { askPart, hasExpired } from '@/common/askService'
import { loadOnShow } from '@/common/loadOnShow'
import { asUser, open } from '@/common/routes'
import { globalState } from '@/common/state'
import { forgetWithUser, user } from '@/common/user'
import { usePagedList } from '@/common/usePagedList'
import { useSubmitLock } from '@/common/useSubmitLock'
import { signed } from '@/common/who'
import { showToast } from '@/platform/dialogs'
import { onShow, usePage } from '@/platform/page'
import { settleWish } from '@/platform/wishes'
import { tellDrawCard } from './drawCard'
import { type Cause, type Donation, type Family, type Kind, kindNames } from './families'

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
  const { isShown } = usePage()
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
    )
    state.medal = Number(hint?.status) ? hint!.medal : null
  }
  watch(cause, (found) => {
    if (found?.hasMedals) void askMedal()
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

  /** A gift whose answer got lost, with the cause before it: the service may have taken it all the same. */
  const lost: { gift?: { before: Cause; amount: number; wish?: string } } = {}
  forgetWithUser(lost, () => ({ gift: undefined }))

  /** Whether the lost gift was taken, as the cause tells by now; nothing while it can't be asked. */
  async function findLost(): Promise<boolean | undefined> {
    const { before, amount, wish } = lost.gift!
    await reload()
    if (!cause.value || cause.value === before) return undefined
    lost.gift = undefined
    const isTaken = cause.value.given >= before.given + amount
    if (isTaken) {
      settleWish(wish)
      state.maskShow = false
      void donors.refresh()
      void loadOwn()
      showToast('刚才的捐赠已经成功，感谢您')
    }
    return isTaken
  }

  /** Sends the gift, unless it can't be one; after it the certificate opens. */
  async function give(): Promise<void> {
    const amount = Number(state.heartNum)
    const kind = state.Donatetype
    if (family.isBounded && amount <= 0) {
      return showToast(`至少捐1${kind === 'hearts' ? '颗' : '个'}${kindNames[kind]}哦`)
    }
    if (family.isBounded && amount > balance.value) return tooMuch()
    await submit(async () => {
      if (lost.gift && (await findLost()) !== false) return !lost.gift
      const before = cause.value!
      const reply = await family.give(amount, kind)
      const { isLost, wish, ok, data, message } = reply
      if (isLost) {
        lost.gift = { before, amount, wish }
        await findLost()
        return false
      }
      if (message && !hasExpired(reply) && (!ok || family.hasThanks)) showToast(message)
      if (!ok) {
        void reload()
        return true
      }
      state.maskShow = false
      if (!family.isBounded && (await tellDrawCard())) {
        await new Promise((resolve) => setTimeout(resolve, 2000))
      }
      if (isShown.value && data?.id) await open(...family.certificate(data.id))
      return true
    })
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
