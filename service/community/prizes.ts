/*
 * Lists the signed-in user's lottery prizes and lets other modules look up one of them, both from
 * the same fixed table.
 */
import type { Endpoints } from '../core/endpoint'
import { needUser } from '../ledger/users'

/** What users have won in the lottery and can show, by user name. */
const won: Record<string, { actid: string; mall_title: string; photo: string }[]> = {
  luniao: [
    { actid: '20418', mall_title: '护眼台灯', photo: 'lottery/lamp.png' },
    { actid: '20377', mall_title: '316不锈钢保温杯', photo: 'lottery/thermos.png' },
  ],
}

/**
 * Searches only this user's prizes, so an `actid` won by somebody else gives undefined, as does a
 * user without prizes.
 */
export function findPrize(username: string, actid: string) {
  return won[username]?.find((prize) => prize.actid === actid)
}

export const prizes: Endpoints = {
  'promotionhighworth/prizelist'(call) {
    // A user who has won nothing gets an empty list. `photo` is taken out of each answer and goes
    // out as the full address in `mall_thumb`.
    const found = won[needUser(call).username] ?? []
    return {
      data: found.map(({ photo, ...prize }) => ({
        ...prize,
        mall_thumb: `${call.settings.pictureBase}/${photo}`,
      })),
    }
  },
}
