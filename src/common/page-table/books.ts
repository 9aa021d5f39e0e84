/*
 * Describes the pages for booking a collection of books.
 */
import type { PageTable } from './types'

/**
 * Where `channelTo` is missing, as in `bookQty`, the `channelId` goes to the global field of that
 * name; `none` keeps it out.
 */
export const books = {
  bookyuyue: { title: '图书预约', header: 'own', transparent: 'always', background: '#0EB082' },
  bookpost: { title: '图书预约', background: '#0EB082', channelTo: 'none' },
  bookQty: { title: '图书预约', background: '#0EB082' },
  bookqr: { title: '预约成功', header: 'own' },
  starbookyuyue: { title: '书籍回收', header: 'own', transparent: 'auto', channelTo: 'none' },
  bookFl: {
    title: '福利规则',
    header: 'own',
    transparent: 'auto',
    background: '#EB4956',
    channelTo: 'none',
  },
  handleDes: { title: '旧书处理和去向', channelTo: 'none' },
} satisfies PageTable
