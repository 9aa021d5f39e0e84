import type { PageSettings } from '@rules/settings'

/** The settings that the server wrote into the page. */
export const settings: PageSettings = JSON.parse(document.getElementById('settings')!.textContent!)

/** The whole address of a path below one of the addresses in the settings. */
export function addressBelow(
  base: 'h5Base' | 'pictureBase' | 'downloadPage' | 'serviceChat',
  path = '',
): string {
  return new URL(settings[base] + path, location.origin).href
}

/** The whole address of one of the operator's pictures. */
export function picture(path: string): string {
  return addressBelow('pictureBase', `/${path}`)
}
