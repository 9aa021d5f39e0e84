/*
 * Answers for the pages that sum up giving across all causes: the balance, the month's statement
 * of hearts, the projects a user has helped and the day's ranking. The figures are worked out from
 * the gifts and the ledger at each call, with no totals kept here. The user's own pages need a
 * login, while the ranking is open to guests.
 */
import { dayText } from '../../rules/dates'
import { weightOf } from '../campaigns/collected'
import { animalProjects, pickupsFor } from '../campaigns/animals'
import { type Call, type Endpoints, forAnyone } from '../core/endpoint'
import { everGot } from '../ledger/entries'
import { monthStatement } from '../ledger/statement'
import { findUser, needUser, personOf, type User } from '../ledger/users'
import { causes } from './causes'
import { tileOf } from './describe'
import { collectHearts } from './waitingHearts'
import { type Gift, giftsOf, rankingOf, sumOf } from './gifts'

/** What a user has given everywhere, and the statement of hearts. */
export const charityHub: Endpoints = {
  'heart/heartlist'(call) {
    const { heart, credit } = needUser(call)
    return { data: { heart, credit } }
  },

  'heart/record'(call) {
    const user = needUser(call)
    const received = everGot(call, user, 'hearts')
    // What was spent is all that was received less what is left. Rounding to two decimals removes
    // binary remainders, as 0.3 - 0.1 would otherwise give 0.19999999999999998.
    return {
      data: {
        userheart: user.heart,
        hearttop: received,
        heartconsume: Math.round((received - user.heart) * 100) / 100,
        heartdata: monthStatement(call, user, 'hearts'),
      },
    }
  },

  'heart/usercrowdlist'(call) {
    const user = needUser(call)
    collectHearts(call, user)
    const own = giftsOf(call.store, ({ username }) => username === user.username)
    const helped = causes.flatMap((cause) => {
      const found = own.filter((gift) => gift.cause === cause.key)
      // Gifts to the pearl family get no row here, though the totals below still count them.
      if (!found.length || cause.family === 'pearl') return []
      const of = (kind: Gift['kind']) => found.filter((gift) => gift.kind === kind)
      return [
        {
          type: cause.family,
          mallid: cause.itemid,
          thumb: tileOf(cause, call),
          title: cause.title,
          credit_counts: of('coins').length,
          credit_amounts: sumOf(of('coins')),
          heart_counts: of('hearts').length,
          heart_amounts: sumOf(of('hearts')),
        },
      ]
    })
    const animals = helpedAnimals(call, user)
    // The first two figures cover all gifts, hearts and coins added together. The six sample gifts
    // make 54 and 6, but only four projects, as pearl-21 is left out. Animal pickups add to the
    // projects alone.
    return {
      data: {
        heart: sumOf(own),
        participate_num: own.length,
        project_num: helped.length + animals.length,
        data: [...helped, ...animals],
      },
    }
  },

  /** The day's donors. */
  'weapp/sportsteps': forAnyone((call) => {
    const user = findUser(call)
    const today = dayText(new Date(call.now))
    const sort = rankingOf(call.store, today).map(({ username, amount, kind }, place) => ({
      itemid: place + 1,
      sort_id: place + 1,
      username,
      truename: personOf(call.store, username).passport,
      type: kind,
      data: amount,
    }))
    const own = sort.find(({ username }) => username === user?.username)
    // A user who has given nothing today gets a row with place 0; for a guest usersort is left out
    // altogether.
    const nothing = user && {
      itemid: 0,
      sort_id: 0,
      username: user.username,
      truename: user.passport,
      type: 'heart',
      data: 0,
    }
    return { data: { sort, ...(user && { usersort: own ?? nothing }) } }
  }),
}

/**
 * Animal projects are helped by pickups, so their rows carry a count and a weight in place of
 * hearts and coins.
 */
function helpedAnimals(call: Call, user: User) {
  return animalProjects.flatMap((project) => {
    const found = pickupsFor(call.store, project).filter(
      ({ username }) => username === user.username,
    )
    if (!found.length) return []
    return [
      {
        type: 'animal',
        mallid: project.itemid,
        thumb: `${call.settings.pictureBase}/animals/head${project.itemid}.png`,
        title: project.name,
        counts: found.length,
        amounts: weightOf(found),
      },
    ]
  })
}
