import type { PageSettings } from '@rules/settings'

/** The settings that the server wrote into the page. */
export const settings: PageSettings = JSON.parse(document.getElementById('settings')!.textContent!)

/** The whole address of a path below one of the addresses in the settings. */
export function addressBelow(
  base: 'h5Base' | 'siteBase' | 'pictureBase' | 'downloadPage' | 'serviceChat',
  path = '',
): string {
  return new URL(settings[base] + path, location.origin).href
}

/** Whether an address lies on one of the app's own hosts: those of the service and of its web pages. */
export function isOwnHost(address: string): boolean {
  const hostOf = (text: string) => new URL(text, location.origin).host
  return (
    URL.canParse(address) &&
    [settings.apiBase, settings.h5Base].map(hostOf).includes(hostOf(address))
  )
}

/** The whole address of one of the operator's pictures. */
export function picture(path: string): string {
  return addressBelow('pictureBase', `/${path}`)
}
