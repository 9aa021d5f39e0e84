/*
 * Describes the pages about stray animals and the pet corner.
 */
import type { PageTable } from './types'

/**
 * `transparent` works only beside `header: 'own'`, as in `lovePets`; `cloudPetList` has the app's
 * title bar and can just colour it.
 */
export const pets = {
  stray: { title: '', header: 'own', transparent: 'always', background: '#EB4956' },
  strayshow: { title: '项目详情' },
  straylist: { title: '参与用户' },
  cloudPet: {
    title: '爱宠小窝',
    header: 'own',
    transparent: 'auto',
    background: '#EB4956',
    channelTo: 'none',
  },
  cloudPetList: { title: '我的记录', background: '#56BEFE', channelTo: 'none' },
  mystray: { title: '助力项目', header: 'own', transparent: 'auto', background: '#EB4956' },
  lovePets: { title: '爱心猫狗', header: 'own', transparent: 'auto', background: '#1798FF' },
  adoptList: { title: '我的记录' },
} satisfies PageTable
