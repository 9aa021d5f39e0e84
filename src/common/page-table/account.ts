/*
 * Describes the pages for settings, login, account security and privacy.
 */
import type { PageTable } from './types'

/**
 * `satisfies` keeps the key names in the type, and `Route` is built from them; a `PageTable`
 * annotation would widen them to any string.
 */
export const account = {
  setting: { title: '系统设置', channelTo: 'channel' },
  login: { title: '授权登录', channelTo: 'channel' },
  url: { title: '青鹭鸟旧衣服回收……', channelTo: 'none' },
  urlzx: { title: '青鹭鸟旧衣服回收……' },
  urlh5Tem: { title: '青鹭鸟旧衣服回收……' },
  mysave: { title: '账号安全', channelTo: 'channel' },
  cphone: { title: '更换手机号', channelTo: 'channel' },
  cpass: { title: '修改密码', channelTo: 'none' },
  unsubscribe: { title: '注销账号', channelTo: 'none' },
  themenu: { title: '个人信息收集与使用清单', channelTo: 'none' },
  thehide: { title: '个人信息与隐私保护', channelTo: 'none' },
  gyme: { title: '关于青鹭鸟', channelTo: 'none' },
  bindMobile: { title: '绑定手机号', channelTo: 'none' },
} satisfies PageTable
