import { type Code, isCode } from '@rules/codes'

/** The states of a red packet; any other number counts as claimed. */
const packetStates = { unreached: 1, passed: 2, claimable: 3, claimed: 4 } as const

const labels: Record<number, string> = { 1: '未达标', 2: '已爆涨', 3: '立即领取' }
export const stateLabel = (state: Code) => labels[Number(state)] ?? '已领取'

export const isClaimable = (state: Code) => isCode(state, packetStates.claimable)

export const isClaimed = (state: Code) => isCode(state, packetStates.claimed)

/** What a tap on a red packet opens, or says. */
type TapResult = { dialog: 'invite' | 'wait' | 'channel' } | { toast: string }

/** The last red packet can grow no more; with the others one may wait for the next. */
const last = 2

export function tapPacket(all: Code[], place: number, isOver: boolean): TapResult | undefined {
  const states = all.map(Number)
  const onlyOne = { toast: '每人只能领取一次红包哦~' }
  if (states[place] === packetStates.claimable) {
    return { dialog: place === last ? 'channel' : 'wait' }
  }
  if (states[place] !== packetStates.unreached) {
    return states.includes(packetStates.claimable) ? undefined : onlyOne
  }
  if (states.includes(packetStates.claimed)) return onlyOne
  return isOver ? { toast: '很遗憾，活动时间结束' } : { dialog: 'invite' }
}

/** The figures of a countdown with their units: what has run out is a single 0, seconds aside. */
export function timeLeft(seconds: number): [figure: string, unit: string][] {
  const twoDigits = (value: number) => String(value).padStart(2, '0')
  const hours = Math.floor(seconds / 3600)
  const minutes = Math.floor(seconds / 60) % 60
  return [
    [String(Math.floor(hours / 24)), '天'],
    [hours ? twoDigits(hours % 24) : '0', '时'],
    [minutes ? twoDigits(minutes) : '0', '分'],
    [twoDigits(seconds % 60), '秒'],
  ]
}
