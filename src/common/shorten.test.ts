/*
 * Checks that cutting and masking count whole letters, though an emoji takes several units of a
 * string's length.
 */
import { expect, test } from 'vitest'
import { maskName, shorten } from './shorten'

test.each([
  ['橘子汽水', '橘子汽水'],
  ['橘子汽水呀', '橘子汽水...'],
  ['橘子汽🍊', '橘子汽🍊'],
  ['橘子汽🍊水', '橘子汽🍊...'],
  ['橘子汽👨‍👩‍👧', '橘子汽👨‍👩‍👧'],
  ['橘子汽👩🏽‍🌾水', '橘子汽👩🏽‍🌾...'],
  ['橘子🇨🇳❤️1️⃣', '橘子🇨🇳❤️...'],
])('%s stands as %s', (text, shown) => {
  expect(shorten(text, 4)).toBe(shown)
})

// The lone family is one letter but eight units long, so it is masked, with nothing after the
// mark.
test.each([
  ['橘子汽水', '橘子汽水'],
  ['橘子汽水呀', '橘**呀'],
  ['🍊子汽水👨‍👩‍👧', '🍊**👨‍👩‍👧'],
  ['👨‍👩‍👧', '👨‍👩‍👧**'],
])('strangers read %s as %s', (name, shown) => {
  expect(maskName(name)).toBe(shown)
})
