import { isMobile } from '@rules/address'
import { containsEmoji, forbiddenText, valle } from '@/common/converter'

export const incomplete = '请填写完整信息'

interface Contact {
  name: string
  phone: string
  street: string
}

/** A name as it is sent: without the blanks that people put between its characters. */
export const bareName = (name: string) => name.replace(/\s/g, '')

/** What is wrong with an address that was typed, if anything: first its parts … */
export function contactFault({ name, phone, street }: Contact): string | undefined {
  if (!bareName(name) || !phone || !street) return incomplete
  if (bareName(name).length > 5) return '姓名不可超过五个字'
  if (street.length < 3) return '详细地址不能少于3个字'
  return isMobile(phone) ? undefined : '手机号码有误，请填写正确的手机号码'
}

/** … then characters that nobody can send. */
export function characterFault({ name, street }: Contact): string | undefined {
  if (valle(name) || valle(street)) return forbiddenText
  const isOdd = containsEmoji(name) || containsEmoji(street)
  return isOdd ? '姓名或详细地址中不能有表情包或特殊符号' : undefined
}
