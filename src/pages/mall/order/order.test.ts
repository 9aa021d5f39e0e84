import { expect, test, vi } from 'vitest'
import { askUserInfo } from '@/common/account/userInfo'
import { redirect } from '@/platform/pages'
import { answerWith, sent } from '@/testing/calls'
import { logIn, logInByWeixin } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { useOrder } from './order'

async function openLoaded(itemid: string, query = {}) {
  await logIn()
  const { logic } = openPage(useOrder, { itemid, s1: '默认规格', ...query })
  await vi.waitFor(() => {
    expect(logic.LnbYH.value ?? logic.couponlist.value.length).toBeTruthy()
    expect(logic.isBusy.value).toBe(false)
  })
  return logic
}

test('goods in coins cost what the member level leaves of them', async () => {
  const logic = await openLoaded('835')
  const credit = async () => Number((await askUserInfo())!.credit)
  const before = await credit()
  expect(logic.coins.value).toBe(612)
  await logic.submit()
  expect(redirect).toHaveBeenCalledWith(
    '/pages/mallsuccess/mallsuccess',
    expect.objectContaining({ title: '兑换成功' }),
  )
  expect(await credit()).toBe(before - 612)
})

test('a payment that got no answer leads on at the next try, also after a reload', async () => {
  let isLost = true
  answerWith('mall/pay', async (serve) => {
    const answer = await serve()
    if (isLost) throw new TypeError('the connection broke')
    return answer
  })
  const logic = await openLoaded('835')
  const paying = logic.submit()
  expect(await answerDialog(false)).toBe('没有收到付款结果，请再查一次')
  await paying
  expect(redirect).not.toHaveBeenCalled()

  isLost = false
  await (await openLoaded('835')).submit()
  expect(redirect).toHaveBeenCalledWith('/pages/mallsuccess/mallsuccess', expect.anything())
  expect(sent('mall/order')).toHaveLength(1)
})

test('somebody else who logs in gets nothing of the former order', async () => {
  await openLoaded('806')
  const query = expect.objectContaining({ itemid: '806' })
  await logInByWeixin('new')
  await vi.waitFor(() => expect(redirect).toHaveBeenCalledWith(expect.any(String), query))
})

test('a top-up needs a whole number', async () => {
  const logic = await openLoaded('858')
  logic.content.value = '1280000'
  void logic.submit()
  expect(await answerDialog()).toBe('请检查需要充值的手机号码是否填写正确！')
  expect(sent('mall/order')).toEqual([])
})

test('goods that are bought, not exchanged, for coins take no discount in coins', async () => {
  answerWith('mall/show', async (serve) => {
    const { data } = await (await serve()).json()
    data.show.paytype = '0'
    return Response.json({ isSucess: true, data })
  })
  await logIn()
  const { logic } = openPage(useOrder, { itemid: '835', symbolNum: '2' })
  await vi.waitFor(() => expect(logic.areCouponsKnown.value).toBe(true))
  expect(logic.coins.value).toBe(1360)
  void logic.submit()
  await vi.waitFor(() => expect(sent('mall/order')).toHaveLength(1))
  const [order] = sent('mall/order')
  expect(JSON.parse(order.odatas)[0]).toMatchObject({
    price: 1360,
    amount: '1360.00',
    discount: '',
  })
  expect(sent('promotioncoupon/usable_points_coupon')).toEqual([])
})
