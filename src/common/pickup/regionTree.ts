import type { Province } from '@rules/address'
import { request } from '@/platform/request'
import { address } from '../request'

let asked: Promise<Province[] | undefined> | undefined

/** The country's regions. They are asked for once, and again where that failed. */
export function loadRegions(): Promise<Province[] | undefined> {
  asked ??= askRegions().then((regions) => {
    if (!regions) asked = undefined
    return regions
  })
  return asked
}

async function askRegions(): Promise<Province[] | undefined> {
  try {
    const answer = await request<{ data?: Province[] }>({ url: `${address('citys')}action=areas` })
    return answer.data?.data
  } catch {
    return undefined
  }
}
