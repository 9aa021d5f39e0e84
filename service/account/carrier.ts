import { Refusal } from '../core/endpoint'
import type { Chance } from '../core/world'

/** Plays the carrier, which proves to the service that a phone has a number. */
const proofs = new Map<string, { openid: string; mobile: string }>()

export function identify(mobile: string, chance: Chance) {
  if (!mobile) throw new Refusal('no number in this phone')
  const [access_token, openid] = [chance.hex(16), chance.hex(8)]
  proofs.set(access_token, { openid, mobile })
  return { access_token, openid }
}

/** The cloud function that turns a proof into the number. */
export function onelogin({ access_token, openid }: { access_token?: string; openid?: string }) {
  const proof = proofs.get(access_token ?? '')
  if (!proof || proof.openid !== openid) throw new Refusal('unknown proof')
  return { res: { phoneNumber: proof.mobile } }
}

export function isOwnNumber(mobile: string, access_token: string, openid: string): boolean {
  const proof = proofs.get(access_token)
  return proof?.openid === openid && proof.mobile === mobile
}
