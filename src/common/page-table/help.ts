/*
 * Describes the question and complaint pages; only `question` draws its own header.
 */
import type { PageTable } from './types'

export const help = {
  question: { title: '', header: 'own' },
  qlist: { title: '问题列表' },
  faq: { title: '问题详情' },
  asklist: { title: '投诉与建议' },
  askadd: { title: '添加投诉与建议' },
  askshow: { title: '投诉与建议' },
} satisfies PageTable
