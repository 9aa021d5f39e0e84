import { Refusal } from '../core/endpoint'

/** What a checkout writes of each thing bought. */
export type SentLine = Record<string, unknown>

export const priceHasChanged = '商品价格有变化，请返回后重新下单'

export function readContact({ buyer_name, buyer_mobile, buyer_address }: SentLine) {
  const contact = {
    truename: String(buyer_name ?? ''),
    mobile: String(buyer_mobile ?? ''),
    // a municipality is its own province
    address: String(buyer_address ?? '').replace(/^(.+市)\1/, '$1'),
  }
  if (!contact.truename || !contact.mobile || !contact.address) throw new Refusal('请完善收货信息')
  return contact
}

/** The option that was chosen; what the buyer has noted, maybe with brackets too, stands in brackets behind it. */
export const readOption = ({ s1 }: SentLine) => String(s1 ?? '').replace(/\(.*\)$/s, '')
