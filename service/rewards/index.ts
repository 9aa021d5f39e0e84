import type { Area } from '../area'
import { cardPack, newBenefits } from './cardPack'
import { cardPackDrawings } from './cardPackDrawings'
import { games } from './games'
import { countLotteryVisit, lottery, settleLottery } from './lottery'
import { lotteryDrawings } from './lottery/drawings'
import { pickupBenefits, sendReachedGift } from './pickupBenefits'
import { wonGoods } from './wonGoods'

export const rewards: Area = {
  endpoints: { ...lottery, ...wonGoods, ...cardPack, ...pickupBenefits, ...games.endpoints },
  drawings: { ...cardPackDrawings, ...games.drawings, ...lotteryDrawings },
  settle: settleLottery,
  onPoint: countLotteryVisit,
  onPayout: sendReachedGift,
  userInfo: (user, call) => ({ welfarecounts: newBenefits(call, user).num }),
  tiles: { vertical: [{ aid: '2021', picture: 'home/signIn.png', url: '/pages/qiandao/qiandao' }] },
}
