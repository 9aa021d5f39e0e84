import type { Area } from '../area'
import { lottery } from './lottery'

export const rewards: Area = {
  endpoints: lottery,
  tiles: { vertical: [{ aid: '2021', picture: 'home/signIn.png', url: '/pages/qiandao/qiandao' }] },
}
