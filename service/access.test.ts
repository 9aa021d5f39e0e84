import { expect, test } from 'vitest'
import { loginExpired } from '../rules/account'
import { openService } from './testing'

const service = openService()

const ask = async (call: string) => {
  const [endpoint, values = ''] = call.split('?')
  const [php, action] = endpoint.split('/')
  const path = `/api/app/${php}.php?action=${action}&username=luniao&${values}`
  return (await service.request(path)).json()
}

/** What the app asks for with the login token: nobody else gets it who only knows a user's name. */
test.each([
  'user/userinfo',
  'user/attainment',
  'user/shareattainment',
  'user/zhengshulist',
  'user/shsj_certificate_list',
  'user/listaddress',
  'user/addaddress',
  'user/editaddress?itemid=1',
  'user/deladdress?itemid=1',
  'user/defaultaddress?itemid=1',
  'user/edituserinfo?mobile=13900000001',
  'user/writeoff?method=check',
  'user/cancel_app_energy_status',
  'user/reminder?brand_order_id=1',
  'user/getsigninfo',
  'user/qiandao',
  'redpacket/qiandao',
  'cardpack/mall',
  'cardpack/redpacket',
  'promotionrenew/change_equity?brandorderid=1',
  'user/addrenewaddress?brandorderid=1&name=x&mobile=13900000001&address=x',
  'mall/orderlist?buyer=luniao',
  'mall/delorder?buyer=luniao&itemid=3308156274',
  'brand/brandorder_new?status=0',
  'brand/delete?id=1&cancelreason=x',
  'club/add?gid=304&content=x',
  'club/comment?clubid=8801&content=x',
  'club/hidden?itemid=8801',
  'user/dianzan?tid=8801',
  'envcash/lnz_income_record',
  'envcash/exchange?exchangecash=9.6&exchangecredit=960',
  'envcash/partner_inviter',
  'envcash/recommend_cash?money=20',
  'promotionhighworth/join?actid=1',
  'promotionhighworth/pop',
  'promotionhighworth/order?actid=1',
  'promotionhighworth/zerojoin?actid=1',
  'promotion/updateorder?itemid=1',
  'promotiontopgift/show',
  'promotiontopgift/addorder?id=1',
  'user/task?type=sharefriends',
  'credit/add?type=promotion',
])('%s asks for the owner', async (call) => {
  expect(await ask(call)).toMatchObject({ isSucess: false, message: loginExpired })
})

test('a password can be guessed a few times, then there is a pause for it, also for the right one', async () => {
  const logIn = (password: string) => ask(`member/login?password=${password}`)
  for (const guess of ['a', 'b', 'c', 'd']) await logIn(guess)
  await ask('member/login?token=expired')
  expect(await logIn('luniao123')).toMatchObject({ isSucess: true })
  for (const guess of ['a', 'b', 'c', 'd', 'e']) await logIn(guess)
  expect(await logIn('luniao123')).toMatchObject({ isSucess: false, message: /次数过多/ })
})
