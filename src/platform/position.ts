import type { Place, Position } from '@rules/town'
import { requestPermission } from './permissions'
import { settings } from './settings'
import { present } from './sheets'

/**
 * Where the phone is; it fails when its owner forbids that, to the app or to the browser. Many a
 * computer doesn't know, and then the settings do.
 */
export async function getPosition(): Promise<Position> {
  if (!(await requestPermission('location'))) throw kept()
  const found = await new Promise<GeolocationPosition | undefined>((resolve, reject) => {
    // where the address isn't a secure one, the browser refuses by itself
    const fail = ({ code, PERMISSION_DENIED }: GeolocationPositionError) =>
      code === PERMISSION_DENIED && isSecureContext ? reject(kept()) : resolve(undefined)
    navigator.geolocation.getCurrentPosition(resolve, fail, { timeout: 8000, maximumAge: 60_000 })
  })
  if (found) return { latitude: found.coords.latitude, longitude: found.coords.longitude }
  const [latitude, longitude] = settings.phonePosition.split(',').map(Number)
  if (!latitude || !longitude) throw new Error('the position is unknown')
  return { latitude, longitude }
}

const kept = () => new Error('the position is kept from the app')

/** Lets the user pick a place on a map; nothing comes back when they don't. */
export function chooseLocation(start: Position): Promise<Place | undefined> {
  return present(() => import('./PlacePicker.vue'), { start })
}
