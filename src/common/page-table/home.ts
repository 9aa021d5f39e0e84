import type { PageTable } from './types'

export const home = {
  index: { title: '青鹭鸟-旧衣服回收', header: 'own', background: '#EB4956' },
  my: { title: '个人中心', header: 'own', transparent: 'auto', background: '#EB4956' },
  xxzx: { title: '消息中心', header: 'own', transparent: 'always' },
  xxzxList: { title: '' },
  myzs: { title: '我的成就', header: 'own', transparent: 'auto', background: '#01010E' },
  message: { title: '消息详情' },
  question: { title: '', header: 'own' },
  qlist: { title: '问题列表' },
  faq: { title: '问题详情' },
  asklist: { title: '投诉与建议' },
  askadd: { title: '添加投诉与建议' },
  askshow: { title: '投诉与建议' },
  myzsDetail: { title: '', header: 'own', transparent: 'auto', background: '#01010E' },
} satisfies PageTable
