/** A point on the earth, in degrees. */
export interface Position {
  latitude: number
  longitude: number
}

export interface Place extends Position {
  name: string
}

/** The map is a square in which the world lies; a block is one of 2^16 by 2^16 parts of it. */
export const blockZoom = 16
const across = 2 ** blockZoom

/** Where a position lies, counted in blocks from the map's upper left corner. */
export function toBlocks({ latitude, longitude }: Position): { x: number; y: number } {
  const angle = (latitude * Math.PI) / 180
  const height = Math.log(Math.tan(angle) + 1 / Math.cos(angle)) / Math.PI
  return { x: ((longitude + 180) / 360) * across, y: ((1 - height) / 2) * across }
}

function fromBlocks(x: number, y: number): Position {
  const latitude = (Math.atan(Math.sinh(Math.PI * (1 - (2 * y) / across))) * 180) / Math.PI
  return { latitude, longitude: (x / across) * 360 - 180 }
}

const names = '梧桐 青年 春晖 临江 翠湖 和平 文昌 锦绣 东风 星河 百草 云杉 书香 前进'.split(' ')
const kinds = [
  { kind: '小区', colour: '#f1ece4' },
  { kind: '花园', colour: '#f1ece4' },
  { kind: '公寓', colour: '#f1ece4' },
  { kind: '公园', colour: '#cfe8c6' },
  { kind: '小学', colour: '#f6e3c8' },
  { kind: '广场', colour: '#f5dede' },
  { kind: '写字楼', colour: '#e3e6f1' },
  { kind: '图书馆', colour: '#f6e3c8' },
]

/** What stands on a block: the same in each call, and another on the next block. */
export function blockAt(x: number, y: number): { name: string; colour: string } {
  const mixed = Math.imul(x * 73_856_093 + y * 19_349_663, 2_654_435_761) >>> 8
  const { kind, colour } = kinds[mixed % kinds.length]
  return { name: names[(mixed >> 4) % names.length] + kind, colour }
}

/** The places around a position, the nearest first. */
export function placesNear(position: Position): Place[] {
  const { x, y } = toBlocks(position)
  const steps = [-1, 0, 1]
  return steps
    .flatMap((down) => steps.map((right) => [Math.floor(x) + right, Math.floor(y) + down]))
    .map(([column, row]) => ({
      distance: Math.hypot(column + 0.5 - x, row + 0.5 - y),
      place: { name: blockAt(column, row).name, ...fromBlocks(column + 0.5, row + 0.5) },
    }))
    .toSorted((one, other) => one.distance - other.distance)
    .map(({ place }) => place)
}

/** Kilometres between two positions. */
export function distanceOf(one: Position, other: Position): number {
  const radians = (degrees: number) => (degrees * Math.PI) / 180
  const height = radians(one.latitude - other.latitude)
  const width =
    radians(one.longitude - other.longitude) *
    Math.cos(radians((one.latitude + other.latitude) / 2))
  return 6371 * Math.hypot(height, width)
}
