import { computed, ref } from 'vue'
import { smsCodeProof } from '@rules/signature'
import { settings } from '@/platform/settings'
import { askService, type Options } from '../askService'
import { useBusy } from '../useBusy'
import { useCountdown } from '../useCountdown'

/** A mobile number and the SMS code that proves it; `<code-field>` shows the code's part. */
export function useSmsCode({
  refusal = {},
  waiting = 's后再次获取',
}: Pick<Options, 'refusal'> & { waiting?: string } = {}) {
  const mobile = ref('')
  /** the code as typed */
  const code = ref('')
  const nextCodeAt = ref(0)
  const secondsLeft = useCountdown(nextCodeAt)
  const { once } = useBusy()

  /** the number without the blanks that a pasted one may hold */
  const digits = computed(() => mobile.value.replace(/\s/g, ''))
  const buttonText = computed(() =>
    secondsLeft.value ? secondsLeft.value + waiting : '获取验证码',
  )

  /** Sends a code to the number, one a minute; `onSent` runs once the service has done so. */
  const sendCode = once(async (onSent?: () => void) => {
    if (secondsLeft.value) return
    const timestrap = Math.floor(Date.now() / 1000)
    const sign = smsCodeProof(digits.value, settings.salt, timestrap)
    const reply = await askService(
      'brand/send_sms',
      { version: 2, mobile: digits.value, timestrap, sign },
      { refusal },
    )
    if (!reply.ok) return
    nextCodeAt.value = Date.now() + 60_000
    onSent?.()
  })

  /** The number that the code proves, whatever is typed meanwhile; none after a refusal, which is shown. */
  async function verifyCode(): Promise<string | undefined> {
    const typed = { mobilecode: code.value, mobile: digits.value }
    const { ok } = await askService('bindmobile/verify_code', typed, {
      refusal: { cancel: '取消' },
    })
    return ok ? typed.mobile : undefined
  }

  return { mobile, code, digits, buttonText, sendCode, verifyCode }
}
