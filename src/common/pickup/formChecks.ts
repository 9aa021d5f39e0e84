import type { Address } from '@rules/address'
import { canBeSent, isOver, type Pickup, type PickupMode } from '@rules/pickup'
import { forbiddenText, valle } from '@/common/converter'

/** What is filled in so far. */
interface Draft {
  /** the chosen weight band, counted from 1 */
  scaleflag: number
  address: Address | null | undefined
  pickup: Pickup | undefined
  mode: PickupMode
  note: string
  /** whether the agreement is ticked */
  xy: boolean
}

type Missing = string | undefined

/** Gives what is to be said when something is missing or wrong; false when it was said already. */
export type Check = (draft: Draft, now: Date) => Missing | Promise<Missing | false>

/** A check that needs to ask nobody. */
export const check =
  (isWrong: (draft: Draft, now: Date) => boolean, message: string) =>
  (draft: Draft, now: Date): Missing =>
    isWrong(draft, now) ? message : undefined

export const needsPlainNote = check(({ note }) => valle(note), forbiddenText)
export const needsShortNote = check(({ note }) => [...note].length > 10, '备注不能大于10个字！')
export const needsWeight = check(({ scaleflag }) => !scaleflag, '请选择重量')
export const needsDay = check(({ pickup }) => !pickup, '请选择日期')
export const needsAgreement = check(
  ({ xy }) => !xy,
  '预约前请先仔细阅读并同意《青鹭鸟用户回收协议》!',
)
/** Couriers who come in windows need one of theirs, and nobody comes at a time that is over. */
export const needsWindow = check(
  ({ pickup, mode }, now) =>
    !pickup || (mode === 'slots' ? !canBeSent(pickup, mode, now) : isOver(pickup, now)),
  '请选择上门时间段',
)

export function needsAddress(message: string): Check {
  return check(({ address }) => !address?.address, message)
}

/** What some forms ask for: a booking without an address goes out, and the service says what it misses. */
export const checksWithoutAddress: Check[] = [
  needsPlainNote,
  needsWeight,
  needsDay,
  needsAgreement,
  needsWindow,
  needsShortNote,
]

/** What most forms ask for, in this order. */
export const usualChecks: Check[] = checksWithoutAddress.toSpliced(2, 0, needsAddress('请填写地址'))
