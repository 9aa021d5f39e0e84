/*
 * Fetches the reward settings with a signed request and merges them into `globalState`, then tells
 * listeners by `giftSetting`. A lost or refused answer stops before the merge, so the current
 * settings stay.
 */
import { signRequest } from '@rules/signature'
import { readReply } from '@/common/askService'
import { address } from '@/common/request'
import { globalState } from '@/common/state'
import { emit } from '@/platform/events'
import { sendOwn } from './sendOwn'

declare module '@/platform/events' {
  interface AppEvents {
    /** the reward settings have come */
    giftSetting: Pick<typeof globalState, 'integral' | 'Bubble' | 'filterflag' | 'weight_setting'>
  }
}

interface SentSettings extends Partial<typeof globalState.integral> {
  weight_setting?: typeof globalState.weight_setting
  renew_setting?: unknown
}

export async function loadRewardSettings(): Promise<void> {
  const { appkey, secret } = globalState
  // The query below repeats these values by hand; both must change together, or the signature no
  // longer covers what is sent.
  const sign = signRequest({ action: 'setting', appkey, version: 3 }, secret)
  const query = `action=setting&appkey=${appkey}&version=3&sign=${sign}`
  const answer = await sendOwn<SentSettings>(address('credit') + query)
  if (answer?.data && readReply(answer).ok) applyRewardSettings(answer.data, new Date())
}

/** What the service leaves out, or sends as null, keeps its value. */
export function applyRewardSettings(sent: SentSettings, now: Date): void {
  // Nulls go first, because a spread would copy them over the current values and the defaults
  // below replace only `undefined`.
  const filled = Object.entries(sent).filter(([, value]) => value !== null)
  const integral = { ...globalState.integral, ...(Object.fromEntries(filled) as SentSettings) }
  // Months count from 0, so 10 is November, and both bounds are exclusive: noon on the 11th
  // doubles 10 to 20, midnight at the start of the 12th doesn't.
  const Bubble = now > new Date(2021, 10, 10) && now < new Date(2021, 10, 12)
  if (Bubble) {
    integral.clothes_base_credit *= 2
    integral.books_base_credit *= 2
  }
  const { gray: filterflag, weight_setting = globalState.weight_setting } = integral
  const { renew_setting: decData = globalState.decData } = integral
  const news = { integral, Bubble, filterflag, weight_setting }
  // Stored before the event, so a listener that reads `globalState` finds the new values.
  Object.assign(globalState, { ...news, decData })
  emit('giftSetting', news)
}
