/*
 * Joins the message endpoints, one account's sample messages and the payout notice into one area.
 */
import type { Area } from '../area'
import { messageCentre } from './messages'
import { tellPayout } from './pickups'
import { samples } from './samples'

export const messages: Area = {
  endpoints: messageCentre,
  messages: { luniao: samples },
  onPayout: tellPayout,
}
