import type { PageTable } from './types'

export const messages = {
  xxzx: { title: '消息中心', header: 'own', transparent: 'always' },
  xxzxList: { title: '' },
  message: { title: '消息详情' },
} satisfies PageTable
