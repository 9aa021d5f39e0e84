/*
 * Declines a quote while the connection breaks, once before and once after the service acted. Only
 * the order list loaded afterwards tells the two apart, and it decides between an error and
 * success.
 */
import { expect, test, vi } from 'vitest'
import { luxuryStatus } from '@rules/luxury'
import { isCode } from '@rules/codes'
import { dialogs } from '@/platform/dialogs'
import { answerWith } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { openPage } from '@/testing/openPage'
import { useLuxuryGoodsOrderlist } from './luxuryGoodsOrderlist'

test.each([
  ['before', '网络', true],
  ['after', '订单取消成功', false],
])(
  'a quote is declined, and its answer lost %s the service acted',
  async (moment, words, isOpen) => {
    await logIn()
    const { logic } = openPage(useLuxuryGoodsOrderlist)
    const quoted = () =>
      logic.main.items.value.find(({ status }) => isCode(status, luxuryStatus.quoted))
    await vi.waitFor(() => expect(quoted()).toBeDefined())
    answerWith('luxury/cancel_order', async (serve) => {
      if (moment === 'after') await serve()
      throw new TypeError('the connection broke')
    })
    logic.asked.value = { id: String(quoted()!.id), refusal: 'cancel_order' }
    await logic.decline()
    expect(dialogs.toast?.text).toContain(words)
    // Before: the question stays open and the quote remains. After: both are gone, which needs the
    // list to hold just one quoted order.
    expect([Boolean(logic.asked.value), Boolean(quoted())]).toEqual([isOpen, isOpen])
  },
)
