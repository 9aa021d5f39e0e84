/*
 * Builds the tree of regions once, when the module loads, from flat lists of codes and names. The
 * endpoint gives out the same tree that `isRegion` searches, so a choice made from it passes that
 * check.
 */
import { areaList } from '@vant/area-data'
import type { City, Province } from '../../rules/address'
import { type Endpoints, forAnyone } from './endpoint'

/** The whole country: provinces with their cities, these with their districts. */
export const regions: Province[] = list(areaList.province_list, '').map((province) => ({
  ...province,
  sub: list(areaList.city_list, province.code.slice(0, 2)).map((city): City => ({
    ...city,
    sub: list(areaList.county_list, city.code.slice(0, 4)),
  })),
}))

export const regionTree: Endpoints = {
  'citys/areas': forAnyone(() => ({ data: regions })),
}

export function isRegion(province: string, city: string, district: string): boolean {
  return regions.some(
    ({ name, sub }) =>
      name === province &&
      sub.some((one) => one.name === city && one.sub.some((two) => two.name === district)),
  )
}

/**
 * Codes nest by their first digits: a province's 33 starts its city 3301.., and 3301 that city's
 * districts. An empty start takes all.
 */
function list(names: Record<string, string>, start: string) {
  const codes = Object.keys(names).filter((code) => code.startsWith(start))
  return codes.map((code) => ({ code, name: names[code] }))
}
