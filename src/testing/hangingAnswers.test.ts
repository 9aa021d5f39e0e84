/*
 * Checks what becomes of a tap whose first request hangs while the user closes the page, opens it
 * anew, taps again, hides it or logs in as somebody else. A `Wish` opens a page and hands out its
 * button; `tapWhileHanging` presses that and holds back one answer, the test then does what the
 * user does meanwhile, and calling the returned function lets the old tap go on. The tests then
 * count with `sent` what reached the service and read `dialogs.toast`. Equal or outdated wishes
 * must go out once, different ones both. The last tests do the same with phone sales, where the
 * service's own list is the proof.
 */
import { phoneStatus } from '@rules/phoneOrders'
import { beforeEach, expect, test, vi } from 'vitest'
import type { Remark } from '@/common/community/comments'
import { useJoin } from '@/common/eco/useJoin'
import { useBenefitClaim } from '@/common/membership/benefits'
import { usePickupForm } from '@/common/pickup/usePickupForm'
import { useWonGoods } from '@/common/rewards/wonGoods'
import { globalState } from '@/common/state'
import { askList } from '@/common/askService'
import type { PhoneOrder } from '@/common/trade/phones'
import { signed } from '@/common/who'
import { dialogs } from '@/platform/dialogs'
import { redirect } from '@/platform/pages'
import { useStarshow } from '@/pages/charity/starshow/starshow'
import { usePearlDetails } from '@/pages/charity/PearlDetails/PearlDetails'
import { usePutQuestion } from '@/pages/community/PutQuestion/PutQuestion'
import { useTuqzzx } from '@/pages/community/tuqzzx/tuqzzx'
import { useAskadd } from '@/pages/help/askadd/askadd'
import { useJilu } from '@/pages/records/jilu/jilu'
import { useJlshow } from '@/pages/records/jlshow/jlshow'
import { useModifyInfo } from '@/pages/records/modifyInfo/modifyInfo'
import { useMobileinquiry } from '@/pages/trade/mobileinquiry/mobileinquiry'
import { useMobilejilu } from '@/pages/trade/mobilejilu/mobilejilu'
import { answerWith, sent } from './calls'
import { logIn, logInByWeixin } from './logIn'
import { answerDialog, openPage } from './openPage'

/** What is tapped, and sent only after another answer: mostly the service's list of such things. */
interface Wish {
  /**
   * The endpoint whose first request after the tap hangs; later ones are answered at once.
   */
  list: string
  /**
   * The endpoint whose requests are counted, the one that does what the user wants.
   */
  sends: string
  /** opens the page and fills it in, with something of its own for each `round` */
  fillIn: (round: number) => Promise<{ tap: () => unknown; close: () => void }>
}

/**
 * Both rounds fill in the same, so the second tap repeats the first wish and no note is due.
 */
const pickup: Wish = {
  list: 'brand/brandorder_new',
  sends: 'form/add',
  async fillIn() {
    const options = { order: () => ({}), onBooked: () => {}, success: () => ({}) }
    const { logic, close } = openPage(() => usePickupForm(options))
    await vi.waitFor(() => expect(logic.pickup).toBeDefined())
    logic.scaleflag = 1
    return { tap: logic.formSubmit, close }
  },
}

const gift: Wish = {
  list: 'promotionzhenzhu/helplist',
  sends: 'promotionzhenzhu/help',
  async fillIn() {
    const { logic, close } = openPage(usePearlDetails, { itemid: '21' })
    return { tap: logic.give, close }
  },
}

/**
 * Waits until the page has loaded its four `gyDatas`, so that a tap finds the form complete and
 * the hang set up afterwards meets the tap.
 */
async function openChange(id: string) {
  const page = openPage(useModifyInfo, { id })
  await vi.waitFor(() => expect(page.logic.reward.gyDatas).toHaveLength(4))
  return page
}

/**
 * The rounds differ in the note, `第1次` and `第2次`, on one pickup: the later text has to win and the
 * earlier one is reported as not submitted.
 */
const change: Wish = {
  list: 'brand/orderinfo',
  sends: 'brand/edit',
  async fillIn(round) {
    const { logic, close } = await openChange('4820716935102846')
    logic.note.value = `第${round}次`
    return { tap: logic.tj, close }
  },
}

/**
 * Here the answer that hangs is the check of the text and not a list.
 */
