/*
 * Describes the pages for signing in daily, for draws, quizzes and gifts.
 */
import type { PageTable } from './types'

/**
 * `gjzzero` is the only entry here that a pull from the top refreshes. `qiandao` stores its
 * `channelId` as `channel`, so code that reads the other field won't see it.
 */
export const rewards = {
  qiandao: {
    title: '签到福利',
    header: 'own',
    transparent: 'auto',
    background: '#EB4956',
    channelTo: 'channel',
  },
  answer: { title: '', header: 'own' },
  answershow: { title: '', header: 'own' },
  draw: { title: '幸运翻牌', header: 'own' },
  drawlist: { title: '我的权益' },
  gjzdraw: { title: '天天抽奖' },
  gjzdetail: { title: '抽奖详情', header: 'own', transparent: 'auto' },
  gjzlist: { title: '抽奖记录' },
  gjzzero: { title: '0元立即领', background: '#FFF3E5', pullDown: true, channelTo: 'none' },
  redbag: { title: '红包抢不停', header: 'own' },
  prizeRecord: { title: '往期有礼', channelTo: 'none' },
  prizeForm: { title: '礼物领取登记', channelTo: 'none' },
  MilepostIndex: { title: '瓜分鹭鸟币', header: 'own', transparent: 'auto', background: '#EB4956' },
  couponList: { title: '道具中心', channelTo: 'none' },
} satisfies PageTable
