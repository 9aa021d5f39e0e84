/** An address of the user's address book. */
export interface Address {
  itemid: string
  /** the account that it belongs to */
  username: string
  /** whom the courier asks for */
  truename: string
  mobile: string
  province: string
  city: string
  district: string
  /** street and door number */
  address: string
  /** 1: the user's default address; of several the last one counts */
  status: number
  /** other than 0: a prize is on its way to it */
  high_use?: number
}

export function defaultAddress(addresses: Address[]): Address | undefined {
  return addresses.findLast(({ status }) => Number(status) === 1)
}
