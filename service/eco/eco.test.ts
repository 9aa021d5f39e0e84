/*
 * Runs the puzzle, model, fraud and rubbish endpoints against a service whose clock the tests
 * move. Each test starts with a new service on day 0, and a test that changes days moves the time
 * of later requests.
 */
import { beforeEach, expect, test } from 'vitest'
import { askService, openService, type Service } from '../testing'

/**
 * Without a zone, the text is read as local time.
 */
const start = new Date('2026-12-24T08:00').getTime()
let days: number
let service: Service

// The clock is a function that reads days at each call, so setting the variable later is enough to
// move time on.
beforeEach(() => {
  days = 0
  service = openService(() => start + days * 86_400_000)
})

const ask = (endpoint: string, values = {}) => askService(service, endpoint, values)

const puzzle = async () => (await ask('promotionnft/show')).data
const lookUp = () => ask('formal/show', { keyword: '奶茶杯' })

test('the last piece makes a set, which becomes one collectible with a number of its own', async () => {
  expect(await ask('promotionnft/complex', { id: 2 })).toMatchObject({ message: /还没有集齐/ })
  // Looked up twice on one day, yet the last piece counts 1: the task brings a piece once a day.
  await lookUp()
  await lookUp()
  const { is_complex, piece_setting } = await puzzle()
  expect([is_complex, piece_setting.at(-1).counts]).toEqual([true, 1])

  const first = (await ask('promotionnft/complex', { id: 2 })).data.number
  expect(await puzzle()).toMatchObject({ is_complex: false, has_complex: true })
  const own = (await ask('promotionnft/mynft')).data.find(
    ({ itemid }: { itemid: string }) => itemid === '2',
  )
  // One loose piece is still held beside the collectible, so joining doesn't empty the collection.
  expect(own).toMatchObject({ number: [first], user_piece_counts: 1 })
  // The picture is fetched by its address, so the token travels in the query.
  const { token } = (await ask('member/login', { password: 'luniao123' })).data
  const picture = await service.request(
    `/api/app/promotionnft.php?action=effectthumb&auth=${token}&id=2&number=${first}`,
  )
  expect(await picture.text()).toContain(first)
})

test('an announced period starts on the day that was told, and is the current one from then on', async () => {
  const { next_id, title } = await puzzle()
  const announced = (await ask('promotionnft/show', { id: next_id })).data
  expect(announced.start).toBe('2027-01-02 10:00:00')
  // Day 9 is 2 January at 08:00, two hours before the start; 9.1 adds 2.4 hours and makes it
  // 10:24.
  days = 9
  expect((await puzzle()).title).toBe(title)
  days = 9.1
  expect(await puzzle()).toMatchObject({ title: announced.title, start: announced.start })
})

test('models are real files, and an unknown one is missing', async () => {
  const read = (name: string) => service.request(`/pictures/image/app/nft/${name}/mode.glb`)
  // Binary glTF files begin with these four characters.
  expect((await (await read('heron')).text()).slice(0, 4)).toBe('glTF')
  expect((await read('nothing')).status).toBe(404)
})

// The second row becomes the first once spaces, hyphens and +86 are taken out.
test.each([
  ['13800138438', false],
  ['+86 138-0013-8438', false],
  ['13912345678', true],
])('of the number %s nothing is known: %s', async (file, isSucess) => {
  expect(await ask('antifraud/phone', { file })).toMatchObject({ isSucess })
})

test.each([
  ['电池', '有害垃圾'],
  ['手机电池', '有害垃圾'],
  ['剩面包', '厨余垃圾'],
  ['骨', '厨余垃圾'],
  ['包子', undefined],
])('%s is %s', async (keyword, typename) => {
  const { data } = await ask('formal/show', { keyword })
  expect(data?.typename).toBe(typename)
})
