import { ref, watch } from 'vue'
import { askPart, type Options } from '../askService'
import { globalState } from '../state'
import { user } from '../user'
import { who } from '../who'

/**
 * The user's live profile; pages ask for it anew each time they need it. What follows from its
 * figures stands in `rules/userInfo`.
 */
export interface UserInfo {
  username: string
  /** the nickname */
  passport: string
  /** coins now, ever earned and ever spent */
  credit: number
  credittop: number
  creditconsume: number
  /** what the coins are worth, as text */
  credit_to_cash: string
  /** registered when, in seconds since 1970 */
  regtime: number
  /** pickups so far, and the kilograms of them */
  counts: number
  userweight: number
  heart: number
  /** kilograms of CO2e avoided, and how many of the three achievement trees are lit */
  all_co2e: number
  tree: number
  /** the growth value, and the member level from 1 to 6 that rests on it */
  growths: number
  member_vip: number
  vip_name: string
  /** a change of the member level that the user hasn't seen yet: "1" it rose, "2" it fell */
  vip_pop: string
  /** the day on which the member level lapses, or the empty text */
  vip_expire_tip: string
  /** prop cards, and benefits in the card pack */
  odds_card_num: number
  welfarecounts: number
  /** "1": a partner, whose state is "0" (active) or "1" (barred) */
  is_hhr: string
  hhr_status: string
  groupid: string
  mobile: string
  alipayid: string
  /** such as "1990-05-20" */
  birthday: string | null
  /** "1": the birthday gift can be claimed */
  is_birthday_interest: string
  /** 1: pickups earn Ant Forest energy */
  app_energy_status: number
  /** the user's own invitation code */
  muserid: string
  /** "0": a captain with environmental gold */
  new_lnz: string
  /** 1 each: the Alipay mini-program is a favourite, the personal page is complete */
  alifav: number
  homepagestatus: number
  alipay_desk_credit_status: number
  biz_card_no: string
}

/** Asks for the logged-in user's profile; a refusal has been shown when none comes back. */
export async function askUserInfo(
  values: Record<string, string | number> = {},
  options: Options = {},
): Promise<UserInfo | undefined> {
  if (!user.value) return undefined
  const request = { ...who('username', 'auth', 'appkey'), ...values }
  return askPart('user/userinfo', request, { refusal: {}, ...options })
}

/**
 * The user's own picture, once their home page has told it: the general address stays the same when
 * they upload another one, so that the browser goes on showing the one before.
 */
export const ownAvatar = ref('')
watch(
  () => user.value?.username,
  () => (ownAvatar.value = ''),
  { flush: 'sync' },
)

/** The address of a user's picture, which also comes in a size of its own, such as "large". */
export function avatar(username: string, size = ''): string {
  if (ownAvatar.value && username === user.value?.username) return ownAvatar.value
  const { config, app } = globalState
  const values = `username=${encodeURIComponent(username)}${size && `&size=${size}`}&app=${app}`
  return `${config}/api/avatar/show.php?${values}`
}
