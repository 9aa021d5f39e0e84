import { askService, type Options } from './askService'
import { globalState } from './state'
import { user } from './user'

/** The user's live profile; pages ask for it anew each time they need it. */
export interface UserInfo {
  username: string
  /** the nickname */
  passport: string
  /** coins now, ever earned and ever spent */
  credit: number
  credittop: number
  creditconsume: number
  /** registered when, in seconds since 1970 */
  regtime: number
  /** pickups so far, and the kilograms of them */
  counts: number
  userweight: number
  heart: number
  /** kilograms of CO2e avoided */
  all_co2e: number
  growths: number
  /** the member level from 1 to 6 */
  member_vip: number
  welfarecounts: number
  groupid: string
  mobile: string
  alipayid: string
  /** 1: pickups earn Ant Forest energy */
  app_energy_status: number
}

/** Asks for the logged-in user's profile; a refusal has been shown when none comes back. */
export async function askUserInfo(
  values: Record<string, string | number> = {},
  options?: Options,
): Promise<UserInfo | undefined> {
  if (!user.value) return undefined
  const { username, token: auth } = user.value
  const who = { username, auth, appkey: globalState.appkey }
  const request = { php: 'user', action: 'userinfo', ...who, ...values }
  const reply = await askService<UserInfo>(request, options)
  return reply.ok ? reply.data : undefined
}
