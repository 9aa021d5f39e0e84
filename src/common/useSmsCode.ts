import { computed, ref } from 'vue'
import { smsCodeProof } from '@rules/signature'
import { settings } from '@/platform/settings'
import { askService } from './askService'
import { useBusy } from './useBusy'
import { useCountdown } from './useCountdown'

/** The button that sends an SMS code: it waits a minute after each code. */
export function useSmsCode({ refusalTitle = '提示' } = {}) {
  const nextCodeAt = ref(0)
  const secondsLeft = useCountdown(nextCodeAt)
  const { once } = useBusy()

  const buttonText = computed(() =>
    secondsLeft.value ? `${secondsLeft.value}s后再次获取` : '获取验证码',
  )

  /** Sends a code to the number; `onSent` runs once the service has done so. */
  const sendCode = once(async (mobile: string, onSent?: () => void) => {
    if (secondsLeft.value) return
    const timestrap = Math.floor(Date.now() / 1000)
    const sign = smsCodeProof(mobile, settings.salt, timestrap)
    const reply = await askService(
      { php: 'brand', action: 'send_sms', version: 2, mobile, timestrap, sign },
      { refusal: { title: refusalTitle } },
    )
    if (!reply.ok) return
    nextCodeAt.value = Date.now() + 60_000
    onSent?.()
  })

  return { secondsLeft, buttonText, sendCode }
}
