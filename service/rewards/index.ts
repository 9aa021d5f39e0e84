import type { Area } from '../area'
import { lottery } from './lottery'
import { wonGoods } from './wonGoods'

export const rewards: Area = {
  endpoints: { ...lottery, ...wonGoods },
  tiles: { vertical: [{ aid: '2021', picture: 'home/signIn.png', url: '/pages/qiandao/qiandao' }] },
}
