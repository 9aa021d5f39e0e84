import type { PageTable } from './types'

export const booking = {
  yuyue: { title: '在线预约', header: 'own', transparent: 'auto', background: '#EB4956' },
  areaList: { title: '地址管理' },
  addarea: { title: '添加地址' },
  qr: { title: '预约成功', header: 'own', transparent: 'auto', background: '#EB4956' },
  newyuyue: { title: '预约换新' },
  yuyuegift: { title: '福利规则', header: 'own', transparent: 'auto', background: '#EB4956' },
  recycleRule: { title: '回收有礼规则说明' },
} satisfies PageTable
