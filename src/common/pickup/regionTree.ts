import type { Province } from '@rules/address'
import { request } from '@/platform/request'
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

/** One source puts them into an envelope, another gives them as they are. */
async function askRegions(url: string): Promise<Province[] | undefined> {
  try {
    const { data } = await request<Province[] | { data?: Province[] }>({ url })
    return Array.isArray(data) ? data : data?.data
  } catch {
    return undefined
  }
}
