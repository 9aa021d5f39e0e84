import { drawnAddress } from '@/common/request'
import { who } from '@/common/who'

/**
 * The address of a certificate that the service draws for one gift. `a=xiazai` asks for the copy
 * to keep.
 */
export function certificateAddress(
  endpoint: string,
  id: string,
  { isSigned = true, isCopy = true } = {},
): string {
  const [php, action] = endpoint.split('/')
  const values = { action, ...who('appkey'), ...(isCopy && { a: 'xiazai' }), id }
  return drawnAddress(php, values, isSigned)
}
