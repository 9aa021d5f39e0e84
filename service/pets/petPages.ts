/*
 * Answers the app's requests about a user's pet: showing, unlocking, changing, renaming and caring
 * for it, the ranking, and the records. Handlers find the user, then the pet in the store under
 * the username, and change that stored object in place. The rules of care, levels and waiting
 * times are in pet.ts; here they are turned into the app's fields, with flags as 0 or 1 and times
 * as text. What isn't allowed is thrown as a Refusal.
 */
import { minuteText } from '../../rules/dates'
import { type Call, type Endpoints, forAnyone, Refusal } from '../core/endpoint'
import { pageOf } from '../core/paging'
import { people } from '../core/people'
import { take } from '../ledger/entries'
import { findNamed, findUser, needUser, personOf, type User } from '../ledger/users'
import { helpedProjects } from './stray'
import { adoptions } from './adoptions'
import {
  type Care,
  careFor,
  dueAt,
  isDue,
  levelOf,
  meal,
  noteDown,
  notes,
  type Pet,
  pets,
  progressOf,
  writeTime,
} from './pet'

/**
 * In hearts, taken once when a pet is unlocked.
 */
const price = 10

function needPet({ store }: Call, { username }: User): Pet {
  const pet = pets(store)[username]
  if (!pet) throw new Refusal('请先解锁宠物形象')
  return pet
}

/**
 * Whatever isn't '1' counts as a dog, a missing type too.
 */
const kindOf = ({ text }: Call): Pet['type'] => (text('type') === '1' ? '1' : '2')

/**
 * Start and end times are filled in only while a wait is running; once care is due, both are empty
 * and the status is 1. The wait for cleaning begins with the last meal, as the meal sets dirtyAt.
 * With steps of 60 seconds, a meal at 08:00 gives a cleaning time of 08:02 and a next meal at
 * 08:06. After cleaning, both times are empty but the status is 0.
 */
function describe(pet: Pet, call: Call) {
  const [nextMeal, nextWater, nextCleaning] = (['1', '2', '3'] as const).map((care) =>
    dueAt(pet, care, call),
  )
  return {
    exist_pet: 1,
    type: Number(pet.type),
    name: pet.name,
    level: levelOf(pet),
    schedule: progressOf(pet),
    food: pet.food,
    weight: meal,
    feed_status: Number(isDue(pet, '1', call)),
    drink_water_status: Number(isDue(pet, '2', call)),
    shovel_shit_status: Number(isDue(pet, '3', call)),
    last_feed: nextMeal ? writeTime(pet.last['1']) : '',
    next_feed: writeTime(nextMeal),
    last_drink_water: nextWater ? writeTime(pet.last['2']) : '',
    next_drink_water: writeTime(nextWater),
    begin_shovel_shit: nextCleaning ? writeTime(pet.last['1']) : '',
    end_shovel_shit: writeTime(nextCleaning),
  }
}

