import { kefu, open } from '@/common/routes'

/** One of the two tiles of `<tile-pair>`. */
export interface PairTile {
  title: string
  /** one line or two */
  lines: string[]
  /** below the picture base */
  picture: string
  run: () => unknown
}

/** Where else the forms lead. */
export const serviceTile: PairTile = {
  title: '客服中心',
  lines: ['人工时间', '8:00-22:00'],
  picture: 'image/ali/yuyue/yuyue-bg3.png',
  run: kefu,
}

export const strayTile: PairTile = {
  title: '喵汪援助',
  lines: ['为流浪猫狗', '安家、捐粮'],
  picture: 'image/ali/yuyue/5270yuyue/stray_tjImg.png',
  run: () => open('/pages/stray/stray'),
}
