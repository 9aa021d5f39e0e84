/*
 * Adds an address from the clipboard, tries the region picker without confirming, then submits and
 * chooses the address. The login comes first, and the last check reads the choice from storage.
 */
import { expect, test } from 'vitest'
import { logIn, openApp, shown } from './openApp'

test('a copied address becomes a new one and is chosen; the region picker changes nothing by itself', async () => {
  const app = await openApp('/#/pages/login/login')
  // The test writes to the clipboard and the app reads it; without these grants the browser could
  // refuse either.
  await app.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  await logIn(app)
  await shown(app, 'index').waitFor()
  // Changing just the hash moves to the address list without loading the app again.
  await app.evaluate(() => (location.hash = '#/pages/areaList/areaList'))

  await app.getByRole('button', { name: '新增地址' }).click()
  await app.evaluate(() =>
    navigator.clipboard.writeText('收件人：李四\n电话：13900000001\n地址：成都市武侯区玉林西路1号'),
  )
  await app.getByRole('button', { name: '识别粘贴板' }).click()
  await app.getByRole('button', { name: '确定' }).click()
  await app.getByRole('button', { name: '确认粘贴' }).click()

  const region = shown(app).getByRole('button', { name: '成都市' })
  await region.click()
  await app.locator('.van-picker').getByText('贵州省').click()
  // 南明区 shows that the other columns have followed the new province, so cancelling has a real
  // change to discard.
  await app.locator('.van-picker').getByText('南明区').waitFor()
  await app.getByRole('button', { name: '取消' }).click()
  // The parts may be separated by spaces or line breaks, hence the loose pattern.
  expect(await region.innerText()).toMatch(/四川省\s+成都市\s+武侯区/)

  await app.getByRole('button', { name: '确认提交' }).click()
  await app.getByText('地址添加成功').waitFor()
  await app.getByRole('button', { name: '确定' }).click()
  await shown(app).getByRole('button', { name: '李四' }).click()
  await shown(app, 'index').waitFor()
  expect(await app.evaluate(() => localStorage.getItem('defarea'))).toContain('李四')
})
