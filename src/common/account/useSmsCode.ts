import { computed, ref } from 'vue'
import { smsCodeProof } from '@rules/signature'
import { settings } from '@/platform/settings'
import { askService, type Options, type Reply } from '../askService'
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
  /** the code and number that were proved for a change whose answer got lost */
  let proved = ''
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
      { refusal, loading: '加载中' },
    )
    if (!reply.ok) return
    nextCodeAt.value = Date.now() + 60_000
    proved = ''
    onSent?.()
  })

  /**
   * Proves the number by its code, and changes what rests on that; nothing comes back when the code
   * was refused, which is shown. A code proves only once, so one that has isn't checked again.
   */
  async function changeProved<Data>(
    change: (mobile: string) => Promise<Reply<Data>>,
  ): Promise<Reply<Data> | undefined> {
    const typed = { mobilecode: code.value, mobile: digits.value }
    const proof = Object.values(typed).join()
    if (proof !== proved) {
      const options = { refusal: { cancel: '取消' } }
      const { ok } = await askService('bindmobile/verify_code', typed, options)
      if (!ok) return undefined
    }
    const reply = await change(typed.mobile)
    proved = reply.isLost ? proof : ''
    return reply
  }

  return { mobile, code, digits, buttonText, sendCode, changeProved }
}
