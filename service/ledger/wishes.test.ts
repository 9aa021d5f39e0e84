/*
 * Sends requests to a service, some of them repeatedly, and counts pickups, credit and hearts to
 * see what the repetition changed. Each test starts with a newly opened service whose clock reads
 * `now`, and with a login that leaves its token in `auth`, which `ask` sends along. These
 * variables are shared, so moving the clock or replacing the service affects whatever is asked
 * next.
 */
import { cpSync, mkdtempSync, readFileSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { beforeEach, expect, test } from 'vitest'
import { askService, openService, samplePickup, type Service } from '../testing'

let now: number
let service: Service
let auth: string

beforeEach(async () => {
  now = Date.parse('2026-12-23T10:00')
  service = openService(() => now)
  await logIn()
})

const logIn = async () =>
  void (auth = (await ask('member/login', { password: 'luniao123' })).data.token)

const ask = (endpoint: string, values: object = {}, number?: string) =>
  askService(service, endpoint, { auth, ...values }, number)

const pickup = { ...samplePickup, weight: '5-10KG', brandtime: '10:00', brandendtime: '12:00' }
const counts = async () => {
  const { data } = await ask('brand/brandorder_new', { status: 0, pagesize: 50, page: 1 })
  const { credit, heart } = (await ask('user/userinfo')).data
  return { pickups: data.list.length, credit, heart }
}

test.each([
  ['form/add', pickup],
  ['promotionzhenzhu/zzhelp', { type: 1, heart: 2 }],
  ['user/dianzan', { tid: 8801 }],
  ['user/qiandao', {}],
])(
  '%s comes again under its number, after a new login: it gets the same answer and changes nothing',
  async (endpoint, values) => {
    // Built anew at each call: two minutes later the timestamp is 120 higher and the login is
    // another one, so equal answers show that neither makes a new wish.
    const wish = () => ask(endpoint, { ...values, timestamp: now / 1000 }, 'a')
    const first = await wish()
    expect(first.isSucess).toBe(true)
    const after = await counts()
    now += 120_000
    await logIn()
    expect(await wish()).toEqual(first)
    // Measured against the counts after the first answer, so that its own effect isn't taken for a
    // second one. Credit is left out.
    expect(await counts()).toMatchObject({ pickups: after.pickups, heart: after.heart })
  },
)

test('another number, other values or another user are a new wish; a refusal may be tried again', async () => {
  const { pickups } = await counts()
  const before = { ...pickup, weight: 'none' }
  expect((await ask('form/add', before, 'a')).isSucess).toBe(false)
  // Number a with 5-10KG, b with 5-10KG, b with 10-20KG: no two agree in both number and values,
  // so three ids are expected.
  const booked = [
    await ask('form/add', pickup, 'a'),
    await ask('form/add', pickup, 'b'),
    await ask('form/add', { ...pickup, weight: '10-20KG' }, 'b'),
  ]
  expect(new Set(booked.map(({ data }) => data.brand_order_id)).size).toBe(3)
  expect((await counts()).pickups).toBe(pickups + 3)
})

test('whenever the service is killed, a request that comes again is done once', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'killed-'))
  const file = join(folder, 'data.json')
  service = openService(() => now, { DATA_FILE: file })
  await logIn()
  const { pickups } = await counts()
  await ask('form/add', pickup, 'a')

  // The lookbehind leaves each line break at the end of its line, so that joining some of the
  // lines gives back that part of the log unchanged.
  const lines = readFileSync(`${file}.log`, 'utf8').split(/(?<=\n)/)
  const kept = lines.findLastIndex((line) => line.includes(auth)) + 1
  // Starts after the last line with the token, so that every copy knows the login. With 5 lines
  // and `kept` at 3, the copies hold 3, 4 and 5 lines, as if the service had stopped after each.
  for (let length = kept; length <= lines.length; length++) {
    const copy = join(folder, `${length}.json`)
    cpSync(file, copy)
    writeFileSync(`${copy}.log`, lines.slice(0, length).join(''))
    service = openService(() => now, { DATA_FILE: copy })
    await ask('form/add', pickup, 'a')
    expect((await counts()).pickups).toBe(pickups + 1)
  }
})
