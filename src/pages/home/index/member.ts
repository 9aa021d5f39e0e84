/*
 * Keeps what the home tab knows of its user: the profile, the level with its discount, and the
 * birthday gift. Two loaders fill one state independently, so the level may be there before the
 * profile or without it. `forgetWithUser` gets the same function that makes the starting values.
 */
import { computed, reactive, toRefs } from 'vue'
import { dayText } from '@rules/dates'
import { askPart } from '@/common/askService'
import { loadOnShow } from '@/common/loadOnShow'
import { forgetWithUser } from '@/common/user'
import { askUserInfo, type UserInfo } from '@/common/account/userInfo'
import { signed } from '@/common/who'
import { useBirthdayGift } from '@/common/membership/useBirthdayGift'

interface LevelAnswer {
  vip?: number
  /** by level */
  points_discount?: Record<number, { discount: string | number }>
}

/**
 * A function, because `reactive` writes through to the object it wraps: a shared constant would
 * take on the user's values and could not reset them.
 */
const nothing = () => ({
  member: undefined as UserInfo | undefined,
  /** the member level, and how many tenths of a price it pays */
  userVipL: 1,
  discount: '' as string | number,
})

/** What the page knows of its user. */
export function useMember() {
  const state = reactive(nothing())
  forgetWithUser(state, nothing)

  const memberInfo = loadOnShow(
    () => askUserInfo({ merchant_id: 1 }, { refusal: { cancel: '取消', confirm: '我知道了' } }),
    (member) => (state.member = member),
  )
  loadOnShow(
    () => {
      const request = { ...signed('username'), merchant_id: 1 }
      return askPart<LevelAnswer>('membervip/vipinterest_new', request)
    },
    ({ vip, points_discount }) => {
      // The level is set first, as the next line reads it. The discounts are looked up one below
      // the level: `vip` 3 reads `points_discount[2]`. Without a match the former discount stays.
      state.userVipL = vip ?? 1
      state.discount = points_discount?.[state.userVipL - 1]?.discount ?? state.discount
    },
  )

  /** whether it is the user's birthday */
  const birthday = computed(() => state.member?.birthday?.slice(5) === dayText(new Date()).slice(5))
  // The level is passed as a getter because the profile is not loaded yet; until then it yields
  // NaN.
  const gift = useBirthdayGift(() => Number(state.member?.member_vip), memberInfo)

  return { ...toRefs(state), birthday, ...gift }
}
