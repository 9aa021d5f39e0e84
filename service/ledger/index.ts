/*
 * Binds the ledger into one area: its endpoints, the paying out of due orders, the entries of
 * sample orders and a guide page on coins.
 */
import type { Area } from '../area'
import { cards } from './cards'
import { samplePayouts, settleOrders } from './orders'
import { payments } from './payments'
import { statement } from './statement'

const coinGuide = `<h1>鹭鸟币指南</h1>
<h2>怎么得到鹭鸟币</h2>
<p>旧衣、旧书等回收完成后，按重量得到鹭鸟币；签到、做任务和参加活动也能得到。</p>
<h2>鹭鸟币有什么用</h2>
<p>可以在商城兑换好物、充话费，也可以捐给公益项目。</p>`

export const ledger: Area = {
  endpoints: { ...payments, ...cards, ...statement },
  settle: settleOrders,
  entries: samplePayouts,
  webPages: { '/h5/qlnGuide': () => coinGuide },
}
