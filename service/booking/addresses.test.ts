/*
 * Takes one address through adding, editing and deleting by way of the app's calls, with a second
 * user who must not reach it.
 */
import { expect, test } from 'vitest'
import { writeQuery } from '../../rules/signature'
import { openService } from '../testing'

const service = openService()

const call = async (php: string, values: object) =>
  (await service.request(`/api/app/${php}.php?${writeQuery({ ...values })}`)).json()

const owner = await call('member', { action: 'login', username: 'luniao', password: 'luniao123' })

const ask = (action: string, values = {}, auth = owner.data.token) =>
  call('user', { action, auth, ...values })

const region = { province: '浙江省', city: '杭州市' }
const added = { ...region, truename: '张三', telephone: '13900000001', address: '文三路100号' }

test('an address book has one default, and only its owner gets at it', async () => {
  // The words of an unused picker, "please choose", are no district and must not be stored as one.
  expect(await ask('addaddress', { ...added, district: '请选择' })).toMatchObject({
    isSucess: false,
    message: '请选择所在地区',
  })
  await ask('addaddress', { ...added, district: '西湖区' })
  // New addresses go to the front, so the first entry is the one just added.
  const [{ itemid }, ...others] = (await ask('listaddress')).data
  // Editing has other field names than adding: `area`, `name` and `mobile` in place of `district`,
  // `truename` and `telephone`.
  const edited = { ...region, area: '上城区', name: '李 四', mobile: '13900000002', address: '2幢' }
  await ask('editaddress', { ...edited, itemid, status: 1 })
  // The sample default has lost its status to the edited address.
  expect((await ask('listaddress')).data).toEqual([
    expect.objectContaining({ truename: '李 四', district: '上城区', status: 1 }),
    ...others.map((other: object) => ({ ...other, status: 0 })),
  ])

  const stranger = await call('webln', { action: 'bind', code: 'someone' })
  expect(await ask('deladdress', { itemid }, stranger.data.zivud_auth)).toMatchObject({
    isSucess: false,
  })
  // Succeeds only because the stranger's attempt left the address in place.
  expect(await ask('deladdress', { itemid })).toMatchObject({ isSucess: true })
  expect((await ask('listaddress')).data).toHaveLength(others.length)
})
