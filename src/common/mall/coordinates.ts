import gcoord from 'gcoord'
import type { Position } from '@rules/town'
import { getPosition } from '@/platform/position'

/** Where the phone is on a map of China, which shifts all places; it fails when that is unknown. */
export async function findPhone(): Promise<Position> {
  const { latitude, longitude } = await getPosition()
  return toPosition(gcoord.transform([longitude, latitude], gcoord.WGS84, gcoord.GCJ02))
}

/** A place that is stored as Baidu's maps show it. */
export function fromBaidu(longitude: string | number, latitude: string | number): Position {
  const place: [number, number] = [Number(longitude), Number(latitude)]
  return toPosition(gcoord.transform(place, gcoord.BD09, gcoord.GCJ02))
}

const toPosition = ([longitude, latitude]: number[]): Position => ({ longitude, latitude })
