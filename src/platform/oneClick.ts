import { timeLimit } from './request'
import { settings } from './settings'

/** What the carrier gives for the phone's own number, once its owner has agreed. */
export interface CarrierProof {
  access_token: string
  openid: string
}

/** Whether the carrier offers its one-click login. */
export async function preLogin(): Promise<boolean> {
  return settings.phoneNumber !== ''
}

/** The carrier's proof for the number in this phone. */
export function identifyPhone(): Promise<CarrierProof> {
  return callCarrier('identify', {})
}

/** The cloud function of the provider that turns a proof into the number. */
export async function onelogin(proof: CarrierProof): Promise<string> {
  const answer = await callCarrier<{ res: { phoneNumber: string } }>('onelogin', proof)
  return answer.res.phoneNumber
}

async function callCarrier<Result>(name: string, values: object): Promise<Result> {
  const call = { method: 'POST', body: JSON.stringify(values), signal: timeLimit() }
  const answer = await fetch(`/carrier/${name}`, call)
  if (!answer.ok) throw new Error(`the carrier refused: ${answer.status}`)
  return answer.json()
}
