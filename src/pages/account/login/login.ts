/*
 * Logs a user in by SMS code, password, WeChat, Alipay or the carrier's one-click proof. The ways
 * differ in what they ask and check first, but all hand their answer to one last step, which saves
 * the user, announces the login and leaves the page. That step also sets the flag that the
 * one-click screen reads. On iPhones the page first asks the service which apps to offer, and only
 * then tries the screen.
 */
import { reactive, toRefs } from 'vue'
import type { LoginAnswer } from '@rules/account'
import { isCode } from '@rules/codes'
import { askService } from '@/common/askService'
import { askLogin, loginByAlipay, loginByWeixin, noteNewUser } from '@/common/account/loginWays'
import { post } from '@/common/request'
import { redirect, urlclick } from '@/common/routes'
import { globalState } from '@/common/state'
import { useBusy } from '@/common/useBusy'
import { saveUser } from '@/common/user'
import { useSmsCode } from '@/common/account/useSmsCode'
import { showToast, tell } from '@/platform/dialogs'
import { emit } from '@/platform/events'
import type { CarrierProof } from '@/platform/oneClick'
import { usePage } from '@/platform/page'
import { back } from '@/platform/pages'
import { addressBelow } from '@/platform/settings'
import { useOneClick } from './oneClick'

declare module '@/platform/events' {
  interface AppEvents {
    /** a login has finished … */
    logs: { msg: boolean }
    /** … that the booking page's first-order offer had opened */
    priceTip: 1
  }
}

export function useLogin() {
  const { query, isShown } = usePage()

  const isIos = globalState.osName === 'ios'
  const state = reactive({
    /** 0: by SMS code, 1: by password */
    tab: 0,
    username: '',
    password: '',
    /** whether the agreements are accepted */
    xy: false,
    /** whether WeChat and Alipay are offered */
    getuser: !isIos,
    loginStatus: false,
  })
  const { isBusy, once } = useBusy()
  const { mobile, code, digits, buttonText, sendCode } = useSmsCode()
  // The bare mobilelogin is kept out of the rest, since the page gets it wrapped, with its answer
  // going through storage.
  const { mobilelogin, ...screen } = useOneClick(() => state.loginStatus)

  if (isIos) void tgg().then(screen.one)
  else void screen.one()

  /** On iPhones the operator decides whether WeChat and Alipay are offered. */
  async function tgg(): Promise<void> {
    const notice = await askService('gonggao/', { code: globalState.code }, { refusal: false })
    // Anything but 1, a failed request included, leaves both hidden.
    state.getuser = isCode((notice as { iosentryswitch?: unknown }).iosentryswitch, 1)
  }

  /** Sends the code for a login by SMS. */
  function card(): void {
    if (digits.value) void sendCode()
    else void tell('请输入手机号码！')
  }

  async function cardlogin(): Promise<void> {
    // Digits is the number without its blanks: " 139 0000 0002 " is sent as 13900000002.
    if (!digits.value || !code.value) return tell('请输入手机号码和验证码！')
    if (!(await hasAgreed())) return
    const typed = { mobile: digits.value, mobilecode: code.value }
    const who = { channel: 'self', device: globalState.osName, invite_code: '' }
    enter(await askLogin('brand/register_login', { ...typed, ...who }))
  }

  async function passlogin(): Promise<void> {
    if (!(await hasAgreed())) return
    const { username, password } = state
    const request = { username, password, app: globalState.app }
    enter(await askLogin('member/login', request, { send: post, refusal: { cancel: '取消' } }))
  }

  // Without an answer nothing is noted, and storage turns it away.
  function enter(answer?: LoginAnswer): void {
    if (answer) noteNewUser(answer, 'typed')
    storage(answer)
  }

  async function loginByApp(ask: typeof loginByWeixin): Promise<void> {
    if (!(await hasAgreed())) return
    const answer = await ask()
    // A newcomer without a number goes on to bind one; is_new 1 with a number leads back like a
    // known user. The toast appears only if the user could be stored.
    if (storage(answer, isCode(answer?.is_new, 1) && !answer?.mobile)) showToast('登录成功!')
  }

  /**
   * Every login ends here: the user is stored and announced, and the page gives way. It tells
   * whether that was so.
   */
  function storage(answer?: LoginAnswer, needsMobile = false): boolean {
    if (!answer) return false
    // Saved before anything is announced, so listeners find the user in place; if that fails, no
    // event goes out and the page stays.
    if (!saveUser(answer)) {
      void tell('手机存储空间不足，无法保存登录，请清理后重试。')
      return false
    }
    state.loginStatus = true
    emit('logs', { msg: true })
    emit('freshen', { mes: true })
    if (query.type === 'price') emit('priceTip', 1)
    // Looked up only now: a login that ends after the user has left is still stored and announced,
    // but moves nobody.
    if (isShown.value) void (needsMobile ? redirect('/pages/bindMobile/bindMobile') : back())
    return true
  }

  async function hasAgreed(): Promise<boolean> {
    if (!state.xy) await tell('请先阅读并同意《青鹭鸟用户服务协议》和《青鹭鸟隐私政策》！')
    // Read after the message has closed, so a refusal ends the tap and the user has to accept and
    // tap again.
    return state.xy
  }

  return {
    ...toRefs(state),
    ...screen,
    isBusy,
    mobile,
    code,
    buttonText,
    card,
    login: once(() => (state.tab ? passlogin() : cardlogin())),
    wxlogin: once(() => loginByApp(loginByWeixin)),
    alilogin: once(() => loginByApp(loginByAlipay)),
    mobilelogin: once(async (proof: CarrierProof) => storage(await mobilelogin(proof))),
    changexy: () => (state.xy = !state.xy),
    readService: () => urlclick(addressBelow('h5Base', '/about/fuwu.html')),
    readPrivacy: () => urlclick(addressBelow('h5Base', '/about/copyright.html')),
  }
}
