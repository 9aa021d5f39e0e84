import { environment, type Envelope } from '@/common/request'
import { request } from '@/platform/request'

/** Sends a request of the app itself, at an address made by hand; a lost answer changes nothing. */
export async function sendOwn<Data>(url: string): Promise<Envelope<Data> | undefined> {
  try {
    return (await request<Envelope<Data>>({ url, header: environment() })).data
  } catch (failure) {
    console.debug('no answer at start-up', failure)
    return undefined
  }
}
