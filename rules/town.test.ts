/*
 * Checks the invented town around a position, and that its block grid and distances agree with
 * known values.
 */
import { expect, test } from 'vitest'
import { distanceOf, placesNear, toBlocks } from './town'

test('places lie around a position, and stay where they are', () => {
  const here = { latitude: 31.1946, longitude: 121.4366 }
  const places = placesNear(here)
  expect(places).toHaveLength(9)
  expect(distanceOf(here, places[0])).toBeLessThan(0.5)
  expect(distanceOf(here, places[8])).toBeLessThan(1.5)
  // The nearest place is the middle of its own block, so asking from there finds that block first
  // again.
  expect(placesNear(places[0])[0].name).toBe(places[0].name)
})

test('the map is the one that all maps of the web use', () => {
  const { x, y } = toBlocks({ latitude: 31.2304, longitude: 121.4737 })
  expect([Math.floor(x), Math.floor(y)]).toEqual([54881, 26778])
  expect(
    distanceOf({ latitude: 31, longitude: 121 }, { latitude: 32, longitude: 121 }),
  ).toBeCloseTo(111.2, 1)
})
