/*
 * Checks how the outcome of a tap reaches a user who has left the page. On a closed page it comes
 * as a toast, with no modal and no other page opening; a page that is merely hidden keeps its
 * dialog until it is shown again. `texts` lists the places where something can be written, and two
 * tables run through them, once with the real service and once with answers put in its place. The
 * rest follows orders paid with coins, also across a logout, and a claim.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { askUserInfo } from '@/common/account/userInfo'
import { refusedContent, refusedPost } from '@/common/usePublish'
import { dropUser } from '@/common/user'
import { dialogs } from '@/platform/dialogs'
import { open } from '@/platform/pages'
import { useStarshow } from '@/pages/charity/starshow/starshow'
import { useFatie } from '@/pages/community/fatie/fatie'
import { usePutQuestion } from '@/pages/community/PutQuestion/PutQuestion'
import { useQuestionShow } from '@/pages/community/questionShow/questionShow'
import { useAskadd } from '@/pages/help/askadd/askadd'
import { useOrder } from '@/pages/mall/order/order'
import { useLnzCome } from '@/pages/referral/lnzCome/lnzCome'
import { answerWith, sent } from './calls'
import { logIn, logInByWeixin } from './logIn'
import { answerDialog, openPage } from './openPage'

// Logs in before clearing, so that nothing said during the login is taken for a note of the test.
beforeEach(async () => {
  await logIn()
  dialogs.toast = undefined
  dialogs.modals = []
})

/** Opens a page and writes on it; gives its button, and the way to leave it. */
type Write = (content: string) => Promise<{ tap: () => unknown; close: () => void }>

/**
 * The key goes into the test's name, `sends` is the endpoint that is counted or made to fail, and
 * `refused` is the note expected for forbidden content.
 */
const texts: Record<string, { sends: string; refused: string; write: Write }> = {
  'a post': {
    sends: 'club/add',
    refused: refusedPost,
    async write(content) {
      const { logic, close } = openPage(useFatie, { gid: '304', exscale: '我的环保日常' })
      logic.content.value = content
      return { tap: logic.textsave, close }
    },
  },
  'a question to the neighbours': {
    sends: 'club/add',
    refused: refusedPost,
    async write(content) {
      const { logic, close } = openPage(usePutQuestion)
      logic.content.value = content
      return { tap: logic.textsave, close }
    },
  },
  'an answer': {
    sends: 'club/comment',
    refused: refusedContent,
    async write(content) {
      const { logic, close } = openPage(useQuestionShow, { itemid: '8801' })
      logic.content.value = content
      return { tap: logic.tjsave, close }
    },
  },
  'a complaint': {
    sends: 'ask/add',
    refused: refusedContent,
    async write(content) {
      const { logic, close } = openPage(useAskadd)
      // A type can be chosen once the list of types has come.
      await vi.waitFor(() => expect(logic.types.value.length).toBeGreaterThan(0))
      Object.assign(logic.typeid, { value: '491' })
      logic.content.value = content
      return { tap: logic.textsave, close }
    },
  },
  'a message for a team': {
    sends: 'promotionstar/comment',
    refused: refusedContent,
    async write(content) {
      const { logic, close } = openPage(useStarshow, { itemid: '601' })
      await vi.waitFor(() => expect(logic.main.value).toBeDefined())
      logic.content.value = content
      return { tap: logic.post, close }
    },
  },
}

test.each(Object.entries(texts))(
  'whoever leaves while %s is looked at reads in a note what came of it',
  async (_, { sends, refused, write }) => {
    // `sent` counts over the whole test, not per round. The accepted text makes it 1, and its
    // staying 1 after the second round shows that the refused text never went to this endpoint.
    for (const [content, note, count] of [
      ['阳台上的旧衣服，今天都有了去处', /成功/, 1],
      ['高利贷，今天就能放款给您', refused, 1],
    ] as const) {
      const { tap, close } = await write(content)
      void tap()
      // Closed in the same turn as the tap, before any answer can have come.
      close()
      // In the second round the toast of the first is still there, so this waits until the new
      // text replaces it.
      await vi.waitFor(() => expect(dialogs.toast?.text).toMatch(note))
      expect(sent(sends)).toHaveLength(count)
    }
    expect([dialogs.modals, vi.mocked(open).mock.calls]).toEqual([[], []])
  },
)

