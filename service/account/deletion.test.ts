/*
 * Takes one account through its life in a service that writes to a real file: it registers, leaves
 * traces of several kinds and is deleted. Then the raw text on disk is searched for what remains.
 * The steps build on each other and share the clock and the request counter.
 */
import { existsSync, mkdtempSync, readFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { readSettings } from '../../rules/settings'
import { createService } from '../app'
import { morning, testWorld } from '../testing'

/**
 * A new folder for each run, so that no data of an earlier run is read.
 */
const dataFile = join(mkdtempSync(join(tmpdir(), 'service-')), 'data.json')
let now = morning
const world = testWorld(() => now)
const service = createService(readSettings({ DATA_FILE: dataFile }), world)

let asked = 0

async function ask(php: string, form: Record<string, string>) {
  // Each request gets a key of its own ('0', '1', ...), so that none passes for a repeat of
  // another.
  const headers = { 'Idempotency-Key': `${asked++}` }
  const request = { method: 'POST', headers, body: new URLSearchParams(form) }
  return (await service.request(`/api/app/${php}.php`, request)).json()
}

async function upload(): Promise<string> {
  const body = new FormData()
  body.append('file', new File(['GIF89a'], 'a.gif'))
  const answer = await service.request('/api/app/uploadpic.php', { method: 'POST', body })
  return (await answer.json()).saveto
}

test('a deleted account leaves nothing behind, and only its owner can delete it', async () => {
  const { data } = await ask('webln', { action: 'bind', code: 'leaves' })
  const { username, zivud_auth: auth } = data
  const address = { province: '上海市', city: '上海市', district: '徐汇区', address: '漕溪北路1号' }
  const contact = { truename: '张三', telephone: '13900000071' }
  await ask('user', { action: 'addaddress', auth, username, ...contact, ...address })
  await ask('internalmessage', { action: 'news', auth })
  await ask('formal', { action: 'show', keyword: '电池', auth })
  // The first picture goes into a post, the second into none; this decides what becomes of them at
  // the end.
  const [shown, sent] = [await upload(), await upload()]
  const post = { gid: '304', content: '旧衣有去处', thumb: shown }
  expect(await ask('club', { action: 'add', auth, username, ...post })).toMatchObject({
    isSucess: true,
  })
  now += 3_600_000
  // Another user opens the post, so that the deletion also has to cope with somebody else having
  // dealt with it.
  const { data: reader } = await ask('webln', { action: 'bind', code: 'reads' })
  const written = await ask('club', { action: 'mypublish', auth, username })
  const read = { auth: reader.zivud_auth, itemid: written.data[0].itemid }
  expect(await ask('club', { action: 'show', ...read })).toMatchObject({ isSucess: true })
  // Data can be in the file or in the log next to it, and either may not exist yet.
  const kept = () =>
    [dataFile, `${dataFile}.log`]
      .filter((file) => existsSync(file))
      .map((file) => readFileSync(file, 'utf8'))
      .join('')
  // More than 3 parts mean that the name occurs at least three times; without this, its absence
  // later would prove nothing.
  expect(kept().split(username).length).toBeGreaterThan(3)

  const step = (method: string, who: object) => ask('user', { action: 'writeoff', method, ...who })
  expect(await step('run', { username })).toMatchObject({ isSucess: false })
  // Every object inherits 'constructor', so a plain lookup would find a function under this name.
  expect(await step('constructor', { auth })).toMatchObject({ message: '没有这个步骤' })
  expect(await step('run', { username, auth })).toMatchObject({ isSucess: true })
  expect(kept()).not.toContain(username)
  const states = [shown, sent].map(async (picture) => (await service.request(picture)).status)
  // The picture of the post is gone with it, while the one that no post shows is still served.
  expect(await Promise.all(states)).toEqual([404, 200])
  expect(kept()).not.toContain('13900000071')
  // Other data is still there, so the file wasn't simply emptied.
  expect(kept()).toContain('luniao')
})