const question: Wish = {
  list: 'weapp/msgseccheck',
  sends: 'club/add',
  async fillIn() {
    const { logic, close } = openPage(usePutQuestion)
    logic.content.value = '旧衣服要先洗一洗吗'
    return { tap: logic.textsave, close }
  },
}

const reply: Wish = {
  list: 'club/myreply',
  sends: 'club/comment',
  async fillIn(round) {
    const { logic, close } = openPage(useTuqzzx, { itemid: '8801' })
    logic.repl.value = '说得对'
    // The words are the same in both rounds; just the comment replied to differs, '1' and then
    // '2'. The cast is there because a reply needs no more of the `Remark` here.
    logic.reply({ itemid: String(round) } as Remark)
    return { tap: logic.retjsave, close }
  },
}

const prize: Wish = {
  list: 'cardpack/mall',
  sends: 'promotion/updateorder',
  async fillIn(round) {
    const { logic, close } = openPage(useWonGoods)
    const to = { name: '陈小鹭', phone: '13800000001', address: `漕溪北路${round}号` }
    // The rejection is swallowed because the tests don't await the tap, and Vitest fails a run on
    // an unhandled one.
    return { tap: () => logic({ itemid: '5', to }).catch(() => {}), close }
  },
}

/** Taps, and lets the list that is read first hang until the returned function is called. */
async function tapWhileHanging(
  { list }: Pick<Wish, 'list'>,
  tap: () => unknown,
): Promise<() => void> {
  let release: (() => void) | undefined
  answerWith(list, async (serve) => {
    // The promise sets `release` as soon as it is made, so the first request waits and a second
    // one, finding it set, passes straight through. That is what lets a later tap overtake the
    // hung one.
    if (!release) await new Promise<void>((resolve) => (release = resolve))
    return serve()
  })
  // Awaiting the tap here would never end, as it waits for the answer that is held back.
  void tap()
  // Once `release` exists the tap has got as far as its first request, so closing the page after
  // this can't come before it.
  await vi.waitFor(() => expect(release).toBeDefined())
  return release!
}

// The toast and the modals are shared between tests, and an old toast would be taken for the note
// of the next one.
beforeEach(() => void Object.assign(dialogs, { toast: undefined, modals: [] }))

