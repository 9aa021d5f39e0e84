import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { readSettings } from '../../rules/settings'
import { writeQuery } from '../../rules/signature'
import { createService } from '../app'

const dataFile = join(tmpdir(), `addresses-${process.pid}-${Date.now()}`)
const service = createService(readSettings({ DATA_FILE: dataFile }))

async function ask(action: string, values = {}, username = 'luniao') {
  const query = writeQuery({ action, username, ...values })
  return (await service.request(`/api/app/user.php?${query}`)).json()
}

const region = { province: '浙江省', city: '杭州市' }
const added = { ...region, truename: '张三', telephone: '13900000001', address: '文三路100号' }

test('an address book has one default, and only its owner gets at it', async () => {
  expect(await ask('addaddress', { ...added, district: '请选择' })).toMatchObject({
    isSucess: false,
    message: '请选择所在地区',
  })
  await ask('addaddress', { ...added, district: '西湖区' })
  const [{ itemid }, ...others] = (await ask('listaddress')).data
  const edited = { ...region, area: '上城区', name: '李 四', mobile: '13900000002', address: '2幢' }
  await ask('editaddress', { ...edited, itemid, status: 1 })
  expect((await ask('listaddress')).data).toEqual([
    expect.objectContaining({ truename: '李 四', district: '上城区', status: 1 }),
    ...others.map((other: object) => ({ ...other, status: 0 })),
  ])

  const stranger = await service.request('/api/app/webln.php?action=bind&code=someone')
  const { username } = (await stranger.json()).data
  expect(await ask('deladdress', { itemid }, username)).toMatchObject({ isSucess: false })
  expect(await ask('deladdress', { itemid })).toMatchObject({ isSucess: true })
  expect((await ask('listaddress')).data).toHaveLength(others.length)
})
