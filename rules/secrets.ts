import type { PageSettings } from './settings'

/** The signing secret that belongs to a request's application key. */
export function secretOf(appKey: unknown, settings: PageSettings): string {
  if (appKey === settings.secondKey) return settings.secondSecret
  if (appKey === settings.thirdKey) return settings.thirdSecret
  if (appKey === settings.applianceKey) return settings.applianceSecret
  return settings.appSecret
}
