/*
 * Bundles the pictures and sample messages about books, with no endpoints.
 */
import type { Area } from '../area'
import { drawings } from './drawings'
import { messages } from './messages'

export const books: Area = { endpoints: {}, drawings, messages: { luniao: messages } }
