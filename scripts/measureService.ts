/*
 * Measures the service without a server or network: it fills a store in a temporary folder with
 * orders, then passes requests straight to answerCall. One login gives the token for all further
 * calls. Reading and booking take turns for 15 rounds, and the median of each is the result, so a
 * few slow rounds hardly count.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { readSettings } from '../rules/settings'
import { answerCall } from '../service/api'
import { Store } from '../service/core/store'
import { orders } from '../service/ledger/orders'

/** Milliseconds for reading the records and for a booking, where the service keeps so many orders. */
export async function measureService(count: number): Promise<{ read: number; book: number }> {
  const folder = mkdtempSync(join(tmpdir(), 'orders-'))
  const settings = readSettings({ DATA_FILE: join(folder, 'data.json') })
  const store = new Store(settings.dataFile)
  store.change(() => {
    // An order that the new store already has is the pattern for all others, so it has to hold at
    // least one.
    const [sample] = orders(store)
    // Copied through JSON, so that no two orders share an inner object. They carry another
    // username than the one that logs in below.
    const more = Array.from({ length: count }, (_, index) => ({
      ...JSON.parse(JSON.stringify(sample)),
      id: String(index),
      username: 'somebody',
      earned: { coins: 0, yuan: 0, gift: 0, energy: 0 },
    }))
    orders(store).push(...more)
  })

  const ask = async (call: string) => {
    const request = new Request(`http://localhost/api/app/${call}`)
    const start = performance.now()
    // The part before the first dot names the script: "member.php?action=login" gives "member".
    const php = call.slice(0, call.indexOf('.'))
    const answer = await answerCall(php, request, { store, settings })
    // A refused call would be quick and spoil the figures, so it ends the measurement.
    if (!answer.isSucess) throw new Error(answer.message)
    return { time: performance.now() - start, data: answer.data }
  }
  const login = await ask('member.php?action=login&username=luniao&password=luniao123')
  const who = `username=luniao&auth=${(login.data as { token: string }).token}`
  const times = { read: [] as number[], book: [] as number[] }
  const place =
    'province=上海市&city=上海市&district=徐汇区&address=漕溪北路1号&name=陈&mobile=13800000001'
  for (let round = 0; round < 15; round++) {
    times.read.push((await ask(`brand.php?action=brandorder_new&${who}&status=0,101,104`)).time)
    const order = `${place}&date=2099-01-01&weight=5-10KG&brandnote=${round}`
    // The round goes into the note, so no two bookings are alike. Each one adds to what the next
    // round reads.
    times.book.push((await ask(`form.php?action=add&${who}&${order}`)).time)
  }
  rmSync(folder, { recursive: true })
  // Index 7 is the middle of 15 sorted values, and has to change with the number of rounds.
  const median = (values: number[]) => values.toSorted((one, other) => one - other)[7]
  return { read: median(times.read), book: median(times.book) }
}