/**
 * Gives a released tap 50 ms to do its work. That something is not sent can't be waited for with
 * `waitFor`, which would pass at once.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve, 50))

// The third value is the note about the first tap. Without one, `toBe(undefined)` demands that no
// toast was shown.
test.each<[string, Wish, string?]>([
  ['a pickup', pickup],
  ['a gift', gift],
  ['a question', question],
  ['a change of a pickup', change, '您之前的操作没有提交，以最后一次为准'],
  ['a prize for another address', prize, '您之前的操作没有提交，以最后一次为准'],
  ['a reply in the same words to another comment', reply, '您之前的内容没有提交，以最后一次为准'],
])(
  '%s is sent once, as tapped last, though the answer before it hung at the first tap',
  async (...values) => {
    const [, wish, note] = values
    await logIn()
    const first = await wish.fillIn(1)
    const release = await tapWhileHanging(wish, first.tap)
    first.close()
    // The second tap isn't held back, so it is sent while the first still hangs; the count of 1
    // below is its request.
    void (await wish.fillIn(2)).tap()
    await vi.waitFor(() => expect(sent(wish.sends)).toHaveLength(1))
    release()
    await settled()
    expect(sent(wish.sends)).toHaveLength(1)
    expect(dialogs.toast?.text).toBe(note)
  },
)

// Whether the hung tap still counts depends on which pickup was changed meanwhile. In the first
// row it is the same one, so no delete goes out. In the second it is 7316084529416073, so both
// edits are sent, which makes 2.
test.each([
  ['cancels no pickup that was changed since', 'del', '4820716935102846', 'brand/delete', 0],
  ['changes a pickup though another was changed since', 'tj', '7316084529416073', 'brand/edit', 2],
] as const)('a tap that hung %s', async (_, tap, changedSince, sends, count) => {
  await logIn()
  const { logic, close } = await openChange('4820716935102846')
  logic.cancellation.delson = '其他原因'
  const release = await tapWhileHanging(change, logic[tap])
  close()
  void (await openChange(changedSince)).logic.tj()
  await vi.waitFor(() => expect(sent('brand/edit')).toHaveLength(1))
  release()
  await settled()
  expect(sent(sends)).toHaveLength(count)
})

// The page is hidden here, not closed. A change is held back, with a note to look it over, while a
// cancellation goes through without one.
test.each([
  ['a change is not saved', 'tj', 'brand/edit', 0, '刚才的还没有提交，请核对后再试'],
  ['a pickup is cancelled all the same', 'del', 'brand/delete', 1, undefined],
] as const)('%s while its user looks at another page', async (_, tap, sends, count, note) => {
  await logIn()
  const { logic, show } = await openChange('4820716935102846')
  logic.cancellation.delson = '其他原因'
  const release = await tapWhileHanging(change, logic[tap])
  await show(false)
  release()
  await settled()
  expect([sent(sends).length, dialogs.toast?.text]).toEqual([count, note])
})

test.each<[string, string, (id: string) => () => string | undefined]>([
  [
    'order',
    '7316084529416073',
    (id) => {
      const { main } = openPage(useJlshow, { id }).logic
      return () => main.value?.statustext
    },
  ],
  [
    'records',
    '6047192835561738',
    (id) => {
      const { items } = openPage(useJilu).logic.pickups.list
      return () => items.value.find((one) => String(one.id) === id)?.statustext
    },
  ],
])('who opens the %s while a pickup is cancelled reads so once it is', async (_, id, openOther) => {
  await logIn()
  const { logic, close } = await openChange(id)
  logic.cancellation.delson = '其他原因'
  // The cancellation itself hangs, before the service has heard of it. The other page therefore
  // first loads the pickup as still booked, and has to turn to cancelled later without being
  // opened again.
  const release = await tapWhileHanging({ list: 'brand/delete' }, logic.del)
  close()
  const findText = openOther(id)
  await vi.waitFor(() => expect(findText()).toMatch(/预约|受理/))
  release()
  await vi.waitFor(() => expect(findText()).toBe('已取消'))
})

test('what was sent by a second tap is not called unsent after a third one for something else', async () => {
  await logIn()
  const first = await change.fillIn(1)
  const release = await tapWhileHanging(change, first.tap)
  first.close()
  // Round 1 repeats the hung change word for word and is sent; round 2 then asks for something
  // else. The hung tap is thus already fulfilled by the second one, and must neither be sent again
  // nor be reported.
  for (const round of [1, 2]) {
    void (await change.fillIn(round)).tap()
    await vi.waitFor(() => expect(sent(change.sends)).toHaveLength(round))
  }
  // Lets the two sent changes finish first, so that the toast cleared next is theirs and whatever
  // appears later comes from the released tap.
  await settled()
  dialogs.toast = undefined
  release()
  await settled()
  expect([sent(change.sends).length, dialogs.toast]).toEqual([2, undefined])
})

// Unlike the wishes above, the rounds differ in what they are for: another benefit, prize, puzzle,
// team or post. Neither replaces the other, so the count must rise from 1 to 2 after the release.
test.each<[string, Wish]>([
  [
    'claims two benefits',
    {
      list: 'membervip/interestlist',
      sends: 'membervip/getinterest',
      async fillIn(round) {
        const { logic, close } = openPage(useBenefitClaim)
        const type = ['gift', 'birthday'][round - 1]
        return { tap: () => logic({ type, interest_id: '1' }).catch(() => {}), close }
      },
    },
  ],
  [
    'claims two prizes',
    {
      ...prize,
      async fillIn(round) {
        const { logic, close } = openPage(useWonGoods)
        const to = { name: '陈小鹭', phone: '13800000001' }
        return { tap: () => logic({ itemid: round, to }).catch(() => {}), close }
      },
    },
  ],
  [
    'joins two puzzles',
    {
      list: 'promotionnft/mynft',
      sends: 'promotionnft/complex',
      async fillIn(round) {
        // `bind` hands `useJoin` its callback beforehand, so that `openPage` gets a function it
        // can call without arguments.
        const { logic, close } = openPage(useJoin.bind(null, () => {}))
        const puzzle = { itemid: `${round}`, effect_thumb: '', piece_setting: [] }
        return { tap: () => logic.join(puzzle), close }
      },
    },
  ],
  [
    'writes the same to two teams',
    {
      list: 'weapp/msgseccheck',
      sends: 'promotionstar/comment',
      async fillIn(round) {
        const { logic, close } = openPage(useStarshow, { itemid: ['601', '602'][round - 1] })
        await vi.waitFor(() => expect(logic.main.value).toBeDefined())
        logic.content.value = '加油'
        return { tap: logic.post, close }
      },
    },
  ],
  [
    'reports two posts in the same words',
    {
      list: 'weapp/msgseccheck',
      sends: 'ask/add',
      async fillIn(round) {
        const { logic, close } = openPage(useAskadd, { type: 'jb', itemid: `880${round}` })
        await vi.waitFor(() => expect(logic.typeid.value).toBeTruthy())
        logic.content.value = '这个帖子的内容不真实'
        return { tap: logic.textsave, close }
      },
    },
  ],
])('who %s while an answer hangs gets both', async (_, wish) => {
  await logIn()
  const first = await wish.fillIn(1)
  const release = await tapWhileHanging(wish, first.tap)
  first.close()
  void (await wish.fillIn(2)).tap()
  await vi.waitFor(() => expect(sent(wish.sends)).toHaveLength(1))
  release()
  await vi.waitFor(() => expect(sent(wish.sends)).toHaveLength(2))
})

/**
 * Sells a phone up to the tap and returns the way to close the page. The order isn't awaited,
 * since a caller may be holding back its answer.
 */
