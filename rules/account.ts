/** The user fields of a login answer, as the service names them. */
export interface LoginAnswer {
  /** the nickname */
  passport: string
  username: string
  /** the login token after a login by SMS code, password or the phone's own number … */
  token?: string
  /** … and after every other way to get a user record */
  zivud_auth?: string
  /** the coin balance */
  credit: number
  mobile: string
  groupid: string
  alipayid: string
  wxopenid: string
  memberid: string
  is_new: number
  invite_code_status: number
}

/** A nickname holds Chinese characters, letters and digits, so that none looks like another's. */
export const isNickname = (text: string) => /^[\u4E00-\u9FA5A-Za-z0-9]+$/.test(text)
