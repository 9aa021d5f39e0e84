/*
 * Gathers the referral modules into one `Area` object. Endpoints from four maps are spread into a
 * single one, so their names must not clash: a later map would silently replace an earlier entry.
 * `playFriends` is handed over as the `settle` hook unchanged, while `onPayout` turns a user's
 * origin into two people and leaves it to `payForPickup` to decide who is paid.
 */
import type { Area } from '../area'
import { captains } from './captains'
import { drawings } from './drawings'
import { originOf, referrerOf, userNamed } from './friends'
import { officerPages } from './officers'
import { partners } from './partners'
import { playFriends } from './play'
import { posters } from './posters'
import { friendEntries, isCaptain, isPartner, payForPickup } from './rewards'

export const referral: Area = {
  endpoints: { ...captains, ...partners, ...officerPages, ...posters },
  drawings,
  tiles: {
    across: [{ aid: '2031', picture: 'home/recommend.png', url: '/pages/recommend/recommend' }],
  },
  /** the sample account leads a team itself */
  messages: {
    qingye: [
      [
        52,
        true,
        {
          type: '2',
          title: '加入鹭鸟长的团队，一起回收',
          subhead: '好友给了您邀请码？在这里填写，和TA一起参与回收。',
          thumb: 'message/team.png',
          content: '<p>好友给了您邀请码？填写以后，就能和TA一起参与回收。</p>',
          app_url: '/pages/share/share',
        },
      ],
    ],
  },
  entries: friendEntries,
  /** A captain who is a partner too has environmental gold. */
  userInfo: (user, { store }) => ({
    muserid: referrerOf(store, user)?.code ?? '',
    new_lnz: isCaptain(user) && isPartner(user) ? '0' : '1',
  }),
  settle: playFriends,
  // The `{}` keeps the destructuring from throwing for a user without an origin. `payForPickup`
  // takes either person as missing and skips that reward.
  onPayout(order, user, call) {
    const { captain, inviter } = originOf(call.store, user) ?? {}
    payForPickup(call, order, {
      captain: userNamed(call.store, captain),
      inviter: userNamed(call.store, inviter),
    })
  },
}
