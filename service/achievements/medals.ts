/*
 * Decides which medals a user holds, notes when they were lit and answers the app's requests about
 * them. A medal without days is lit as soon as its figure reaches the standard; award then notes
 * the moment, and from there on it stays lit even if the figure falls. The medal of the running
 * activity needs a claim instead, which writes the same kind of entry. As isLit looks at live
 * figures, a medal can be held before its moment is noted, so code that shows the day has to run
 * award first.
 */
import { certificates } from './certificates'
import { medalPicture } from './drawings'
import { type Call, type Endpoints, forAnyone, Refusal } from '../core/endpoint'
import { activityDay, type Medal, medalGroups, medalKind } from './medalTable'
import { drawPoster } from './posters'
import { avatarOf, joinedAt, people } from '../core/people'
import { content, look } from '../core/store'
import { avoidedCarbon } from './carbon'
import { findNamed, findUser, needUser, type User, users } from '../ledger/users'

const day = 86_400_000

/** When each medal was lit, in milliseconds since 1970: by user name and medal. */
const awards = content<Record<string, Record<string, number>>>('medals', () => ({
  ...Object.fromEntries(people.map((name, place) => [name, sampleAwards(joinedAt(name), place)])),
  luniao: {
    101: Date.parse('2025-04-02'),
    102: Date.parse('2025-09-20'),
    103: Date.parse('2026-10-16'),
    201: Date.parse('2025-04-06'),
    202: Date.parse('2026-09-19'),
    301: Date.parse('2025-04-02'),
    302: Date.parse('2026-05-17'),
    501: Date.parse('2024-11-08'),
    502: Date.parse('2025-11-08'),
    503: Date.parse('2024-11-08'),
    504: Date.parse('2026-06-08'),
  },
}))

/**
 * Spreading 0 or false adds nothing, so the place varies the collection: place 0 gets just 501 and
 * 101, while place 1 gets all five.
 */
function sampleAwards(joined: number, place: number): Record<string, number> {
  return {
    501: joined,
    101: joined + 9 * day,
    ...(place % 2 && { 102: joined + 250 * day }),
    ...(place % 3 && { 201: joined + 31 * day }),
    ...(place % 4 === 1 && { 202: joined + 400 * day }),
  }
}

/**
 * Keeps the order of the table, on which both the search for the next medal and the choice of the
 * last ones rely.
 */
const allMedals = medalGroups.flatMap(({ medals }) => medals)
/** the one of the running activity, which has to be claimed */
const activityMedal = allMedals.find(({ days }) => days && days[1] > 0)!

