/*
 * Keeps what users show of themselves and handles their changes to it. An edit writes signature,
 * background, birthday and gender at once, but puts a new avatar or nickname into `review`.
 * `reviewProfiles` later moves these to where everybody reads them: the avatar into the profile,
 * the nickname into the account. Until it runs, the old values stay in force for others.
 */
import { isNickname } from '../../rules/account'
import { isDay } from '../../rules/dates'
import { type Call, type Endpoints, Refusal } from '../core/endpoint'
import { content, look, pick, pickOne, type Store } from '../core/store'
import { isOwnPicture } from '../core/uploads'
import { isRisky } from '../help/help'
import { needUser, users } from '../ledger/users'

/** What users show of themselves beside nickname, gender and birthday, which stand in their account. */
export interface Profile {
  /**
   * Links the profile to its account. There is one profile per name, because an edit adds one only
   * after finding none.
   */
  username: string
  /**
   * The approved avatar only; a new one stays in `review` until its time is up.
   */
  avatar?: string
  background?: string
  signature?: string
  /** what is in review since when, in milliseconds since 1970 */
  review?: { avatar?: string; nickname?: string; at: number }
}

const profiles = content<Profile[]>('profiles', () => [
  { username: 'luniao', signature: '断舍离进行中，旧衣都有好去处' },
])

/**
 * Undefined is normal here: a user has no profile before the first edit, and callers fall back to
 * defaults.
 */
export function profileOf(store: Store, username: string): Profile | undefined {
  return look(profiles(store)).find((one) => one.username === username)
}

/** Avatars and nicknames are looked at for one order step before the others see them. */
export function reviewProfiles({ store, now, settings }: Call): void {
  // The setting is in seconds and the times are in milliseconds: a step of 60 takes in reviews
  // begun at least 60,000 ms ago.
  const since = now - 1000 * Number(settings.orderStepSeconds)
  for (const profile of pick(
    profiles(store),
    ({ review }) => review !== undefined && review.at <= since,
  )) {
    // The `!` holds because the filter above lets through only profiles with a review.
    const { avatar, nickname } = profile.review!
    if (avatar) profile.avatar = avatar
    const user = pickOne(users(store), ({ username }) => username === profile.username)
    // The account may be missing; then the nickname is dropped, while the avatar has still been
    // taken over.
    if (nickname && user) user.passport = nickname
    // Ends the review, so the next run doesn't apply the same values again over later changes.
    delete profile.review
  }
}

/** Only the operator writes under these names. */
const reserved = new Set(['青鹭鸟', '青鹭鸟官方'])

export const profileChanges: Endpoints = {
  /** Takes a whole profile, as the app showed it; a birthday is there to stay. */
  'homepage/edit'(call) {
    const { text, store, settings, now } = call
    const user = needUser(call)
    // Trimmed before the checks, so a name of blanks counts as empty.
    const nickname = text('nickname').trim()
    if (!nickname) throw new Refusal('请输入您的新昵称')
    // An unchanged name skips the rules, so its owner can still edit the rest even if the name
    // wouldn't pass them.
    if (nickname !== user.passport) {
      if (nickname.length > 20) throw new Refusal('昵称太长了')
      if (!isNickname(nickname)) throw new Refusal('昵称只支持汉字、英文和数字')
      if (reserved.has(nickname) || isRisky(nickname)) throw new Refusal('这个昵称不能使用哦')
    }
    const birthday = text('birthday')
    // The app sends the whole profile each time, so a birthday that is empty or the same as before
    // is no change. A different one is accepted only while none is stored.
    if (birthday && birthday !== user.birthday) {
      if (user.birthday) throw new Refusal('生日不能修改哦！')
      if (!isDay(birthday) || Date.parse(birthday) > now) throw new Refusal('请选择正确的生日')
      // The first write of this handler. The refusals for nickname and birthday all come before
      // it, so a refused edit leaves nothing half saved.
      user.birthday = birthday
    }
    // Any value other than 1 or 2 leaves the gender as it was.
    if (text('gender') === '1') user.gender = '男'
    if (text('gender') === '2') user.gender = '女'

    const list = profiles(store)
    let profile = pickOne(list, ({ username }) => username === user.username)
    if (!profile) {
      list.push({ username: user.username })
      // Takes the entry back out of the list, so that the writes below go to what the list holds
      // and not to the literal that was pushed.
      profile = list.at(-1)!
    }
    // Cut to 60 without a refusal. An empty signature is stored as such, and `infoOf` then shows
    // it empty instead of using a default.
    profile.signature = text('signature').slice(0, 60)
    const background = text('background')
    // An address that isn't the user's own upload is passed over silently, and the old background
    // stays.
    if (isOwnPicture(background, settings)) profile.background = background
    const avatar = text('avatarurl')
    // What the owner sees now: the approved values, overlaid by those in review. With A approved
    // and B in review, sending B again starts nothing new, while sending A puts A into review in
    // place of B.
    const waiting = { avatar: profile.avatar, nickname: user.passport, ...profile.review }
    const isNewAvatar = avatar !== waiting.avatar && isOwnPicture(avatar, settings)
    const isNewName = nickname !== waiting.nickname
    if (isNewAvatar || isNewName) {
      // The old review is spread first, so a pending avatar survives a new nickname and the other
      // way round. Unchanged fields are left out rather than set to undefined, which would hide
      // the approved value in `waiting`. The new `at` restarts the wait for both.
      profile.review = {
        ...profile.review,
        ...(isNewName && { nickname }),
        ...(isNewAvatar && { avatar }),
        at: now,
      }
    }
    return { message: isNewAvatar || isNewName ? '修改成功，审核后生效' : '修改成功' }
  },
}
