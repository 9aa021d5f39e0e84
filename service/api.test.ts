import {
  appendFileSync,
  existsSync,
  mkdirSync,
  mkdtempSync,
  readFileSync,
  rmdirSync,
  rmSync,
  writeFileSync,
} from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { readSettings } from '../rules/settings'
import { md5, signRequest, smsCodeProof, writeQuery } from '../rules/signature'
import { createService } from './app'
import { readJson } from './core/form'
import { content, Store } from './core/store'
import { testWorld } from './testing'

/**
 * A new directory for each call, since the store also puts `.log`, `.new` and `.old` files beside
 * the data file.
 */
const dataFile = () => join(mkdtempSync(join(tmpdir(), 'service-')), 'data.json')
const settings = readSettings({ DATA_FILE: dataFile(), PHONE_NUMBER: '13900000009' })
/**
 * Handed over as a function below, so that a later `now +=` reaches the service too.
 */
let now = Date.parse('2026-12-01')
const service = createService(
  settings,
  testWorld(() => now),
)

async function ask(path: string, request?: RequestInit) {
  return (await service.request(`/api/app/${path}`, request)).json()
}

/**
 * Without this header a string body goes out as `text/plain`, which the last row below needs for
 * its refusal.
 */
const form = { 'Content-Type': 'application/x-www-form-urlencoded' }

// The first row needs no login, because a sign is compared before the user is looked up. A missing
// action becomes an empty text, hence the slash at the end of `constructor/`.
test.each([
  ['credit.php?action=setting&sign=00', undefined, '签名有误，请求没有被接受'],
  ['nowhere.php?action=x', undefined, '没有这个接口：nowhere/x'],
  ['constructor.php', undefined, '没有这个接口：constructor/'],
  ['webln.php', { method: 'POST', headers: form, body: 'action=bind' }, '缺少参数：code'],
  ['member.php', { method: 'POST', headers: form, body: '{"a":1}' }, '请求的内容不是表单'],
  ['member.php', { method: 'POST', body: 'action=login' }, '请求的内容不是表单'],
])('%s is refused clearly', async (path, request, message) => {
  expect(await ask(path, request)).toMatchObject({ isSucess: false, message })
})

test('a map has an end, and a request a depth', async () => {
  // At zoom 15 a map has 2^15 = 32768 columns, so 27451 is among them and 4503599627370496, which
  // is 2^52, is far outside.
  const tile = async (path: string) => (await service.request(`/map/${path}.svg`)).status
  expect([await tile('15/27451/13395'), await tile('15/4503599627370496/0')]).toEqual([200, 404])
  // `nested(2)` gives `[[]]`; the deepest nesting that is still read is 100.
  const nested = (levels: number) => '['.repeat(levels) + ']'.repeat(levels)
  expect(readJson(nested(100))).toBeTruthy()
  expect(() => readJson(nested(101))).toThrow('请求的内容有误')
})

test('a signed request is read by percent-decoding alone, and its answer is signed', async () => {
  // Blanks, brackets, plus signs and Chinese text are where ways of encoding differ; one of them
  // read differently would change the text under the signature.
  const values = { action: 'setting', note: '你好(1)', mark: 'a+b&c' }
  const sign = signRequest(values, settings.appSecret)
  // `extra` follows the sign and isn't among the signed values, so the request passes only if it
  // is left out of the comparison.
  const answer = await ask(`credit.php?${writeQuery(values)}&sign=${sign}&extra=unsigned`)
  // The signature covers the JSON text with its slashes escaped: `"a/b"` is hashed as `"a\/b"`.
  const text = JSON.stringify(answer.data).replaceAll('/', '\\/')
  expect(answer.sign).toBe(md5(text + settings.appSecret))
})

test('an SMS code counts once, for its number and for ten minutes', async () => {
  const send = () => {
    // The 5 has to be the same as `timestrap` in the query, since the proof is calculated from it.
    const proof = smsCodeProof('13900000001', settings.salt, 5)
    return ask(`brand.php?action=send_sms&mobile=13900000001&timestrap=5&version=2&sign=${proof}`)
  }
  const logIn = (mobile: string) =>
    ask(`brand.php?action=register_login&mobile=${mobile}&mobilecode=${settings.smsCode}`)

  // The order matters: the attempt with another number comes first and must not use up the code,
  // the right number then uses it, and a second login with it fails.
  expect(await send()).toMatchObject({ isSucess: true })
  expect(await logIn('13900000002')).toMatchObject({ isSucess: false })
  expect(await logIn('13900000001')).toMatchObject({ isSucess: true, data: { is_new: 1 } })
  expect(await logIn('13900000001')).toMatchObject({ isSucess: false })
  await send()
  // Eleven minutes are one more than a code lasts. The clock isn't set back, so the tests below
  // run at this later time.
  now += 11 * 60_000
  expect(await logIn('13900000001')).toMatchObject({ isSucess: false })
})

