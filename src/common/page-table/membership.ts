/*
 * Describes the pages for top-ups, membership benefits and levels.
 */
import type { PageTable } from './types'

/**
 * `benefitseExplain`, `score` and `scorerecord` have dark title bars and need `color: 'white'`,
 * since the text is black otherwise.
 */
export const membership = {
  phonePay: { title: '缴费充值', header: 'own', window: '#F1F1F1' },
  phoneSucceed: { title: '充值成功' },
  videoVip: { title: '会员充值', window: '#F1F1F1' },
  videoSueeccd: { title: '缴费充值' },
  vipBenefitse: { title: '会员权益', header: 'own', transparent: 'auto', background: '#FE696F' },
  viprule: { title: '会员规则' },
  benefitseExplain: {
    title: '会员权益',
    background: '#01010E',
    color: 'white',
    window: '#2b2433',
  },
  score: { title: '会员升级', background: '#3F3F3F', color: 'white' },
  scorerecord: { title: '任务分', background: '#3F3F3F', color: 'white' },
} satisfies PageTable
