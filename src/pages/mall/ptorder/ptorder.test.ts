import { expect, test, vi } from 'vitest'
import { askService } from '@/common/askService'
import { payOrder } from '@/common/pay'
import { redirect } from '@/platform/pages'
import { payWithAlipay, transferMoney } from '@/platform/payment'
import { sent } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { usePtorder } from './ptorder'

vi.mock('@/platform/payment', async (original) => ({
  ...(await original<object>()),
  payWithAlipay: vi.fn(),
}))

async function buy() {
  const { logic } = openPage(usePtorder, { itemid: '322', s1: '无规格' })
  await vi.waitFor(() => expect(logic.main.value && logic.address.value).toBeTruthy())
  void logic.submit()
}

const endings: Record<string, (id: string) => Promise<unknown>> = {
  paid: (idd) => payOrder({ idd, title: '垃圾袋', rmb: '9.90', username: 'luniao' }),
  closed: (itemid) => askService('mall/delorder', { itemid }),
}

test.each(Object.keys(endings))(
  'what was left unpaid, and %s in the records since, is ordered anew',
  async (ending) => {
    await logIn()
    vi.mocked(payWithAlipay).mockRejectedValueOnce(new Error('cancelled'))
    await buy()
    expect(await answerDialog()).toBe('支付失败！')

    vi.mocked(payWithAlipay).mockImplementation(async (order) => {
      await transferMoney(order)
      return { code: 9000, data: { code: 9000 } }
    })
    await endings[ending](sent('alisign/get_sign')[0].out_trade_no)
    await buy()
    await vi.waitFor(() => expect(redirect).toHaveBeenCalled())
    expect(sent('mall/order')).toHaveLength(2)
  },
)
