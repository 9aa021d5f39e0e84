import type { PageTable } from './types'

export const account = {
  setting: { title: '系统设置' },
  login: { title: '授权登录' },
  url: { title: '青鹭鸟旧衣服回收……' },
  urlzx: { title: '青鹭鸟旧衣服回收……' },
  urlh5Tem: { title: '青鹭鸟旧衣服回收……' },
  mysave: { title: '账号安全' },
  cphone: { title: '更换手机号' },
  cpass: { title: '修改密码' },
  unsubscribe: { title: '注销账号' },
  themenu: { title: '个人信息收集与使用清单' },
  thehide: { title: '个人信息与隐私保护' },
  gyme: { title: '关于青鹭鸟' },
  bindMobile: { title: '绑定手机号' },
} satisfies PageTable
