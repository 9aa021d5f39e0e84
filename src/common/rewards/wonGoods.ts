import { askService } from '@/common/askService'
import { signed } from '@/common/who'
import { showToast } from '@/platform/dialogs'
import type { Recipient } from './recipient'

/** Has goods that were won sent to somebody, and tells whether they will be. */
export async function sendWonGoods(
  itemid: string | number,
  { name: buyer_name, phone: mobile, address = '' }: Recipient,
): Promise<boolean> {
  const { ok } = await askService(
    'promotion/updateorder',
    {
      ...signed('username', 'auth'),
      buyer_name,
      mobile,
      itemid,
      timestamp: Math.floor(Date.now() / 1000),
      version: 2,
      extra: `address=${encodeURIComponent(address)}`,
    },
    { loading: '' },
  )
  if (ok) showToast('提交成功', 'success')
  return ok
}
