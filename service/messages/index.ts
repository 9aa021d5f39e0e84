import type { Area } from '../area'
import { messageCentre } from './messages'

export const messages: Area = { endpoints: messageCentre }
