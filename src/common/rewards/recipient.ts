import { isMobile } from '@rules/address'
import { forbiddenText, valle } from '@/common/converter'

/** Who gets what was won. Some prizes need no address: then there is none at all. */
export interface Recipient {
  name: string
  phone: string
  address?: string
}

type Words = [label: string, placeholder: string]

/** The words for each line of the form that takes it; without those for an address none is asked for. */
export interface RecipientLines {
  name: Words
  phone: Words
  address?: Words
}

const isShort = (address: string) => [...address].length < 6
const tooShort = '地址长度不能小于6个字'

/** What is wrong with it, if anything. */
export function recipientFault({ name, phone, address }: Recipient): string | undefined {
  if (!name || !phone || address === '') return '请填写完整信息'
  if (address !== undefined && isShort(address)) return tooShort
  if (!isMobile(phone)) return '手机号码有误，请填写正确的手机号码'
  return valle(name) || valle(address) ? forbiddenText : undefined
}

/** The same for what a pet gives: its address is looked at last. */
export function petGiftFault({ address, ...person }: Recipient): string | undefined {
  const fault = recipientFault(person)
  if (fault || address === undefined) return fault
  if (isShort(address)) return tooShort
  return valle(address) ? forbiddenText : undefined
}