test('a password or the last token lets a user in, another token does not', async () => {
  const logIn = (proof: string) => ask(`member.php?action=login&username=luniao&${proof}`)
  const { data } = await logIn('password=luniao123')
  expect(await logIn(`token=${data.token}`)).toMatchObject({ data: { username: 'luniao' } })
  // A wrong token isn't made good by the right password beside it.
  expect(await logIn('token=0&password=luniao123')).toMatchObject({ isSucess: false })
  expect(await logIn('token=')).toMatchObject({ isSucess: false })
})

test("the phone's own number is taken only with the carrier's proof for it", async () => {
  const proof = await (await service.request('/carrier/identify', { method: 'POST' })).json()
  const logIn = (mobile: string, openid: string) =>
    ask(
      `brand.php?action=register_login&univerify=1&mobile=${mobile}` +
        `&access_token=${proof.access_token}&openid=${openid}`,
    )
  // One part is wrong at a time: first the number, then the `openid`. The third attempt also shows
  // that refused ones don't use up the proof.
  expect(await logIn('13800000001', proof.openid)).toMatchObject({ isSucess: false })
  expect(await logIn('13900000009', 'other')).toMatchObject({ isSucess: false })
  expect(await logIn('13900000009', proof.openid)).toMatchObject({ isSucess: true })
})

test('data is kept whole: a failed request changes nothing, and a kill loses nothing that was answered', () => {
  const file = dataFile()
  const list = content<number[]>('list', () => [1])
  const store = new Store(file)
  store.change(() => list(store).push(2))
  const failure = () => {
    // Pushed before the error, so that there is something to take back in memory as well as on the
    // disk.
    list(store).push(3)
    throw new Error('half way')
  }
  expect(() => store.change(failure)).toThrow()
  expect(list(store)).toEqual([1, 2])

  // Half a line, as a kill in the middle of writing leaves it. Opening has to pass over it, and
  // the next change must not be glued to it, or 4 would be unreadable.
  appendFileSync(`${file}.log`, '{"change":2,"patches":[{"op":"add"')
  const next = new Store(file)
  expect(list(next)).toEqual([1, 2])
  next.change(() => list(next).push(4))
  expect(list(new Store(file))).toEqual([1, 2, 4])
})

test('a change that the disk had no room for spoils none before or after it', () => {
  const file = dataFile()
  const list = content<number[]>('list', () => [1])
  const store = new Store(file)
  store.change(() => list(store).push(2))
  // `mkdirSync` would fail if a log existed, so the first change has gone into the data file
  // itself. Appending to a directory then fails with EISDIR.
  mkdirSync(`${file}.log`)
  expect(() => store.change(() => list(store).push(3))).toThrow('EISDIR')
  rmdirSync(`${file}.log`)
  // Now the log begins with a torn line, as a failed write may leave it; 4 and 5 must still be
  // found after it, and the refused 3 must not come back.
  writeFileSync(`${file}.log`, '{"change":2,"pat')
  store.change(() => list(store).push(4))
  store.change(() => list(store).push(5))
  expect(list(new Store(file))).toEqual([1, 2, 4, 5])
})

test('a damaged log costs only what is lost, and what rests on that', () => {
  const file = dataFile()
  const names = ['first', 'second', 'third']
  const [first, second, third] = names.map((name) => content<number[]>(name, () => [1]))
  const store = new Store(file)
  const notes = content<Record<string, number[]>>('notes', () => ({}))
  for (const read of [first, second, third, notes]) read(store)
  // The second function given to `change` gets the result of the first, here the new length that
  // `push` returns.
  const note = (length: number) => void (notes(store).lengths ??= []).push(length)
  store.change(() => first(store).push(2))
  store.change(() => first(store).push(3), note)
  store.change(() => second(store).push(2), note)
  store.change(() => third(store).push(first(store).length))
  store.change(() => second(store).push(3))
  const lines = readFileSync(`${file}.log`, 'utf8').split('\n')
  // The patch path `"first",2` names index 2 of `first`, which is where the second change put its
  // 3.
  const lost = lines.findLastIndex((line) => line.includes('"first",2'))
  lines[lost] = lines[lost].slice(0, 20)
  writeFileSync(`${file}.log`, lines.join('\n'))

  const next = new Store(file)
  // The 3 of `first` is lost with its line. `third` loses its entry too, since that was the length
  // of `first` with the 3 in it. `second` keeps both values, although its first change came with a
  // note that followed a lost one.
  expect([first(next), second(next), third(next)]).toEqual([[1, 2], [1, 2, 3], [1]])
  expect(readFileSync(`${file}.log.old`, 'utf8')).toBe(lines.join('\n'))
  next.change(() => first(next).push(4))
  expect(first(new Store(file))).toEqual([1, 2, 4])
})