export const achieved: Endpoints = {
  'user/attainment': forAnyone((call) => {
    const user = findNamed(call)
    const held = litMedals(allMedals, user, call)
    // The last three held, in table order and not by date. With none held, the last three of the
    // whole table stand in and are shown unlit.
    const shown = (held.length ? held : allMedals).slice(-3)
    return {
      data: {
        ...figures(user, call),
        avatar: avatarOf(user?.username ?? ''),
        passport: user?.passport ?? '未登录',
        medelcount: held.length,
        all_medalcount: allMedals.length,
        show_medals: shown.map((medal) => picture(medal, held.length > 0, call)),
        zhengshucount: user ? certificates(call, user).length : 0,
        exchange_medal_label: user && isActivityOpen(user, call) ? '限时勋章' : '',
      },
    }
  }),

  /** The user's achievements as a poster. */
  'user/shareattainment'(call) {
    const user = needUser(call)
    const held = litMedals(allMedals, user, call)
    return { picture: drawPoster(user, figures(user, call), held) }
  },

  /** Each newly lit medal is reported once. */
  'promotionmedal/grouplist': forAnyone((call) => {
    const user = findNamed(call)
    // Has to run before describe, which reads the day from the awards: a medal that has just been
    // lit would otherwise have no entry to take it from. It also uses up the news, so a second
    // request gets an empty newlist.
    const news = user ? award(user, call) : []
    return {
      data: {
        sort: medalGroups.map(({ title, medals }) => ({
          title,
          counts: medals.length,
          get_counts: litMedals(medals, user, call).length,
          lists: medals.map((medal) => describe(medal, user, call)),
        })),
        newlist: {
          count: news.length,
          list: news.map((medal) => ({
            name: medal.name,
            level: medal.level,
            thumb1: picture(medal, true, call),
            description: medal.description,
            content: '已收进您的成就墙',
            date: writeDay(call.now),
          })),
        },
      },
    }
  }),

  /** What anybody has reached of each kind of medal. */
  'promotionmedal/list': forAnyone((call) => {
    const held = medalsOf(call, call.need('username')).map(({ medal }) => medal)
    // A Set keeps the order of first appearance, so the kinds come as in the table, each once.
    const kinds = [...new Set(allMedals.map(({ kind }) => kind))]
    // The level is the highest held of the kind: 201 and 202 give heart level 2. The 0 in Math.max
    // covers a kind of which nothing is held.
    const medals = kinds.map((kind) => ({
      mid: medalKind[kind],
      level: Math.max(0, ...held.filter((one) => one.kind === kind).map(({ level }) => level)),
      levels: allMedals
        .filter((one) => one.kind === kind)
        .map((medal) => ({ name: medal.name, thumb1: picture(medal, true, call) })),
    }))
    return { data: { medals } }
  }),

  'promotionmedal/exchange'(call) {
    const user = needUser(call)
    const { itemid, kind, name, days, standard, reached } = activityMedal
    const [begin, end] = days!.map((distance) => activityDay(call, distance))
    // A time without a zone is parsed as local, so the countdown runs to the end of the last day
    // on this machine. At 10:00 two days before that day's end, 61 full hours are left, shown as 2
    // days and 13 hours.
    const hoursLeft = Math.floor((Date.parse(`${end}T23:59:59`) - call.now) / 3_600_000)
    // Makes "12月24日" of "2026-12-24": the year is cut off and the remaining hyphen replaced.
    const short = (date: string) => date.slice(5).replace('-', '月') + '日'
    return {
      data: {
        status: Number(isActivityOpen(user, call)),
        exchange: {
          name,
          begin: short(begin),
          end: short(end),
          count_down_day: Math.floor(hoursLeft / 24),
          count_down_hour: hoursLeft % 24,
          thumb1: picture(activityMedal, true, call),
          user_mall_count: reached(user, call),
          standard,
          mid: medalKind[kind],
          lid: itemid,
        },
      },
    }
  },

  'promotionmedal/getmedal'(call) {
    const user = needUser(call)
    if (call.need('lid') !== activityMedal.itemid) throw new Refusal('这枚勋章不能领取')
    // Must come before the next check, because isActivityOpen is false for a held medal too and a
    // second claim would be told that the activity is over.
    if (isLit(activityMedal, user, call)) throw new Refusal('您已经领取过这枚勋章')
    if (!isActivityOpen(user, call)) throw new Refusal('活动已经结束')
    if (activityMedal.reached(user, call) < activityMedal.standard) {
      throw new Refusal('还没有达到领取条件')
    }
    // This entry is the claim itself: as the medal has days, isLit goes by nothing else.
    awardsOf(user, call)[activityMedal.itemid] = call.now
    return { message: '领取成功' }
  },

  /** The medals for gifts, from the first to the last. */
  'promotionmedal/gongyilist': forAnyone((call) => ({
    data: allMedals
      .filter(({ kind }) => kind === 'heart')
      .map((medal) => ({
        standard: medal.standard,
        thumb1: picture(medal, true, call),
        thumb2: picture(medal, false, call),
        name: medal.name,
      })),
  })),

  /** Medals for gifts that were lit since the last time. */
  'promotionzhenzhu/unlock_achieve'(call) {
    // Shares its notes with the list of groups, so a medal reported here is no news there, and the
    // other way round. Newly lit medals of other kinds stay unreported.
    const news = award(needUser(call), call, 'heart')
    const list = news.map((medal) => ({ thumb1: picture(medal, true, call), name: medal.name }))
    return { is_success: true, data: { list } }
  },

  /** The medals that the user could light next. */
  'promotionmedal/task'(call) {
    const user = needUser(call)
    const recycle = nextMedal('clothes', user, call)
    const donate_heart = nextMedal('heart', user, call)
    // 1 as long as one of the two ladders has a step left; a ladder that is fully lit is sent as
    // an empty object.
    const status = Number(Boolean(recycle || donate_heart))
    return { data: { status, recycle: recycle ?? {}, donate_heart: donate_heart ?? {} } }
  },

  /** The medal that is near: even the smallest pickup would light it, or one more gift. */
  'promotionmedal/message': forAnyone((call) => {
    const user = findUser(call)
    const isGift = call.text('type') === 'donate-heart'
    const medal = user && nextMedal(isGift ? 'heart' : 'clothes', user, call)
    // For clothes, at 17 kg the step at 20 lacks 3 and is near; at 12 kg it lacks 8 and isn't.
    const isNear = medal !== undefined && (isGift || medal.residue <= smallestPickup)
    return { data: { status: Number(isNear), medal: isNear ? medal : null } }
  }),
}

/** in kilograms */
const smallestPickup = 5

/** The medal that a user lights next, and how much is missing. */
function nextMedal(kind: Medal['kind'], user: User, call: Call) {
  // Takes the first unlit one in table order, which is the lowest because the ladders rise. When
  // all are lit, the result is undefined and callers have to allow for it.
  const next = allMedals.find((one) => one.kind === kind && !isLit(one, user, call))
  if (!next) return undefined
  const { name, level, standard, reached } = next
  const residue = round(standard - reached(user, call))
  return { name, level, residue, thumb1: picture(next, true, call) }
}