/** A pet that lives in the app and wants to be cared for. */
export const petPages: Endpoints = {
  'promotionanimal/adoptanimalshow': forAnyone((call) => {
    const user = findNamed(call)
    const pet = user && pets(call.store)[user.username]
    // The two 5s repeat the charms of watering and cleaning in pet.ts; they have to change
    // together.
    const rules = { rule_tc: 1, rate: 10, drink_charm: 5, shit_charm: 5 }
    const history_user = Number(user !== undefined && adoptions(call, user).length > 0)
    // Order matters: describe overwrites exist_pet with 1. For a guest or a user without a pet the
    // spread adds nothing and 0 remains.
    return { data: { exist_pet: 0, ...(pet && describe(pet, call)), ...rules, history_user } }
  }),

  'promotionanimal/adoptanimal'(call) {
    const user = needUser(call)
    // Checked before the hearts are taken, so asking twice doesn't cost twice.
    if (pets(call.store)[user.username]) throw new Refusal('您已经有一只爱宠了')
    take(call, user, 'hearts', price, '解锁爱宠')
    const type = kindOf(call)
    const name = type === '1' ? '小喵' : '小汪'
    // All three kinds of care are due at once: last is empty, and dirtyAt is 0, a time long past,
    // whereas leaving it out would mean nothing to clean. The food lasts for two meals.
    const start = { intimacy: 0, food: meal * 2, last: {}, dirtyAt: 0, days: 0 }
    pets(call.store)[user.username] = { type, name, ...start, today: { day: '', done: [] } }
    noteDown(call, user, { note: `${name}来到爱宠小窝`, weight: meal * 2 })
    return { message: '解锁成功' }
  },

  'promotionanimal/pet_change'(call) {
    const pet = needPet(call, needUser(call))
    // Level 2 begins at an intimacy of 100. Only the type changes; name, food and intimacy stay.
    if (levelOf(pet) < 2) throw new Refusal('2级以后才能更换哦')
    pet.type = kindOf(call)
    return { message: '更换成功' }
  },

  'promotionanimal/pet_rename'(call) {
    const pet = needPet(call, needUser(call))
    const name = call.need('name').trim()
    // Tested after trimming, so a name of spaces is refused. length counts UTF-16 units: most
    // emoji take two of the six.
    if (!name || name.length > 6) throw new Refusal('名字最多6个字哦')
    pet.name = name
    return { message: '改名成功' }
  },

  'promotionanimal/adoptinteract'(call) {
    const user = needUser(call)
    const care = call.need('type') as Care
    // The cast above checks nothing; this line makes it true before care is used as a key in
    // pet.ts.
    if (!['1', '2', '3'].includes(care)) throw new Refusal('没有这个动作')
    // careFor throws before it changes anything if care isn't due or food is short, so what
    // follows describes care that was given.
    const { hasLevelUp, level, gift, coins } = careFor(call, user, needPet(call, user), care)
    return {
      message: coins ? `今天的照顾都完成了，${coins}鹭鸟币已到账` : '',
      data: {
        up_flag: Number(hasLevelUp),
        level,
        get_gift: Number(gift !== undefined),
        mall_title: gift?.title ?? '',
        mall_thumb: gift ? `${call.settings.pictureBase}/${gift.picture}` : '',
      },
    }
  },

  /** Whose pets are closest to them, people who are played among them; the user's own stands first. */
  'promotionanimal/intimacy_rank': forAnyone((call) => {
    // Played people stand 117 apart: 1460, 1343, 1226 and so on.
    const played = people.map((username, place) => ({ username, intimacy: 1460 - place * 117 }))
    const kept = Object.entries(pets(call.store)).map(([username, { intimacy }]) => ({
      username,
      intimacy,
    }))
    // The sort is stable, so at equal intimacy a played person stays ahead of a real pet.
    const ranked = [...played, ...kept].toSorted((one, other) => other.intimacy - one.intimacy)
    const rows = ranked.map(({ username, intimacy }, place) => ({
      ...personOf(call.store, username),
      intimacy,
      level: levelOf({ intimacy }),
      sort: place + 1,
    }))
    const asking = findUser(call)?.username
    // rows and ranked share their order, so the index finds the username. Picking from all rows
    // before the cut to 50 lets a pet in place 73 still stand in front, with its sort of 73.
    const own = rows.filter((_, place) => ranked[place].username === asking)
    return { data: { line: own.length, list: [...own, ...rows.slice(0, 50)] } }
  }),

  'promotionanimal/adoptinteractrecord'(call) {
    const { username } = needUser(call)
    // Not needPet: without a pet the list is still answered, with type 1. Older notes take the
    // pet's present type, even after a change.
    const pet = pets(call.store)[username]
    return {
      data: pageOf(notes(call.store)[username] ?? [], call, 20).map(
        ({ itemid, at, note, weight = 0, charm = 0 }) => ({
          itemid,
          created_at: minuteText(at),
          note,
          weight,
          charm,
          animal_type: Number(pet?.type ?? 1),
        }),
      ),
    }
  },

  /** What a user has helped or taken part in. */
  'promotionanimal/record'(call) {
    if (call.text('type') === 'newstray') return helpedProjects(call)
    const all = adoptions(call, needUser(call))
    const isRunning = ({ status }: { status: number }) => status === 0
    const tabs = [all, all.filter(isRunning), all.filter((one) => !isRunning(one))]
    // An empty status becomes 0 and shows all, 1 the running ones, 2 the rest; anything without a
    // tab falls back to all.
    const shown = tabs[Number(call.text('status'))] ?? all
    const list = pageOf(shown, call, 10).map((one) => ({
      ...one,
      thumb: `${call.settings.pictureBase}/pets/adoption${one.itemid}.png`,
    }))
    // The counts cover whole tabs, not just the page in list.
    return { data: { counts: tabs.map(({ length }) => length), list } }
  },
}
