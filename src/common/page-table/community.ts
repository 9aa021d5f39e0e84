/*
 * Describes the community's pages: topics, posts, questions and profiles.
 */
import type { PageTable } from './types'

/**
 * `quanzi` is also a tab, and `tabs` in `index.ts` holds its path as a plain string. Whoever
 * renames the key has to change that path too, as the compiler won't notice. It is also the one
 * entry here that sets `channelTo`.
 */
export const community = {
  quanzi: { title: 'ziri', header: 'own', channelTo: 'channel' },
  roomedit: { title: '编辑资料' },
  room: { title: '个人主页', header: 'own' },
  startopic: { title: 'ziri', header: 'own', background: '#EB4956' },
  newstopic: { title: 'ziri', header: 'own', background: '#EB4956' },
  tuqzzx: { title: 'ziri', header: 'own', background: '#EB4956' },
  hottopic: { title: '社区话题' },
  topic: { title: 'ziri', header: 'own' },
  ftcly: { title: '选择要发布的话题' },
  fatie: { title: '发布动态' },
  roomfriend: { title: '个人主页', header: 'own' },
  myfollow: { title: '关注列表' },
  myfans: { title: '我的粉丝' },
  wxgroup: { title: '青鹭鸟粉丝社群', window: '#fff3ec' },
  QandA: { title: 'ziri', header: 'own', background: '#EB4956' },
  searchList: { title: '搜索问题', header: 'own', background: '#EB4956' },
  PutQuestion: { title: '发布话题' },
  answerList: { title: '回答问题' },
  questionShow: { title: '问题详情' },
  mytopic: { title: '我的社区', background: '#ff6375', color: 'white' },
} satisfies PageTable
