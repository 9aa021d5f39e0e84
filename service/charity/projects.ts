/*
 * Serves two families of projects, the book club under "sell" and the crowd projects, each with a
 * list, a page, an order and donor records. need finds the project within its family, progressOf
 * and ownFigures supply the numbers, and donate records a gift that the lists read back through
 * giftsOf. Both families use the same helpers but send hearts and coins under different codes, so
 * a mapping must not be copied from one to the other.
 */
import { dayText } from '../../rules/dates'
import { type Call, type Endpoints, forAnyone, Refusal } from '../core/endpoint'
import { pageOf } from '../core/paging'
import { countedFrom } from '../core/sampleTime'
import { findUser, needUser } from '../ledger/users'
import { type Cause, causes } from './causes'
import { drawThanks } from './certificate'
import {
  listGifts,
  ownFigures,
  pictureOf,
  progressOf,
  reportsOf,
  tileOf,
  writeGifts,
} from './describe'
import { donate, type Gift, giftsOf, isReached, sumOf } from './gifts'
import { kindOf } from './plan'

/**
 * Shared by the lists of both families; the donor records do not use it.
 */
const pageSize = 10

function need(family: Cause['family'], { need: read }: Call): Cause {
  const itemid = read('itemid')
  // Compares family and id together, so an id that belongs to the other family is refused as
  // unknown.
  const cause = causes.find((one) => one.family === family && one.itemid === itemid)
  if (!cause) throw new Refusal('项目不存在')
  return cause
}

const familyOf = (family: Cause['family']) => causes.filter((one) => one.family === family)
/**
 * Tests the key of a gift's cause, such as "sell-3", and returns a predicate for giftsOf or
 * filter. The dash belongs to the test: a bare key like "zz" has none and would not match even its
 * own name.
 */
const inFamily = (family: Cause['family']) => (gift: Gift) => gift.cause.startsWith(`${family}-`)

/** The book club, whose projects go through stages. */
export const bookClub: Endpoints = {
  'sell/background': forAnyone(() => ({
    data: { background_color: '222,240,214', background_image: '' },
  })),

  'sell/list': forAnyone((call) => {
    // Read once before the paging, because the total of participants in each row covers the whole
    // club and not the project of that row.
    const all = giftsOf(call.store, inFamily('sell'))
    const data = pageOf(familyOf('sell'), call, pageSize).map((cause) => {
      const { missing, percentage, joined } = progressOf(call, cause)
      return {
        itemid: cause.itemid,
        thumb: tileOf(cause, call),
        title: cause.title,
        percentage,
        need_amount: missing,
        participate_in_num: joined,
        total_count: 46,
        total_benefited_num: 12_480,
        total_participate_in_num: 61_207 + all.length,
      }
    })
    return { data }
  }),

  'sell/show': forAnyone((call) => {
    const cause = need('sell', call)
    const { raised, missing, percentage, joined } = progressOf(call, cause)
    const { hearts, coins, given } = ownFigures(call, cause, findUser(call))
    // Each stage stands for a third of the target. With a target of 900 and 450 raised, the first
    // is done (450 >= 300, status 2), the second is running (450 >= 300 but below 600, status 1)
    // and the third has yet to begin (0). With nothing raised the first already counts as running,
    // as 0 >= 0.
    const third = Math.round(cause.target / 3)
    // The order matters, since the position of a stage decides the sum at which it starts and
    // ends.
    const stages = ['确定书单和学校', '采购、消毒、编号', '送到教室，装好书架']
    return {
      data: {
        thumb: pictureOf(cause, call),
        title: cause.title,
        subtitle: cause.subtitle,
        percentage,
        participate_in_num: joined,
        obtain_amount: raised,
        need_amount: missing,
        plan: stages.map((content, index) => ({
          content,
          heart: third,
          status: raised >= third * (index + 1) ? 2 : raised >= third * index ? 1 : 0,
        })),
        content: cause.content,
        progress: reportsOf(call, cause),
        status: cause.isOver ? 2 : 1,
        user_residue_heart: hearts,
        user_residue_credit: coins,
        user_donate_heart: given,
      },
    }
  }),

  'sell/order'(call) {
    const cause = need('sell', call)
    // The amount is read from "amount" here but from "credit" in crowd/order; in both, the type
    // decides between hearts and coins.
    const gift = donate(call, needUser(call), cause, Number(call.text('amount')), kindOf(call))
    return { message: '捐助成功', data: { id: gift.id } }
  },

  /** The donors of a project, or of the whole club. */
  'sell/orderrecord': forAnyone((call) => {
    const id = call.text('itemid')
    // Goes by the key without looking up the project, so an unknown id gives an empty list, where
    // crowd/orderrecord refuses it through need.
    const found = giftsOf(call.store, (one) =>
      id ? one.cause === `sell-${id}` : inFamily('sell')(one),
    )
    const data = listGifts(call, found, ({ passport, avatar, amount, kind, time }) => ({
      buyer: passport,
      avatar,
      amount,
      type: kind === 'hearts' ? '1' : '2',
      addtime: time,
    }))
    return { data }
  }),

  'sell/userorderrecord': (call) => ({ data: ownGifts(call, 'sell', '1') }),

  /** What a user has given in all: the honours rest on it. */
  'sell/bookstore'(call) {
    const { username } = needUser(call)
    // Filters by user alone, so gifts to the plan, the pearl projects and the crowd projects count
    // as well as those to the book club.
    return { data: { amount: sumOf(giftsOf(call.store, (one) => one.username === username)) } }
  },

  'sell/lnss_certificate': forAnyone(drawThanks),
}