test('a full disk refuses what has to be kept, and nothing else', async () => {
  const file = dataFile()
  const list = content<number[]>('list', () => [1])
  const store = new Store(file)
  store.change(() => list(store).push(2))
  store.change(() => list(store).push(3))
  appendFileSync(`${file}.log`, '{"change":3,"pat')
  // The state can't be written anew now, while the torn end of the log still has to be dealt with.
  mkdirSync(`${file}.new`)

  const next = new Store(file)
  expect(list(next)).toEqual([1, 2, 3])
  expect(content('other', () => [5])(next)).toEqual([5])
  const visit = () => content('third', () => [6])(next)
  // What the second function changes may wait in memory, as may a start value that is merely
  // created by reading. The same goes for `settle` below; a change by the first function is
  // refused instead.
  expect(next.change(visit, () => void list(next).push(4))).toEqual([6])
  next.settle(() => list(next).push(5))
  expect(() => next.change(() => list(next).push(9))).toThrow('EISDIR')
  rmdirSync(`${file}.new`)
  next.change(() => list(next).push(6))
  // Once there is room, the waiting 4 and 5 are written along with 6, while the refused 9 is gone.
  expect(list(new Store(file))).toEqual([1, 2, 3, 4, 5, 6])
})

test('a log that has outgrown the state goes into it, or goes on where the disk has no room', () => {
  const file = dataFile()
  const texts = content<string[]>('texts', () => [])
  let store = new Store(file)
  // `splice` replaces the single entry, so the state stays at about 3 MB (a million letters of
  // three bytes) while the log grows by as much with each write.
  const write = (letter: string) =>
    store.change(() => texts(store).splice(0, 1, letter.repeat(1e6)))
  const isLogged = () => existsSync(`${file}.log`)
  // The first write makes the data file, the second goes into the log, and the third makes the log
  // too large, so that it is merged and removed.
  write('零')
  write('一')
  expect(isLogged()).toBe(true)
  write('二')
  expect(isLogged()).toBe(false)

  // Merging is blocked from here on, so the log has to take all four writes and still be readable
  // on opening.
  mkdirSync(`${file}.new`)
  for (const letter of '三四五六') write(letter)
  expect(isLogged()).toBe(true)
  store = new Store(file)
  expect(texts(store)).toEqual(['六'.repeat(1e6)])
  write('七')
  rmdirSync(`${file}.new`)
  expect(texts(new Store(file))).toEqual(['七'.repeat(1e6)])
  expect(isLogged()).toBe(false)
})

test('what is no data file stays as it is', () => {
  const folder = mkdtempSync(join(tmpdir(), 'service-'))
  // A wrong path in the settings must end in an error, not in a folder being set aside like a
  // damaged file.
  expect(() => new Store(folder)).toThrow('is no ordinary file')
  expect(existsSync(folder)).toBe(true)
})

test('deleting the data file starts afresh, whatever its log tells', () => {
  const file = dataFile()
  const list = content<number[]>('list', () => [1])
  const store = new Store(file)
  // Two changes, because the first goes into the data file and the second into the log; the log is
  // then left without the state that it builds on.
  for (const value of [2, 3]) store.change(() => list(store).push(value))
  rmSync(file)
  expect(list(new Store(file))).toEqual([1])
})

test('a log that is deleted while the app runs takes nothing along', () => {
  const file = dataFile()
  const list = content<number[]>('list', () => [1])
  const store = new Store(file)
  for (const value of [2, 3]) store.change(() => list(store).push(value))
  rmSync(`${file}.log`)
  // The 3 was in the deleted log alone. It survives because the running store still holds it, so 4
  // must not be written as a patch on a state that the disk lacks.
  for (const value of [4, 5]) store.change(() => list(store).push(value))
  expect(list(new Store(file))).toEqual([1, 2, 3, 4, 5])
})

// In turn: text where the start value is a list, a list where the contents should lie by name, and
// JSON that breaks off.
test.each(['{"format":3,"data":{"list":"text"},"changes":0}', '{"format":3,"data":[]}', '{"list'])(
  'a file that holds %s is set aside',
  (text) => {
    const file = dataFile()
    // The first name for setting aside is taken, so the file has to go to `.old.old` and leave the
    // earlier one alone.
    writeFileSync(`${file}.old`, 'set aside before')
    writeFileSync(file, text)
    expect(content<number[]>('list', () => [1])(new Store(file))).toEqual([1])
    expect(readFileSync(`${file}.old.old`, 'utf8')).toBe(text)
    expect(readFileSync(`${file}.old`, 'utf8')).toBe('set aside before')
  },
)
