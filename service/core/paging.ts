import type { Call } from './endpoint'

/** The part of a list that a request's `page` names, counted from 1. */
export function pageOf<Item>(list: Item[], { text }: Pick<Call, 'text'>, size: number): Item[] {
  const start = (Math.max(1, Math.floor(Number(text('page'))) || 1) - 1) * size
  return list.slice(start, start + size)
}