/** 1 running, 3 its target is reached, 5 its time is over. */
const statusOf = (call: Call, cause: Cause) => (isReached(call, cause) ? 3 : cause.isOver ? 5 : 1)

/** Projects that are carried by many, each for a time. */
export const crowdHelp: Endpoints = {
  'crowd/list': forAnyone((call) => {
    const isPast = call.text('tab') === '2'
    // Compares two booleans: on the usual tab the projects with status 1 stay, on tab "2" the
    // others. A project that has reached its target is therefore past even while its time is
    // running, and statusOf gives it 3 whether or not it is over.
    const found = familyOf('crowd').filter((cause) => (statusOf(call, cause) === 1) !== isPast)
    const data = pageOf(found, call, pageSize).map((cause) => {
      const { raised, joined } = progressOf(call, cause)
      // Takes the first six in the order of giftsOf. The sums in the row come from progressOf and
      // are not limited to these six.
      const donors = giftsOf(call.store, ({ cause: key }) => key === cause.key).slice(0, 6)
      return {
        itemid: cause.itemid,
        title: cause.title,
        subhead: cause.subtitle,
        thumb: pictureOf(cause, call),
        nowprice: raised,
        target: cause.target,
        supnum: joined,
        crowd_status: String(statusOf(call, cause)),
        crowd_order_record: writeGifts(call, donors, ({ passport, amount, kind }) => ({
          passport,
          amount,
          type: kind === 'hearts' ? '0' : '1',
        })),
      }
    })
    return { data }
  }),

  'crowd/show': forAnyone((call) => {
    const cause = need('crowd', call)
    const { raised, joined } = progressOf(call, cause)
    const { hearts, coins, given } = ownFigures(call, cause, findUser(call))
    // The angle brackets of content are escaped, so it travels as text and the client has to turn
    // it back to show it as markup; sell/show sends it as it is. totime is counted from
    // countedFrom: 58 days before it for a project that is over, 40 days after it for one that is
    // not.
    return {
      data: {
        title: cause.title,
        subhead: cause.subtitle,
        content: cause.content.replaceAll('<', '&lt;').replaceAll('>', '&gt;'),
        progress: '',
        thumb: pictureOf(cause, call),
        thumb1: `${call.settings.pictureBase}/charity/letter2-0.png`,
        thumb2: '',
        target: cause.target,
        nowprice: raised,
        supnum: joined,
        price: cause.least,
        crowd_status: String(statusOf(call, cause)),
        totime: dayText(
          new Date(countedFrom(call, cause) + (cause.isOver ? -58 : 40) * 86_400_000),
        ),
        userhearts: hearts,
        user_credits: coins,
        usercounthearts: given,
      },
    }
  }),

  'crowd/order'(call) {
    const cause = need('crowd', call)
    // In spite of the name "credit", the amount may be hearts: kindOf makes it coins only for type
    // "2".
    const gift = donate(call, needUser(call), cause, Number(call.text('credit')), kindOf(call))
    return { message: '捐助成功', data: { crowd_order_id: gift.id } }
  },

  'crowd/orderrecord': forAnyone((call) => {
    const cause = need('crowd', call)
    const found = giftsOf(call.store, (one) => one.cause === cause.key)
    const data = listGifts(call, found, ({ passport, avatar, amount, kind, time }) => ({
      buyer: passport,
      avatar,
      amount,
      type: kind === 'hearts' ? '0' : '1',
      addtime: time,
    }))
    return { data }
  }),

  'crowd/userorderrecord': (call) => ({ data: ownGifts(call, 'crowd', '0') }),

  'crowd/orderlist': forAnyone((call) => {
    const user = findUser(call)
    const all = giftsOf(call.store, inFamily('crowd'))
    // What the projects had raised before gifts were recorded in the store. The grand total is the
    // fixed 486,200 plus this plus the sum of the gifts.
    const before = familyOf('crowd').reduce((sum, one) => sum + one.before, 0)
    const own = all.filter(({ username }) => username === user?.username)
    // Spreading undefined adds nothing, so projects is absent for a guest. The Set counts a
    // project once: three gifts to two projects give 2.
    return {
      data: {
        crowd_counts: 41,
        crowd_users: 28_460 + all.length,
        crowd_amounts: 486_200 + before + sumOf(all),
        crowd_setting: [
          `${call.settings.pictureBase}/image/ali/crowd/new_topBg.png`,
          '252,217,223',
        ],
        ...(user && { projects: new Set(own.map(({ cause }) => cause)).size }),
      },
    }
  }),

  'crowd/usercrowdlist'(call) {
    const { username } = needUser(call)
    const own = giftsOf(call.store, (one) => inFamily('crowd')(one) && one.username === username)
    // Projects without a gift from this user return an empty array, which flatMap drops. The rest
    // keep the order of causes, not that of the gifts.
    const helped = familyOf('crowd').flatMap((cause) => {
      const found = own.filter(({ cause: key }) => key === cause.key)
      if (!found.length) return []
      // Only the first gift, in the order of giftsOf, supplies amount and addtime; amounts and
      // counts cover all. If gifts of 10 and 30 went to one project, amounts would be 40 and
      // counts 2, with amount taken from whichever comes first.
      const [last] = writeGifts(call, found.slice(0, 1), ({ amount, time }) => ({
        amount,
        addtime: time,
      }))
      const { itemid: mallid, title } = cause
      const totals = { amounts: sumOf(found), counts: found.length }
      return [{ mallid, thumb: tileOf(cause, call), title, ...last, ...totals }]
    })
    // crowd_counts is the number of projects helped, order_counts the number of gifts, so the
    // second is never the smaller.
    return {
      data: {
        amounts: sumOf(own),
        crowd_counts: helped.length,
        order_counts: own.length,
        crowd: helped,
      },
    }
  },

  'crowd/zhengshu': forAnyone(drawThanks),
}

/** A user's own gifts to a project; each family has a number of its own for hearts. */
function ownGifts(call: Call, family: Cause['family'], hearts: string) {
  // The user is asked for before the project, so a call that lacks both fails on the user. The
  // result covers the single project named by itemid, not the family. Hearts go out as the code
  // that the caller passes, "1" for sell and "0" for crowd, while other gifts get "9" in both,
  // unlike the "2" and "1" of the public donor lists.
  const { username } = needUser(call)
  const cause = need(family, call)
  const own = giftsOf(call.store, (one) => one.cause === cause.key && one.username === username)
  return writeGifts(call, own, ({ amount, kind, time }) => ({
    amount,
    type: kind === 'hearts' ? hearts : '9',
    addtime: time,
  }))
}
