import type { Area } from '../area'
import { messageCentre } from './messages'
import { samples } from './samples'

export const messages: Area = { endpoints: messageCentre, messages: { luniao: samples } }
