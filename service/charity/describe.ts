import { dayText, timeText } from '../../rules/dates'
import type { Call } from '../core/endpoint'
import { pageOf } from '../core/paging'
import { countedFrom } from '../core/sampleTime'
import type { User } from '../ledger/users'
import { personOf } from '../ledger/users'
import { type Cause, reports } from './causes'
import { type Gift, giftsOf, raisedFor, sumOf } from './gifts'

/** What a page about a cause shows of its user; a guest has nothing. */
export function ownFigures({ store }: Call, cause: Cause, user?: User) {
  const given = user
    ? sumOf(giftsOf(store, (one) => one.cause === cause.key && one.username === user.username))
    : 0
  return { hearts: user?.heart ?? 0, coins: user?.credit ?? 0, given }
}

/** Gifts in the names that the family of the cause has for their parts. */
export function writeGifts(
  { store }: Call,
  found: Gift[],
  write: (gift: Gift & { passport: string; avatar: string; time: string }) => object,
) {
  return found.map((gift) =>
    write({ ...gift, ...personOf(store, gift.username), time: timeText(gift.at).slice(0, 16) }),
  )
}

/** The same for the page that is asked for. */
export function listGifts(call: Call, found: Gift[], write: Parameters<typeof writeGifts>[2]) {
  const size = Number(call.text('pageSize')) || 20
  return writeGifts(call, pageOf(found, call, size), write)
}

export function progressOf(call: Call, cause: Cause) {
  const raised = raisedFor(call, cause)
  const donors = new Set(
    giftsOf(call.store, ({ cause: key }) => key === cause.key).map((one) => one.username),
  )
  return {
    raised,
    missing: Math.max(0, cause.target - raised),
    percentage: cause.target
      ? Math.min(100, Math.floor((raised * 10_000) / cause.target) / 100)
      : 100,
    joined: cause.joined + donors.size,
  }
}

/** How a cause went on, as the app's timeline takes it. */
export function reportsOf(call: Call, cause: Cause) {
  const { key } = cause
  return (reports[key] ?? []).map(([days, content, pictures], place) => ({
    time: dayText(new Date(countedFrom(call, cause) - days * 86_400_000)),
    content,
    thumb: Array.from(
      { length: pictures },
      (_, index) => `${call.settings.pictureBase}/charity/report-${key}-${place}-${index}.png`,
    ),
  }))
}

export const pictureOf = (cause: Cause, { settings }: Call) =>
  `${settings.pictureBase}/charity/${cause.key}.png`

/** The same without words, for a small frame. */
export const tileOf = (cause: Cause, { settings }: Call) =>
  `${settings.pictureBase}/charity/${cause.key}-tile.png`
