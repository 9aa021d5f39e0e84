import type { Settings } from '../../rules/settings'
import type { Area } from '../area'
import type { Store } from './store'

/** One request to the service. */
export interface Call {
  /** the value of a field, or the empty text */
  text: (name: string) => string
  /** the value of a field without which the service can't answer */
  need: (name: string) => string
  /** the login token, which proves who asks; empty for a guest */
  token: string
  store: Store
  settings: Settings
  /** all that the service can do */
  areas: Area[]
  /** the moment of the request, in milliseconds since 1970 */
  now: number
}

/** What an endpoint answers: its payload in `data`; a few put fields beside it. */
export interface Reply {
  data?: unknown
  message?: string
  /** a drawing, as SVG, that is the whole answer */
  picture?: string
  [field: string]: unknown
}

export interface Endpoint {
  answer: (call: Call) => Reply
  /** without this word the endpoint answers only a user who is logged in */
  isPublic?: true
  /** `sign` carries a proof that the endpoint checks itself */
  hasOwnProof?: boolean
  /** finds out first what takes its time, such as what a picture says, and keeps it for the answer */
  prepare?: (call: Pick<Call, 'text' | 'settings'>) => Promise<unknown>
}

/** An endpoint that answers anybody, also a guest. */
export const forAnyone = (answer: Endpoint['answer']): Endpoint => ({ answer, isPublic: true })

/** An area's endpoints by "php/action"; those without an action end with the slash. */
export type Endpoints = Record<string, Endpoint | Endpoint['answer']>

/** A refusal with a message for the user. It undoes what the request had changed. */
export class Refusal extends Error {
  constructor(
    message: string,
    readonly code?: number,
  ) {
    super(message)
  }
}
