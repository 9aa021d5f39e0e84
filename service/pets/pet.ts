import { dayText, timeText } from '../../rules/dates'
import { type Call, Refusal } from '../core/endpoint'
import { content } from '../core/store'
import { give } from '../ledger/entries'
import type { User } from '../ledger/users'
import { findGoods } from '../mall/goods'
import { giveBenefit } from '../rewards/benefits'

/** 1 feeding, 2 watering, 3 cleaning. */
export type Care = '1' | '2' | '3'

export interface Pet {
  /** 1 a cat, 2 a dog */
  type: '1' | '2'
  name: string
  intimacy: number
  /** grams */
  food: number
  /** when it was last cared for, by the kind of care, in milliseconds since 1970; none: it is due */
  last: Partial<Record<Care, number>>
  /** when there is something to clean, until that is done */
  dirtyAt?: number
  /** the kinds of care that it got on the day named */
  today: { day: string; done: Care[] }
  /** how many days it got all of them */
  days: number
}

interface PetNote {
  itemid: string
  /** in milliseconds since 1970 */
  at: number
  note: string
  weight?: number
  charm?: number
}

const hour = 3_600_000

export const pets = content<Record<string, Pet>>('pets', () => ({
  luniao: {
    type: '1',
    name: '年糕',
    intimacy: 280,
    food: 90,
    last: {},
    dirtyAt: 0,
    today: { day: '', done: [] },
    days: 19,
  },
}))

export const notes = content<Record<string, PetNote[]>>('petNotes', (now) => ({
  luniao: [
    { itemid: '5', at: now - 20 * hour, note: '清理了猫砂', charm: 5 },
    { itemid: '4', at: now - 22 * hour, note: '喂了一顿饭', weight: 30, charm: 10 },
    { itemid: '3', at: now - 23 * hour, note: '完成一次旧衣回收', weight: 120 },
    { itemid: '2', at: now - 24 * hour, note: '换了一碗干净的水', charm: 5 },
    { itemid: '1', at: now - 19 * 24 * hour, note: '年糕来到爱宠小窝' },
  ],
}))

export function noteDown(
  { store, now }: Call,
  { username }: User,
  note: Omit<PetNote, 'itemid' | 'at'>,
) {
  const list = (notes(store)[username] ??= [])
  list.unshift({ itemid: String(list.length + 1), at: now, ...note })
}

/** One feeding, in grams. */
export const meal = 30
const charms: Record<Care, number> = { '1': 10, '2': 5, '3': 5 }
/** How many steps of an order pass until it is due again; cleaning, until a meal makes it due. */
const waits: Record<Care, number> = { '1': 6, '2': 4, '3': 2 }
const notices: Record<Care, string> = {
  '1': '喂了一顿饭',
  '2': '换了一碗干净的水',
  '3': '清理了便便',
}
const levelSize = 100
const dailyCoins = 6

/** What the pet gets in turn, one with each level. */
const levelGifts = ([7401, 7402, 7403] as const).map(findGoods)

export const levelOf = ({ intimacy }: Pick<Pet, 'intimacy'>) => 1 + Math.floor(intimacy / levelSize)
export const progressOf = ({ intimacy }: Pet) => intimacy % levelSize

type Moment = Pick<Call, 'settings' | 'now'>

const stepTime = ({ settings }: Moment) => Number(settings.orderStepSeconds) * 1000

/** When a kind of care is due; nothing once that has come. */
export function dueAt({ last, dirtyAt = 0 }: Pet, care: Care, call: Moment): number | undefined {
  const due = care === '3' ? dirtyAt : (last[care] ?? 0) + waits[care] * stepTime(call)
  return due > call.now ? due : undefined
}

export const isDue = (pet: Pet, care: Care, call: Moment): boolean =>
  !dueAt(pet, care, call) && (care !== '3' || pet.dirtyAt !== undefined)

export function dayOf(pet: Pet, now: number): Pet['today'] {
  const day = dayText(new Date(now))
  return pet.today.day === day ? pet.today : { day, done: [] }
}

const refusals: Record<Care, string> = {
  '1': '它现在不饿，晚点再来吧',
  '2': '水还是满的，晚点再来吧',
  '3': '现在没有要清理的',
}

/** Cares for a pet, where that is due; all three kinds together bring the day's coins. */
export function careFor(call: Call, user: User, pet: Pet, care: Care) {
  if (!isDue(pet, care, call)) throw new Refusal(refusals[care])
  if (care === '1' && pet.food < meal) throw new Refusal('食物不够了，去做任务领取吧')
  const before = levelOf(pet)
  if (care === '1') {
    pet.food -= meal
    pet.dirtyAt ??= call.now + waits['3'] * stepTime(call)
  }
  if (care === '3') delete pet.dirtyAt
  pet.last = { ...pet.last, [care]: call.now }
  pet.intimacy += charms[care]
  const weight = care === '1' ? { weight: meal } : {}
  noteDown(call, user, { note: notices[care], charm: charms[care], ...weight })

  const today = dayOf(pet, call.now)
  const done = [...new Set([...today.done, care])]
  const isComplete = done.length === 3 && today.done.length < 3
  pet.today = { day: today.day, done }
  if (isComplete) {
    pet.days++
    give(call, user, 'coins', dailyCoins, '爱宠小窝每日照顾')
  }
  const level = levelOf(pet)
  const gift = level > before ? levelGifts[(level - 1) % levelGifts.length] : undefined
  if (gift) giveBenefit(call, user, 'adopt_animal', gift)
  return { hasLevelUp: level > before, level, gift, coins: isComplete ? dailyCoins : 0 }
}

/** As the app reads a time, empty for none. It has whole seconds: by then, what is due has come. */
export const writeTime = (at?: number) => (at ? timeText(Math.ceil(at / 1000) * 1000) : '')
