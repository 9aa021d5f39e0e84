import type { Area } from '../area'
import { countLotteryVisit, lottery, settleLottery } from './lottery'
import { wonGoods } from './wonGoods'

export const rewards: Area = {
  endpoints: { ...lottery, ...wonGoods },
  settle: settleLottery,
  onPoint: countLotteryVisit,
  tiles: { vertical: [{ aid: '2021', picture: 'home/signIn.png', url: '/pages/qiandao/qiandao' }] },
}
