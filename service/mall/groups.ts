import { groupBuyNotOpen, groupIsOver } from '../../rules/answers'
import { type Call, Refusal } from '../core/endpoint'
import { people } from '../core/people'
import { content, look, pickOne, type Store } from '../core/store'
import { activities } from './activities'

/** People who buy together. */
export interface Group {
  id: string
  activity: string
  /** user names; the first one has started it */
  members: string[]
  /** in milliseconds since 1970; the group of the samples has no end of its own, and begins anew */
  startedAt?: number
  endsAt?: number
  /** how many sample people have joined a user's group */
  joined?: number
  isPaidBack?: true
}

const hour = 3_600_000

/** The groups with a user of the app. */
const kept = content<Group[]>('groups', () => [
  {
    id: '50162',
    activity: '318',
    members: ['luniao', 'xiaoman', 'laozhou', 'yiyi', 'chenchen'],
  },
])

export const sizeOf = ({ activity }: Group) => activities[activity].size
export const isFull = (group: Group) => group.members.length >= sizeOf(group)
export const endOf = ({ endsAt }: Group, now: number) => endsAt ?? endOfRound(26.5, now)

/** When the running round of so many hours ends, and the next one begins. */
export function endOfRound(hours: number, now: number): number {
  const length = hours * hour
  return (Math.floor(now / length) + 1) * length
}

/** A group by its number: one with a user of the app, or one of the sample people's. */
export function findGroup({ store, now }: Call, id: string): Group | undefined {
  return look(kept(store)).find((group) => group.id === id) ?? sampleGroup(id, now)
}

/** The groups of an activity that still take people; the fullest come first. */
export function openGroups(call: Call, activity: string): Group[] {
  const known = look(kept(call.store)).filter((group) => group.activity === activity)
  const samples = Array.from({ length: activity === '318' ? 12 : 3 }, (_, index) =>
    sampleGroup(`${activity}${index + 10}`, call.now),
  )
  return [...known, ...samples.filter((one) => !known.some(({ id }) => id === one?.id))]
    .filter((group) => group !== undefined)
    .filter((group) => !isFull(group) && endOf(group, call.now) > call.now)
}

/** Sample people wait in these for others: the last two digits tell one from another. */
function sampleGroup(id: string, now: number): Group | undefined {
  const activity = id.slice(0, -2)
  const index = Number(id.slice(-2)) - 10
  if (!Object.hasOwn(activities, activity) || !(index >= 0)) return undefined
  const { size } = activities[activity]
  const count = Math.max(1, size - 1 - (index % size))
  const members = Array.from(
    { length: count },
    (_, place) => people[(Number(activity) + index * 5 + place) % people.length],
  )
  return { id, activity, members, endsAt: endOfRound(index + 0.6, now) }
}

/** Whoever has paid comes into the group, or starts one; gives it as it stands then. */
export function enterGroup(call: Call, username: string, activity: string, id: string): Group {
  const { store, now } = call
  const steps = activities[activity].steps
  const lasts = steps ? steps * stepOf(call) : 24 * hour
  const group: Group =
    pickOne(kept(store), (one) => one.id === id) ??
    keep(store, {
      ...(sampleGroup(id, now) ?? {
        id: String(store.chance.between(600_000, 999_999)),
        activity,
        members: [],
        endsAt: now + lasts,
      }),
      startedAt: now,
    })
  group.members.push(username)
  return group
}

function keep(store: Store, group: Group): Group {
  kept(store).push(group)
  return kept(store).at(-1)!
}

/** Refuses whom a group doesn't take any more. */
export function checkGroup(call: Call, username: string, activity: string, id: string): void {
  if (!Object.hasOwn(activities, activity)) throw new Refusal(groupBuyNotOpen)
  if (!id) return
  const group = findGroup(call, id)
  if (!group || group.activity !== activity) throw new Refusal(groupIsOver)
  if (group.members.includes(username)) throw new Refusal('您已经在这个团里了，邀请好友一起拼吧')
  if (isFull(group) || endOf(group, call.now) <= call.now) throw new Refusal(groupIsOver)
}

const stepOf = ({ settings }: Call) => Number(settings.orderStepSeconds) * 1000

/**
 * Sample people join a user's group, one a step. Gives the groups that are full since then, or whose
 * time is over: each of them once.
 */
export function ripeGroups(call: Call): Group[] {
  const { store, now } = call
  const isWaiting = (group: Group) => group.startedAt && !isFull(group) && !group.isPaidBack
  const isDue = (group: Group) =>
    Boolean(isWaiting(group) && (newcomers(group, call) || group.endsAt! <= now))
  const places = look(kept(store)).flatMap((group, place) => (isDue(group) ? [place] : []))
  return places.flatMap((place) => {
    const group = kept(store)[place]
    const names = people.filter((name) => !group.members.includes(name))
    const coming = names.slice(0, newcomers(group, call))
    group.members.push(...coming)
    group.joined = (group.joined ?? 0) + coming.length
    if (!isFull(group) && group.endsAt! > now) return []
    if (!isFull(group)) group.isPaidBack = true
    return group
  })
}

/** How many sample people should come now. */
function newcomers(group: Group, call: Call): number {
  const until = Math.min(call.now, group.endsAt!)
  const steps = Math.floor((until - group.startedAt!) / stepOf(call))
  return Math.max(0, Math.min(sizeOf(group) - group.members.length, steps - (group.joined ?? 0)))
}
