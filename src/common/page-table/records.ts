/*
 * Describes the pages of order records; `jilu` is also a tab.
 */
import type { PageTable } from './types'

export const records = {
  jilu: { title: '记录', channelTo: 'channel' },
  jlshow: { title: '记录详情' },
  modifyInfo: { title: '修改/取消订单' },
  orderWuli: { title: '回收物流', header: 'own', transparent: 'auto', channelTo: 'none' },
} satisfies PageTable
