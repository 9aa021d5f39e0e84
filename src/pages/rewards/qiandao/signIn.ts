import { computed, reactive, ref } from 'vue'
import { type Code, type Flag, isOn } from '@rules/codes'
import { dayText } from '@rules/dates'
import { askPart, askService, type Options } from '@/common/askService'
import { loadOnShow } from '@/common/loadOnShow'
import { readObject } from '@/common/readAnswer'
import { asUser } from '@/common/routes'
import { useBusy } from '@/common/useBusy'
import { useClaim } from '@/common/useClaim'
import { forgetWithUser, user } from '@/common/user'
import { who } from '@/common/who'

/** What the box of the seventh day holds: an amount, or a coupon. */
export interface BoxPrize {
  type: string
  data: Code | BoxCoupon
  /** set: the coupon doubles the coins of a pickup */
  is_credit_double?: Code
}

export interface BoxCoupon {
  title: string
  indate_time: string
  price: Code
  standard: Code
}

interface SignState {
  /** how many days in a row */
  thisturn?: Code
  /** 1: today is one of them */
  hassign?: Code
  /** whether there is a box, whether it was opened, and whether what it held was taken */
  status?: Flag
  boxstatus?: Flag
  isdraw?: Flag
  boxdata?: BoxPrize | ''
}

const toastTime = 3000

/** How a refusal is shown. */
export const words = { refusal: { title: '提示' } }

/** The days on which the user has signed in; `signed` runs after each new one. */
export function useSignIn(signed: () => unknown) {
  const nothing = () => ({
    isKnown: false,
    days: 0,
    hassign: false,
    hasBox: false,
    isOpen: true,
    isdraw: false,
    boxdata: undefined as BoxPrize | undefined,
  })
  const state = reactive(nothing())
  forgetWithUser(state, nothing)

  function take(found: SignState): void {
    Object.assign(state, {
      isKnown: true,
      days: Number(found.thisturn) || 0,
      hassign: isOn(found.hassign),
      hasBox: isOn(found.status),
      isOpen: isOn(found.boxstatus),
      isdraw: isOn(found.isdraw),
      boxdata: readObject(found.boxdata),
    })
  }
  const ask = (options: Options = words) =>
    askPart<SignState>('user/getsigninfo', who('app', 'username', 'auth'), options)
  /** Whether something of it is set; a refusal isn't shown. */
  const askWhether = async (what: 'hassign' | 'boxstatus' | 'isdraw') => {
    const found = await ask({})
    return found && isOn(found[what])
  }
  const getdays = loadOnShow(async () => (user.value ? ask() : undefined), take)

  /** the seventh day is done with, up to what its box held */
  const sevenDayStatus = computed(() => state.days >= 7 && state.isOpen && state.isdraw)

  const showToast = ref(false)
  let timer: ReturnType<typeof setTimeout>

  /** The day tells one sign-in from the next. */
  const claim = useClaim<string>({
    send: () => {
      const request = who('username', 'auth', 'app')
      return askService('user/qiandao', request, words)
    },
    isDone: () => askWhether('hassign'),
  })

  async function signIn(): Promise<boolean> {
    const isSigned = Boolean(await claim(dayText(new Date())))
    if (isSigned) {
      showToast.value = true
      clearTimeout(timer)
      timer = setTimeout(() => (showToast.value = false), toastTime)
      signed()
    }
    await getdays()
    return isSigned
  }

  /** the box that says what today has brought */
  const active = ref(false)
  const { isBusy, once } = useBusy()
  /** Signs in for today; the seventh day has a button of its own. */
  const getqiandao = once(async () => {
    if (state.days < 6 && (await signIn())) active.value = true
  })

  /** Runs with what the seventh day has brought, after signing in where that is missing. */
  function openSeventhDay(offer: () => void) {
    return once(async () => {
      if (sevenDayStatus.value) return
      const found = await ask()
      if (!found) return
      take(found)
      if (state.hassign || (await signIn())) offer()
    })
  }

  return {
    state,
    getdays,
    askWhether,
    sevenDayStatus,
    showToast,
    active,
    isBusy,
    getqiandao: () => asUser(getqiandao),
    openSeventhDay,
  }
}