test.each(Object.entries(texts))(
  'whoever leaves reads in a note why %s was refused, or that nobody answers',
  async (_, { sends, write }) => {
    // The service's own words have to end the note. When the connection fails, either of two
    // wordings will do. The second answer covers the first, as neither calls `serve`.
    for (const [answer, note] of [
      [async () => Response.json({ isSucess: false, message: '您已被禁言' }), /您已被禁言$/],
      [() => Promise.reject(new TypeError('no connection')), /没有提交成功|没有收到回复/],
    ] as const) {
      answerWith(sends, answer)
      const { tap, close } = await write('阳台上的旧衣服，明天有人来取')
      void tap()
      close()
      await vi.waitFor(() => expect(dialogs.toast?.text).toMatch(note))
    }
    expect(dialogs.modals).toEqual([])
  },
)

test('whoever leaves right after the tap still pays with coins, or reads why not', async () => {
  const credit = async () => Number((await askUserInfo())!.credit)
  // An empty message lets the order through, which costs 144 coins; the other is the service's
  // refusal and must cost 0.
  for (const [message, note, cost] of [
    ['', '付款成功，可在“记录”中查看', 144],
    ['商品已下架', /^付款（.*）：商品已下架$/, 0],
  ] as const) {
    const { logic, close } = openPage(useOrder, { itemid: '831', s1: '默认规格' })
    await vi.waitFor(() => expect(logic.isBusy.value).toBe(false))
    const before = await credit()
    answerWith('mall/order', async (serve) => {
      // The page closes while the order is under way, so the payment that follows has to manage
      // without it.
      close()
      return message ? Response.json({ isSucess: false, message }) : serve()
    })
    void logic.submit()
    await vi.waitFor(() => expect(dialogs.toast?.text).toMatch(note))
    expect(before - (await credit())).toBe(cost)
  }
  expect(dialogs.modals).toEqual([])
})

// The order exists at the service before the user logs out, but the payment is still to come. With
// nobody logged in a note says that it is unpaid; the next user reads nothing of it. In neither
// case may `mall/pay` be called.
test.each([
  ['nobody', () => {}, '订单已提交，还没有付款'],
  ['the next user', () => logInByWeixin('the next user'), undefined],
])('coins of a buyer who has logged out are not asked of %s', async (_, follow, note) => {
  const { logic, close } = openPage(useOrder, { itemid: '831', s1: '默认规格' })
  await vi.waitFor(() => expect(logic.isBusy.value).toBe(false))
  answerWith('mall/order', async (serve) => {
    const answer = await serve()
    close()
    dropUser()
    await follow()
    return answer
  })
  void logic.submit()
  await vi.waitFor(() => expect(sent('mall/order')).toHaveLength(1))
  // `sent` counts the order when it leaves, so its answer and a payment after it need this time to
  // show up.
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect([dialogs.toast?.text, dialogs.modals]).toEqual([note, []])
  expect(sent('mall/pay')).toHaveLength(0)
})

test('a refused order is told on its own page, once the user is back there', async () => {
  const { logic, show } = openPage(useOrder, { itemid: '831', s1: '默认规格' })
  await vi.waitFor(() => expect(logic.isBusy.value).toBe(false))
  answerWith('mall/order', async () => {
    // Hidden before the refusal arrives, but still open, so the page can tell it later.
    await show(false)
    return Response.json({ isSucess: false, message: '商品已下架' })
  })
  void logic.submit()
  await vi.waitFor(() => expect(sent('mall/order')).toHaveLength(1))
  await new Promise((resolve) => setTimeout(resolve, 20))
  // Nothing may be said while the page is hidden, not even in a toast; the dialog comes after
  // `show(true)`.
  expect([dialogs.modals, dialogs.toast]).toEqual([[], undefined])
  await show(true)
  expect(await answerDialog()).toBe('商品已下架')
})

test('who leaves a page while it claims something reads a note, and no other page opens', async () => {
  const { logic, close } = openPage(useLnzCome)
  // The comma closes the page first and then passes on the service's answer, so the success finds
  // its page gone.
  answerWith('envcash/qln_partner', (serve) => (close(), serve()))
  await logic.incomeLnz()
  expect(dialogs.toast?.text).toBe('恭喜您成为合伙人')
  expect(open).not.toHaveBeenCalled()
})
