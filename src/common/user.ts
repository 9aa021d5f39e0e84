import { computed, watch } from 'vue'
import type { LoginAnswer } from '@rules/account'
import { proveWith } from '@/platform/request'
import { getStorage, removeStorage, setStorage, storedText } from '@/platform/storage'

/** The logged-in user, as stored on the phone. */
interface UserRecord {
  /** the nickname */
  truename: string
  username: string
  /** the login token, sent as `auth` */
  token: string
  /** the coin balance at the moment of login */
  heroncoin: number
  mobile: string
  groupid: string
  alipayid: string
  wxopenid: string
  memberid: string
}

const key = 'key'
const text = computed(() => storedText(key))

/** The logged-in user, or none. It follows every login and logout. */
export const user = computed(() => {
  void text.value
  const record = getStorage<UserRecord>(key)
  return record?.username ? record : undefined
})
proveWith(() => user.value?.token)

/** Stores the user of a login, or of an answer that renews the record; false when there is no room. */
export function saveUser(answer: LoginAnswer): boolean {
  return setStorage(key, {
    truename: answer.passport,
    username: answer.username,
    token: answer.token ?? answer.zivud_auth,
    heroncoin: answer.credit,
    mobile: answer.mobile,
    groupid: answer.groupid,
    alipayid: answer.alipayid,
    wxopenid: answer.wxopenid,
    memberid: answer.memberid,
  })
}

/** Changes single fields of the stored user. */
export function changeUser(fields: Partial<UserRecord>): void {
  if (user.value) setStorage(key, { ...user.value, ...fields })
}

/** Forgets a user whose account has gone; a logout clears more. */
export function dropUser(): void {
  removeStorage(key)
}

/** Removes a record that names no user, as a broken login may leave it. */
export function dropEmptyUser(): void {
  if (getStorage(key) && !user.value) dropUser()
}

/** Empties what a page holds of an account when the user changes: `nothing` gives the empty values. */
export function forgetWithUser<State extends object>(
  state: State,
  nothing: () => Partial<State>,
): void {
  watch(
    () => user.value?.username,
    () => Object.assign(state, nothing()),
  )
}

/**
 * Runs as soon as somebody has gone, be it for another user or for none: what was answered to them is
 * nobody else's. What a guest was shown may stay until the new user's comes.
 */
export function onOtherUser(run: () => void): void {
  watch(
    () => user.value?.username,
    (_, before) => before && run(),
    { flush: 'sync' },
  )
}
