/*
 * Lets one user prove a number and two users try to bind it, to check that a proof belongs to the
 * user who made it.
 */
import { expect, test } from 'vitest'
import { readSettings } from '../../rules/settings'
import { smsCodeProof } from '../../rules/signature'
import { askService, openService } from '../testing'

test('a number that somebody has proved goes to nobody else, also when they ask first', async () => {
  const service = openService()
  const ask = (endpoint: string, values: object) => askService(service, endpoint, values)
  const register = async (code: string) => {
    const { username, zivud_auth: auth } = (await ask('webln/bind', { username: '', code })).data
    return { username, auth }
  }
  const [owner, stranger] = [await register('owner'), await register('stranger')]

  const mobile = '13900000071'
  // The signature has to be made from the same number and timestrap as the request below sends.
  const sign = smsCodeProof(mobile, readSettings({}).salt, 5)
  await ask('brand/send_sms', { mobile, timestrap: 5, version: 2, sign })
  const proof = { mobile, mobilecode: '123456' }
  expect(await ask('bindmobile/verify_code', { ...owner, ...proof })).toMatchObject({
    isSucess: true,
  })
  const bind = (who: object) => ask('user/edituserinfo', { ...who, mobile })
  // The stranger tries first, while the owner's proof is still unused; after the owner's success
  // it would be gone, and a refusal would show nothing.
  expect(await bind(stranger)).toMatchObject({ isSucess: false, message: '请先验证手机号' })
  expect(await bind(owner)).toMatchObject({ isSucess: true, data: { mobile } })
})
