/*
 * Walks through an agreement, a login, a copied address and a booking in a single browser page
 * from which `forget` has deleted a list of newer built-in functions. Where the app relies on one
 * of them without a substitute, a later step finds its text or button missing and times out.
 */
import { test } from 'vitest'
import { logIn, openApp, reload, shown } from './openApp'

test('a phone of 2021 opens an agreement, reads a copied address and books a pickup', async () => {
  const app = await openApp('/#/pages/yuyue/yuyue')
  await app.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  // An init script runs only in documents that are loaded after it was added. `openApp` has
  // already loaded one, so it takes the reload below to start the app without these functions.
  await app.addInitScript(forget)
  await reload(app)

  await app.getByRole('button', { name: '登录领取' }).click()
  await app.getByText('《青鹭鸟隐私政策》').click()
  await app.frameLocator('iframe').getByText('我们收集的信息').waitFor()
  await app.goBack()
  await logIn(app)

  await shown(app, 'yuyue').getByText('漕溪北路398弄').click()
  await app.getByRole('button', { name: '新增地址' }).click()
  await app.evaluate(() =>
    navigator.clipboard.writeText('收件人：李四\n电话：13900000001\n地址：成都市武侯区玉林西路1号'),
  )
  await app.getByRole('button', { name: '识别粘贴板' }).click()
  await app.getByRole('button', { name: '确定' }).click()
  await app.getByRole('button', { name: '确认粘贴' }).click()
  await app.getByRole('button', { name: '确认提交' }).click()
  await app.getByText('地址添加成功').waitFor()
  await app.getByRole('button', { name: '确定' }).click()
  await shown(app).getByRole('button', { name: '李四' }).click()

  await shown(app, 'yuyue').getByText('玉林西路1号').waitFor()
  await shown(app, 'yuyue').getByRole('button', { name: '确认提交' }).click()
  await shown(app).getByRole('button', { name: '查看订单' }).waitFor()
})

/** Takes away what the browsers of such phones lack. */
function forget(): void {
  const missing: [owner: object, names: string[]][] = [
    [URL, ['canParse']],
    [Intl, ['Segmenter']],
    [Object, ['hasOwn']],
    [AbortSignal, ['timeout']],
    [AbortSignal.prototype, ['throwIfAborted']],
    [String.prototype, ['at', 'toWellFormed']],
    [Array.prototype, ['at', 'findLast', 'findLastIndex', 'toReversed', 'toSorted', 'toSpliced']],
  ]
  // This runs inside the page, so it can use nothing from this module. Deleting a name that the
  // browser never had does no harm.
  for (const [owner, names] of missing) {
    for (const name of names) Reflect.deleteProperty(owner, name)
  }
}
