import type { City, Province } from '@rules/address'
import type { UnreadList } from '@rules/codes'
import { request } from '@/platform/request'
import { readList } from '../readAnswer'
import { address } from '../request'

const asked = new Map<string, Promise<Province[] | undefined>>()

/** The country's regions. Each source is asked once, and again where that failed. */
export function loadRegions(
  source = `${address('citys')}action=areas`,
): Promise<Province[] | undefined> {
  const known = asked.get(source)
  if (known) return known
  const regions = askRegions(source).then((found) => {
    if (!found) asked.delete(source)
    return found
  })
  asked.set(source, regions)
  return regions
}

type CityAnswer = { code?: string; name: string; sub: UnreadList<City['sub'][number]> }
type ProvinceAnswer = { code?: string; name: string; sub: UnreadList<CityAnswer> }

/**
 * One source puts them into an envelope, another gives them as they are, and codes to districts alone:
 * the picker tells the others by their names.
 */
async function askRegions(url: string): Promise<Province[] | undefined> {
  try {
    const { data } = await request<ProvinceAnswer[] | { data?: ProvinceAnswer[] }>({ url })
    const provinces = Array.isArray(data) ? data : data?.data
    return provinces?.map((province) => ({
      ...province,
      code: province.code || province.name,
      sub: readList(province.sub).map((city) => ({
        ...city,
        code: city.code || city.name,
        sub: readList(city.sub),
      })),
    }))
  } catch {
    return undefined
  }
}
