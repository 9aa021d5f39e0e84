import { signRequest, writeQuery } from '@rules/signature'
import { type Answer, request } from '@/platform/request'
import { settings } from '@/platform/settings'
import { specialCheck } from './converter'
import { address, type Envelope, forbidden, type Parameters, readParameters } from './request'

/**
 * Sends an order to the partner who buys used phones, as the partner's own sales channel: with its
 * key and signed by its secret. Everything else is asked for as the app.
 */
export async function ovtget<Data>(parameters: Parameters): Promise<Answer<Envelope<Data>>> {
  const { php, extra, isSigned, values } = readParameters(parameters)
  if (values.appkey) values.appkey = settings.secondKey
  if (values.channel) values.channel = 'dodurizorid'
  if (specialCheck(values)) return forbidden
  const sign = isSigned ? `&sign=${signRequest(values, settings.secondSecret)}` : ''
  return request({ url: address(php) + writeQuery(values, /%/) + sign + extra })
}
