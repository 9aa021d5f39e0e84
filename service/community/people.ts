/*
 * Answers the requests behind a person's home page: the page itself, paged lists of followers and
 * of those followed, and the fan group's picture. Follow marks are kept in one direction only,
 * from the follower to the names followed, so one list is a plain lookup and the other a scan over
 * everybody's marks. The home page and both lists take a person's head data from `infoOf`, which
 * merges the account, the profile and, for the owner, the pending review. Counts are taken from
 * whole lists, while the entries are built for one page.
 */
import { constellation } from '../../rules/constellation'
import { type Call, type Endpoints, forAnyone, Refusal } from '../core/endpoint'
import { pageOf } from '../core/paging'
import { avatarOf, people, person, type PersonName } from '../core/people'
import { findUser, needUser } from '../ledger/users'
import { postsOf } from './describe'
import { joinFanGroup } from './fanGroup'
import { ageOf, describeMilestone, lifeOf, milestonesOf } from './milestones'
import { profileOf } from './profiles'
import { follows, writerOf } from './records'

/**
 * One size for three lists: fans, people followed, and the milestones on the home page.
 */
const pageSize = 10

/**
 * The name can come straight from the request, so `Object.hasOwn` keeps one such as `constructor`
 * from finding something inherited instead of a list. Whoever has no marks yet follows nobody.
 */
const followedBy = ({ store }: Call, username: string) =>
  Object.hasOwn(follows(store), username) ? follows(store)[username] : []

function followersOf({ store }: Call, username: string): string[] {
  const marks = follows(store)
  // Nothing stores followers, so each call goes through the marks of all users; the result has the
  // order of the keys.
  return Object.keys(marks).filter((one) => marks[one].includes(username))
}

/** What the head of a home page tells. Whoever looks at their own page sees also what is in review. */
function infoOf(call: Call, username: string, isOwn: boolean) {
  const { gender, birthday, credittop } = lifeOf(call, username)
  const profile = profileOf(call.store, username)
  // For other viewers `review` stays undefined, so they get the approved avatar and nickname, and
  // both status fields are 1. The owner sees the pending value, with status 0 for each field that
  // still waits.
  const review = isOwn ? profile?.review : undefined
  // `person` is asked only after the name is known to be one of `people`. For anyone else this is
  // `false`, which the signature below turns into an empty text.
  const about = people.includes(username as PersonName) && person(username as PersonName).about
  return {
    avatarurl: review?.avatar ?? profile?.avatar ?? avatarOf(username),
    avatarurl_status: Number(!review?.avatar),
    nickname: review?.nickname ?? writerOf(username, call).passport,
    nickname_status: Number(!review?.nickname),
    gender: gender ?? '',
    birthday,
    age: birthday && ageOf(birthday, call.now),
    constellation: birthday && constellation(birthday),
    background: profile?.background ?? `${call.settings.pictureBase}/people/background.png`,
    credittop,
    signature: profile?.signature ?? (about || ''),
  }
}

/** Somebody's followers, or whom they follow, with whom of these the viewer follows. */
function listPeople(call: Call, names: string[]) {
  // Looked up once, ahead of the loop, as it is the same for each entry.
  const viewed = followedBy(call, findUser(call)?.username ?? '')
  // Paging comes first, so accounts and profiles are read only for the entries that are sent.
  return pageOf(names, call, pageSize).map((username) => {
    // Passing `false` even for the viewer's own entry keeps a list free of names and avatars in
    // review.
    const { nickname, avatarurl, signature } = infoOf(call, username, false)
    const status = Number(viewed.includes(username))
    return { username, avatarurl, passport: nickname, signature, status }
  })
}

export const homePages: Endpoints = {
  'homepage/show': forAnyone((call) => {
    const username = call.need('username')
    // `writerOf` gives group 13 to a name that it finds nowhere, so this stops unknown names
    // before any page data is gathered.
    if (writerOf(username, call).groupid === '13') throw new Refusal('该用户已不存在')
    const viewer = findUser(call)?.username ?? ''
    // Posts that wait or were refused count neither towards `clubs` nor towards the sum of likes.
    const written = postsOf(call, username).filter(({ state }) => state === 'passed')
    const milestones = milestonesOf(call, username)
    return {
      data: {
        info: infoOf(call, username, viewer === username),
        attention: followedBy(call, username).length,
        fans: followersOf(call, username).length,
        zans: written.reduce((sum, { likes }) => sum + likes, 0),
        clubs: written.length,
        dynamics: milestones.length,
        isattention: followedBy(call, viewer).includes(username),
        dynamic: pageOf(milestones, call, pageSize).map((one) => describeMilestone(one, call)),
      },
    }
  }),

  'homepage/fans': forAnyone((call) => {
    // The full list is kept in `names` because `count` tells all followers, while `listPeople`
    // cuts out the page.
    const names = followersOf(call, call.need('username'))
    return { data: { count: names.length, fans: listPeople(call, names) } }
  }),

  'homepage/attention': forAnyone((call) => {
    const names = followedBy(call, call.need('username'))
    return { data: { count: names.length, attention: listPeople(call, names) } }
  }),

  /** The fan group that a user is invited to. */
  'shequn/iszjh'(call) {
    // Unlike the handlers above, this one needs a signed-in user, since joining is recorded for
    // somebody. The picture it points to is drawn in `peopleDrawings`.
    joinFanGroup(call, needUser(call))
    return { data: { qrcode: `${call.settings.pictureBase}/people/group.png` } }
  },
}
