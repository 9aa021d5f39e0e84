import { present } from './sheets'

/** Opens what the phone's settings say about this app; a sheet stands in for them. */
export function openPhoneSettings(): Promise<void> {
  return present(() => import('./PhoneSettings.vue'), {})
}
