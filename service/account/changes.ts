/*
 * Changes the number, the password and the energy setting of a user who is logged in. A new number
 * or password takes two calls: 'bindmobile/verify_code' stores a proof of a number, and
 * 'user/edituserinfo' uses it up.
 */
import { describe } from './login'
import { type Call, type Endpoints, forAnyone, Refusal } from '../core/endpoint'
import { pick } from '../core/store'
import { needMobile, proveNumber, useProof } from './smsCodes'
import { type Order, orders } from '../ledger/orders'
import { hashPassword, needUser, refuseTaken, type User } from '../ledger/users'

/**
 * The app shows these limits and changePassword applies them; the text repeats both numbers and
 * has to change with them.
 */
const passwordRule = { minpassword: 6, maxpassword: 16, passwordrule: '请输入6-16位新密码' }

/** What a user changes about the account. */
export const accountChanges: Endpoints = {
  'bindmobile/verify_code'(call) {
    proveNumber(call, needUser(call))
    return { message: '验证成功' }
  },

  'user/passwordrule': forAnyone(() => ({ data: passwordRule })),

  /** A new number or password; all other phones have to log in again then. */
  'user/edituserinfo'(call) {
    const user = needUser(call)
    // A password in the call goes first; a number sent along with it is not changed.
    const message = call.text('password') ? changePassword(call, user) : changeMobile(call, user)
    const { token } = call
    // Comes after the change, since a refusal throws before this line and leaves the other logins
    // as they are.
    user.tokens = [token]
    return { message, data: describe(user, { zivud_auth: token }) }
  },

  /** Pickups that aren't paid out yet lose their energy too. */
  'user/cancel_app_energy_status'(call) {
    const user = needUser(call)
    user.energy = false
    const isOpen = (order: Order) => order.username === user.username && !order.earned
    for (const order of pick(orders(call.store), isOpen)) order.hasEnergy = false
    return { message: '已关闭蚂蚁森林能量' }
  },
}

function changePassword(call: Call, user: User): string {
  const password = call.text('password')
  const { minpassword, maxpassword, passwordrule } = passwordRule
  if (password.length < minpassword || password.length > maxpassword) {
    throw new Refusal(passwordrule)
  }
  // Comes after the check of the length, because it deletes the proof: a password of 5 characters
  // is refused without costing it.
  useProof(call, user, user.mobile)
  user.password = hashPassword(password, call.store.chance)
  return '密码修改成功'
}

function changeMobile(call: Call, user: User): string {
  const mobile = needMobile(call.text('mobile'))
  // The proof has to be for the new number, not for the one that the account has now.
  useProof(call, user, mobile)
  refuseTaken(call, user, mobile)
  const message = user.mobile ? '手机号更换成功' : '手机号绑定成功'
  user.mobile = mobile
  return message
}
