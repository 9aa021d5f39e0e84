/*
 * Describes the message centre, its list and a single message.
 */
import type { PageTable } from './types'

export const messages = {
  xxzx: { title: '消息中心', header: 'own', transparent: 'always' },
  xxzxList: { title: '', channelTo: 'none' },
  message: { title: '消息详情', channelTo: 'none' },
} satisfies PageTable