async function sellPhone() {
  globalState.phonekey = [11, 21, 31, 41, 51, 61, 71].map((id) => ({ ids: [`${id}`], names: [] }))
  const { logic, close } = openPage(useMobileinquiry, { productId: '24' })
  await vi.waitFor(() => expect(logic.main.value && logic.address.value).toBeTruthy())
  // This date is also the mark by which `askSales` finds these sales again; change both together.
  logic.pickup.value = { date: '2026-12-26', brandtime: '8:00-10:00' }
  logic.order()
  return close
}

/** The states of the sales above, the last one first. */
async function askSales() {
  const orders = await askList<PhoneOrder>('ostravin/recycleorder', signed('username'))
  return orders!.filter(({ exdate }) => exdate === '2026-12-26').map(({ status }) => Number(status))
}

test('a phone that is priced and sold anew while its sale hangs is sold once', async () => {
  await logIn()
  let release: (() => void) | undefined
  answerWith('ostravin/create', async (serve) => {
    if (!release) await new Promise<void>((resolve) => (release = resolve))
    return serve()
  })
  const close = await sellPhone()
  await vi.waitFor(() => expect(release).toBeDefined())
  close()
  await sellPhone()
  await vi.waitFor(() => expect(redirect).toHaveBeenCalled())
  release!()
  await settled()
  // Two requests but one sale: the hung request reaches the service after the second, which has
  // been carried out by then, and must not add another. `sent` counts a request when it is made,
  // so the hung one is included.
  expect(sent('ostravin/create')).toHaveLength(2)
  expect(await askSales()).toHaveLength(1)
})

test('a phone whose sale was cancelled can be sold anew, though nobody knew how that had ended', async () => {
  await logIn()
  // the list can't be read before the first sale, whose answer then gets lost
  let [lists, sales] = [0, 0]
  // The counter is 0 at the first read, which fails; later reads are served.
  answerWith('ostravin/recycleorder', (serve) =>
    lists++ ? serve() : Response.json({ isSucess: false }),
  )
  answerWith('ostravin/create', async (serve) => {
    const answer = await serve()
    // Thrown after `serve`, so the first sale exists at the service though the app gets no answer.
    // The second sale gets its answer.
    if (!sales++) throw new TypeError('the connection broke')
    return answer
  })
  const close = await sellPhone()
  await vi.waitFor(() => expect(dialogs.toast?.text).toContain('可能已经提交成功'))
  close()
  const { mobilelist, mobilecal } = openPage(useMobilejilu).logic
  await vi.waitFor(() => expect(mobilelist.items.value).not.toHaveLength(0))
  await mobilecal(mobilelist.items.value[0])
  await sellPhone()
  expect(await answerDialog()).toContain('还要再提交吗')
  await vi.waitFor(() => expect(redirect).toHaveBeenCalled())
  // The newest comes first: the new sale is placed, the one before it cancelled.
  expect((await askSales()).slice(0, 2)).toEqual([phoneStatus.placed, phoneStatus.cancelled])
})

// Closing the page doesn't take back a gift, so it is sent after the release. When another user
// has logged in by then it isn't, as it would be given in that user's name.
test.each([
  ['has given all the same', () => {}, 1],
  ['gives nothing in the name of the next user', () => logInByWeixin('the next user'), 0],
])('who leaves while the list hangs %s', async (_, follow, count) => {
  await logIn()
  const { tap, close } = await gift.fillIn(1)
  const release = await tapWhileHanging(gift, tap)
  close()
  await follow()
  release()
  await settled()
  expect(sent(gift.sends)).toHaveLength(count)
})
