/*
 * Serves the giving plan for students and the older "pearl" projects, from their pages and donor
 * lists to the donation itself. A cause is found by its key, "zz" for the plan and "pearl-" with
 * an id for a project, and gifts carry that key, which is how each list picks its own. donate
 * records a gift, giftsOf reads gifts back, and listGifts or writeGifts shape them for the client.
 * Pages are open to guests; giving asks for a user.
 */
import { type Call, type Endpoints, forAnyone, Refusal } from '../core/endpoint'
import { litHeartMedals } from '../achievements/medalTable'
import { findNamed, findUser, needUser } from '../ledger/users'
import { causes, findCause, students } from './causes'
import { drawThanks } from './certificate'
import { hasWaitingHearts } from './waitingHearts'
import { listGifts, ownFigures, pictureOf, reportsOf, tileOf, writeGifts } from './describe'
import { donate, type Gift, giftsOf } from './gifts'

/**
 * Looked up once at load and shared by the handlers of the plan, which therefore take no project
 * id from the call.
 */
const plan = findCause('zz')

/** 2: coins, 1: hearts. */
const typeOf = ({ kind }: Pick<Gift, 'kind'>) => (kind === 'coins' ? 2 : 1)
/**
 * Anything but "2", a missing type included, means hearts. The orders in projects.ts read the type
 * through this too, so a change here reaches them.
 */
export const kindOf = ({ text }: Call): Gift['kind'] => (text('type') === '2' ? 'coins' : 'hearts')

/**
 * Sent next to the fixed 326 in zzstudentlist; neither is counted from the students listed there.
 */
const waiting = 86

