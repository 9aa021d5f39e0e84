import type { Permission } from './permissions'
import { present } from './sheets'

/** Opens the phone's settings for this app: all its permissions, or some. A sheet stands in for them. */
export function openPhoneSettings(...shown: Permission[]): Promise<void> {
  return present(() => import('./PhoneSettings.vue'), { shown })
}
