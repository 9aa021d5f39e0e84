import { ask } from './dialogs'
import { getStorage, phonePrefix, setStorage } from './storage'

/** What the phone lets an app do only when its owner agrees. */
export const permissions = {
  notification: '发送通知',
  call: '拨打电话',
  camera: '使用相机',
  photo: '访问相册',
  location: '获取位置',
}

export type Permission = keyof typeof permissions

const keyOf = (permission: Permission) => `${phonePrefix}permission.${permission}`

/** The browser stands for a phone whose owner has agreed to everything, until its settings say no. */
export function isGranted(permission: Permission): boolean {
  return getStorage(keyOf(permission)) !== false
}

export function grant(permission: Permission, isAllowed: boolean): void {
  setStorage(keyOf(permission), isAllowed)
}

/** Whether the app may do it; the phone asks its owner where that isn't settled yet. */
export async function requestPermission(permission: Permission): Promise<boolean> {
  if (isGranted(permission)) return true
  const question = `允许“青鹭鸟”${permissions[permission]}吗？`
  const isAllowed = await ask(question, { title: '权限申请', cancel: '拒绝', confirm: '允许' })
  if (isAllowed) grant(permission, true)
  return isAllowed
}