/** The plan for students in hardship, and its first generation of projects. */
export const studentPlan: Endpoints = {
  'promotionzhenzhu/zzshow': forAnyone((call) => {
    const user = findUser(call)
    const { hearts, coins, given } = ownFigures(call, plan, user)
    // Its length is added to the fixed joined, so zz_people rises by one with each gift: two gifts
    // from one user raise it by two.
    const all = giftsOf(call.store, ({ cause }) => cause === plan.key)
    return {
      data: {
        zz_student: 1286,
        zz_people: plan.joined + all.length,
        avatar: students.map(([, , gender], index) => ({
          picture: index % 2 ? '' : `${call.settings.pictureBase}/charity/student${index}.png`,
          gender,
        })),
        setting: { thumb: pictureOf(plan, call), introduce: plan.content },
        user_heart: hearts,
        user_credit: coins,
        user_zz_heart: given,
      },
    }
  }),

  'promotionzhenzhu/zzhelp'(call) {
    // Number makes 0 of an empty text and NaN of a word, and the handler hands either to donate as
    // it is. needUser is evaluated as an argument, so it runs before donate.
    const gift = donate(call, needUser(call), plan, Number(call.text('heart')), kindOf(call))
    return { message: '捐助成功，感谢您的爱心', data: { id: gift.id } }
  },

  'promotionzhenzhu/zzuserlist': forAnyone((call) => ({
    data: listGifts(
      call,
      giftsOf(call.store, ({ cause }) => cause === plan.key),
      ({ passport, avatar, amount, time, kind }) => ({
        passport,
        avatar,
        heart: amount,
        type: typeOf({ kind }),
        created_at: time,
      }),
    ),
  })),

  'promotionzhenzhu/userorderrecord'(call) {
    const { username } = needUser(call)
    // Both tests are needed: the store holds gifts of other users and to other causes. The type
    // goes out as a string here, but as a number in zzuserlist.
    const own = giftsOf(call.store, (one) => one.cause === plan.key && one.username === username)
    const data = writeGifts(call, own, ({ amount, time, kind }) => ({
      heart: amount,
      type: String(typeOf({ kind })),
      created_at: time,
    }))
    return { data }
  },

  'promotionzhenzhu/zzstudentlist': forAnyone(({ settings }) => ({
    data: {
      updated: 326,
      unupdate: waiting,
      data: students.map(([room, name, gender, from, to, grateful, photos], index) => ({
        class: room,
        picture: '',
        gender,
        name,
        help_start_time: from,
        help_end_time: to,
        grateful,
        thumb: Array.from(
          { length: photos },
          (_, place) => `${settings.pictureBase}/charity/letter${index}-${place}.png`,
        ),
      })),
    },
  })),

  'promotionzhenzhu/zzzhengshu': forAnyone(drawThanks),
  'promotionzhenzhu/zhengshu': forAnyone(drawThanks),

  /** The projects of the first generation, in two groups. */
  'promotionzhenzhu/index': forAnyone((call) => {
    const user = findNamed(call)
    // Covers both groups of pearl projects through the prefix of the key. Without a user the
    // comparison is with undefined, so help_students comes to 0.
    const isOwn = ({ cause, username }: Gift) =>
      cause.startsWith('pearl') && username === user?.username
    // "21" selects the cause with key "pearl-21". An id that no cause has yields an empty list, so
    // the page still loads.
    const group = (itemid: string) =>
      causes
        .filter((cause) => cause.key === `pearl-${itemid}`)
        .map((cause) => ({
          itemid: cause.itemid,
          thumb: [pictureOf(cause, call)],
          title: cause.title,
          introduce: cause.subtitle,
          heart: cause.least,
        }))
    // help_students is the number of this user's gifts here, whereas studentlist uses the same
    // field name for the joined figure of a project. Number turns the check for waiting hearts
    // into 1 or 0.
    return {
      data: {
        member_hearts: user?.heart ?? 0,
        need_get_heart: Number(user !== undefined && hasWaitingHearts(call, user)),
        help_students: giftsOf(call.store, isOwn).length,
        medal_counts: user ? litHeartMedals(user, call) : 0,
        class_2: group('21'),
        class_3: group('31'),
      },
    }
  }),

  'promotionzhenzhu/show': forAnyone((call) => {
    const cause = needProject(call)
    const user = findUser(call)
    // help_status is 1 for a guest and for a user with enough hearts, otherwise 3. If least were
    // 100, a user with 99 would get 3 and one with 100 would get 1.
    return {
      data: {
        thumb: [pictureOf(cause, call), `${call.settings.pictureBase}/charity/letter1-0.png`],
        title: cause.title,
        district: '云南 · 怒江',
        introduce: cause.subtitle,
        content: cause.content,
        heart: cause.least,
        help_status: !user || user.heart >= cause.least ? 1 : 3,
      },
    }
  }),

  'promotionzhenzhu/userlist': forAnyone((call) => {
    const cause = needProject(call)
    const found = giftsOf(call.store, (one) => one.cause === cause.key)
    // No type is sent with these rows, unlike those of the plan: help below gives hearts and
    // nothing else.
    const data = listGifts(call, found, ({ passport, avatar, amount, time }) => ({
      passport,
      avatar,
      heart: amount,
      created_at: time,
    }))
    return { data }
  }),

  'promotionzhenzhu/studentlist': forAnyone((call) => {
    const { joined } = needProject(call)
    // The day is written as a zero and index + 1, so the date keeps its form for at most nine
    // students.
    const list = students.map(([, name], index) => ({
      thumb: `${call.settings.pictureBase}/charity/student${index}.png`,
      name,
      created_at: `2026-09-0${index + 1}`,
    }))
    return { data: { help_students: joined, help_student_lists: list } }
  }),

  'promotionzhenzhu/help'(call) {
    const cause = needProject(call)
    // The amount is the project's least and the kind is fixed, so neither is read from the call; a
    // pearl project is supported in one set portion.
    const gift = donate(call, needUser(call), cause, cause.least, 'hearts')
    return { message: '资助成功', data: { id: gift.id } }
  },

  /** What a user gave to each group, with the certificates. */
  'promotionzhenzhu/helplist': forAnyone((call) => {
    const user = findNamed(call)
    const data = causes
      .filter(({ family }) => family === 'pearl')
      .flatMap((cause) => {
        // With no user nothing matches, each cause is skipped below, and the answer is an empty
        // list.
        const own = giftsOf(
          call.store,
          (one) => one.cause === cause.key && one.username === user?.username,
        )
        if (!own.length) return []
        // One certificate link for each gift, not for each project, while the hearts are summed
        // over all of them.
        const zhengshu = own.map(({ id }) => ({
          zid: cause.itemid,
          zhengshu: `/api/app/promotionzhenzhu.php?action=zhengshu&id=${id}`,
        }))
        const hearts = own.reduce((sum, { amount }) => sum + amount, 0)
        const thumb = tileOf(cause, call)
        // class is the first character of the id: "21" gives "2" and "31" gives "3", in line with
        // class_2 and class_3 of the index page.
        return [{ thumb, title: cause.title, hearts, class: cause.itemid[0], zhengshu }]
      })
    return { data }
  }),

  'promotion/progress': forAnyone((call) => {
    const { text } = call
    const families: Record<string, string> = { zz: 'zz', crowd: 'crowd', zhenzhu: 'pearl' }
    const family = families[text('acttype')] ?? ''
    // The plan's key has no id, the others do: acttype "zhenzhu" with actid "21" becomes
    // "pearl-21". An unknown acttype leaves the family empty, so the key starts with a dash, no
    // cause is found and the list is empty.
    const key = family === 'zz' ? family : `${family}-${text('actid')}`
    const cause = causes.find((one) => one.key === key)
    return { data: cause ? reportsOf(call, cause) : [] }
  }),
}

/**
 * The prefix keeps the lookup within the pearl projects: an id of another family, or "zz", is
 * refused.
 */
function needProject({ need }: Call) {
  const id = need('id')
  const cause = causes.find((one) => one.key === `pearl-${id}`)
  if (!cause) throw new Refusal('项目不存在')
  return cause
}
