import { present } from './sheets'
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

/** "barred": refused for good, so that the phone asks no more. */
type Choice = boolean | 'barred'

const keyOf = (permission: Permission) => `${phonePrefix}permission.${permission}`

/** The browser stands for a phone whose owner has agreed to everything, until its settings say no. */
const choiceOf = (permission: Permission) => getStorage<Choice>(keyOf(permission)) ?? true

export function isGranted(permission: Permission): boolean {
  return choiceOf(permission) === true
}

export function isBarred(permission: Permission): boolean {
  return choiceOf(permission) === 'barred'
}

export function grant(permission: Permission, choice: Choice): void {
  setStorage(keyOf(permission), choice)
}

/**
 * Whether the app may do it. Where that isn't settled the phone asks its owner, and the app explains
 * what for.
 */
export async function requestPermission(permission: Permission): Promise<boolean> {
  if (isGranted(permission) || isBarred(permission)) return isGranted(permission)
  grant(permission, await present(() => import('./PermissionScreen.vue'), { permission }))
  return isGranted(permission)
}
