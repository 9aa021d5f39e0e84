import { encodeStrictly, md5, signRequest, type Values, writeQuery } from '@rules/signature'
import { secretOf } from '@rules/secrets'
import { decodeText } from '@/platform/pages'
import { type Answer, request } from '@/platform/request'
import { settings } from '@/platform/settings'
import {
  address,
  checkAnswer,
  type Envelope,
  environment,
  type Parameters,
  readParameters,
} from './request'

/** What every call of the appliance channel carries. */
export const applianceValues = () => ({
  appkey: settings.applianceKey,
  merchant_id: '1',
  sign_type: 'md5',
})

/** A value may come percent-encoded: it is sent as what it says, though a GET signs it as it came. */
function writeText(values: Values): string {
  const plain = Object.entries(values).map(([name, value]) => [name, decodeText(String(value))])
  return writeQuery(Object.fromEntries(plain), /%/, encodeStrictly)
}

/** Sends everything in the address, signed for the appliance channel. */
export async function get<Data>(parameters: Parameters): Promise<Answer<Envelope<Data>>> {
  const { php, extra, isSigned, values, untilBack } = readParameters(parameters)
  const sign = isSigned ? `&sign=${signRequest(values, settings.applianceSecret)}` : ''
  const answer = await request<Envelope<Data>>({
    url: address(php) + writeText(values) + sign + extra,
    header: environment(),
  })
  if (!values.adid) await checkAnswer(answer.data, { values, untilBack })
  return answer
}

/**
 * Sends a form beside the values in the address, whose signature covers them as they are written. A
 * form may be signed too, by the secret of the key that it names.
 */
export function postWith({ sign: isFormSigned, ...form }: Values) {
  return async <Data>(parameters: Parameters): Promise<Answer<Envelope<Data>>> => {
    const { php, extra, isSigned, values } = readParameters(parameters)
    const query = writeText(values)
    const sign = isSigned ? `&sign=${md5(query + settings.applianceSecret)}` : ''
    const fields = Object.entries(form).map(([name, value]) => [name, String(value)])
    if (isFormSigned) fields.push(['sign', md5(writeText(form) + formSecret(form.appkey))])
    return request({
      url: address(php) + query + sign + extra,
      header: environment(),
      form: Object.fromEntries(fields),
    })
  }
}

function formSecret(key: unknown): string {
  const isOther = key === settings.secondKey || key === settings.thirdKey
  return isOther ? secretOf(key, settings) : settings.applianceSecret
}