/**
 * Creates the user's record on first use and returns the stored object itself, so callers save a
 * medal by assigning to it.
 */
function awardsOf({ username }: User, { store }: Call): Record<string, number> {
  return (awards(store)[username] ??= {})
}

/** A medal once lit stays so. */
function isLit(medal: Medal, user: User | undefined, call: Call): boolean {
  if (!user) return false
  // Medals with days are left out here; otherwise reaching the standard would light them and no
  // claim would be needed.
  const isReached = !medal.days && medal.reached(user, call) >= medal.standard
  return isReached || medal.itemid in awardsOf(user, call)
}

/** What anybody has lit, also one of the people who are played, and when as far as it is known. */
export function medalsOf(call: Call, username: string): { medal: Medal; at?: number }[] {
  // For a name that isn't among the users this stays undefined, and the noted awards alone decide.
  const user = look(users(call.store)).find((one) => one.username === username)
  const days = awards(call.store)[username] ?? {}
  const held = allMedals.filter((medal) => medal.itemid in days || isLit(medal, user, call))
  // at is undefined for a medal whose figure has reached the standard but which award hasn't noted
  // yet.
  return held.map((medal) => ({ medal, at: days[medal.itemid] }))
}

function litMedals(medals: Medal[], user: User | undefined, call: Call): Medal[] {
  return medals.filter((medal) => isLit(medal, user, call))
}

/** Notes the day of the medals, all or of one kind, that were lit since the last time. */
export function award(user: User, call: Call, only?: Medal['kind']): Medal[] {
  const known = awardsOf(user, call)
  // Medals of other kinds aren't noted in such a call and remain news for a later one.
  const asked = only ? allMedals.filter(({ kind }) => kind === only) : allMedals
  const news = litMedals(asked, user, call).filter(({ itemid }) => !(itemid in known))
  // The moment is that of this request, not of the deed: a standard passed on Monday but first
  // looked at on Wednesday is noted for Wednesday.
  for (const { itemid } of news) known[itemid] = call.now
  return news
}

function isActivityOpen(user: User, call: Call): boolean {
  // Both days are texts with the year first and fixed widths, so comparing them as text follows
  // the calendar. The last day itself still counts as open.
  const lastDay = activityDay(call, activityMedal.days![1])
  return !isLit(activityMedal, user, call) && writeDay(call.now) <= lastDay
}

function describe(medal: Medal, user: User | undefined, call: Call) {
  // A hint replaces the progress: with one, schedule is 0 and content carries it; without one,
  // schedule is 1.
  const { itemid, kind, name, level, description, standard, hint = '', url = '', days } = medal
  const isHeld = isLit(medal, user, call)
  const counts = user ? round(medal.reached(user, call)) : 0
  // With 2 of 3 goods the activity's medal still links to the page of the table; with 3 it gets
  // the other address. Other medals keep theirs however far the user is.
  const canClaim = medal === activityMedal && counts >= standard
  // For medals without days the list is empty and both stay undefined.
  const [begin, end] = (days ?? []).map((distance) => activityDay(call, distance))
  return {
    itemid,
    mid: medalKind[kind],
    name,
    level,
    description,
    isget: Number(isHeld),
    gettime: user && isHeld ? writeDay(awardsOf(user, call)[itemid]) : '',
    thumb1: picture(medal, true, call),
    thumb2: picture(medal, false, call),
    schedule: Number(!hint),
    counts,
    standard,
    content: hint,
    method: 'navt',
    url: canClaim ? '/pages/myzs/myzs' : url,
    begin,
    end,
  }
}

/**
 * What follows the base is the very key under which drawings holds the picture.
 */
function picture(medal: Medal, isGold: boolean, { settings }: Call): string {
  return `${settings.pictureBase}/${medalPicture(medal, isGold)}`
}

/** What the user has done so far; `cj_percent` is the share of all users who did less. */
function figures(user: User | undefined, { now }: Call) {
  // Visitors get the same fields with zeros, so callers can spread the result without asking who
  // is there.
  if (!user) return { all_co2e: 0, regdays: 0, cj_percent: '0%' }
  // Follows from the user's own weight, without reading other users: 0 kg gives 0%, 12 kg gives
  // 50% and 36 kg gives 75%.
  const share = Math.round((100 * user.userweight) / (user.userweight + 12))
  return {
    all_co2e: avoidedCarbon(user),
    regdays: Math.floor((now - user.regtime * 1000) / day),
    cj_percent: `${share}%`,
  }
}

/**
 * Keeps one decimal and removes the noise of floating point: 20 - 17.3 is 2.6999999999999993 and
 * becomes 2.7.
 */
function round(figure: number): number {
  return Math.round(figure * 10) / 10
}

/** "2026-12-24", as the clock of this machine shows it. */
function writeDay(moment: number): string {
  return new Date(moment).toLocaleDateString('sv-SE')
}
