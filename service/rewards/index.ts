/*
 * Joins the separate reward features into one area, mostly by spreading their endpoints and
 * drawings into shared tables, and passes the area's events on to them.
 */
import type { Area } from '../area'
import { cardPack, newBenefits } from './cardPack'
import { cardPackDrawings } from './cardPackDrawings'
import { games } from './games'
import { countLotteryVisit, lottery, settleLottery } from './lottery'
import { lotteryDrawings } from './lottery/drawings'
import { news } from './news'
import { pickupBenefits, sendReachedGift } from './pickupBenefits'
import { payPacket, signIn } from './signIn'
import { signInDrawings } from './signInDrawings'
import { wonGoods } from './wonGoods'

/**
 * A later spread wins where keys clash, and the keys written out below replace those of news whole
 * instead of merging with them.
 */
export const rewards: Area = {
  ...news,
  endpoints: {
    ...lottery,
    ...wonGoods,
    ...cardPack,
    ...pickupBenefits,
    ...signIn,
    ...games.endpoints,
  },
  drawings: { ...cardPackDrawings, ...signInDrawings, ...games.drawings, ...lotteryDrawings },
  webPages: games.webPages,
  settle(call) {
    settleLottery(call)
    games.settle(call)
  },
  onPoint: countLotteryVisit,
  onPayout: sendReachedGift,
  onTransfer: payPacket,
  userInfo: (user, call) => ({ welfarecounts: newBenefits(call, user).num }),
  tiles: { vertical: [{ aid: '2021', picture: 'home/signIn.png', url: '/pages/qiandao/qiandao' }] },
}
