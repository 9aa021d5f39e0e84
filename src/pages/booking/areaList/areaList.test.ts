/*
 * Runs the logic of the address list against a mocked service and checks which address ends up
 * chosen. A tap goes through use, which waits for the list to be known, asks the service to make
 * the address the default one, and then leaves the page. The tests look at the stages of that
 * path: the mark in itemid, the shared chosenAddress, the requests sent, and the calls of back and
 * open. Several hide and show the page again, since that starts the reload in which a tap can meet
 * an outdated list.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { Address } from '@rules/address'
import { changeBook, chosenAddress } from '@/common/pickup/chosenAddress'
import { dialogs } from '@/platform/dialogs'
import { listen } from '@/platform/events'
import { back, open } from '@/platform/pages'
import { setStorage } from '@/platform/storage'
import { answerWith, sent } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { useAreaList } from './areaList'

beforeEach(logIn)

/**
 * Waits for the loaded list, because named looks an address up in it. That happens at the moment
 * of the call, so after a reload named gives the newer object.
 */
async function openList() {
  const page = openPage(useAreaList)
  await vi.waitFor(() => expect(page.logic.arealist.value?.length).toBeGreaterThan(0))
  const named = (name: string) =>
    page.logic.arealist.value!.find(({ truename }) => truename === name)!
  return { ...page, named }
}

/** Lets the service answer the next call with this. */
function answerNext(body: object) {
  // It holds for one call of fetch; later ones get the usual answers again. So it has to be set
  // right before the step that asks.
  vi.mocked(fetch).mockResolvedValueOnce(new Response(JSON.stringify(body)))
}

test('a choice is handed to the page below; closing says so only then', async () => {
  const modifyInfo = vi.fn()
  listen('modifyInfo', modifyInfo)
  const first = await openList()
  expect(chosenAddress()?.truename).toBe('陈小鹭')
  first.close()
  expect(modifyInfo).not.toHaveBeenCalled()

  const { logic, named, close } = await openList()
  // The second tap comes while the first is still being worked on and must be dropped: 卓玛 stays
  // chosen, and the page is left once instead of twice.
  await Promise.all([logic.use(named('卓玛')), logic.use(named('陈建国'))])
  expect(chosenAddress()).toMatchObject({ truename: '卓玛', status: 1 })
  expect(back).toHaveBeenCalledOnce()
  close()
  expect(modifyInfo).toHaveBeenCalledOnce()

  const { logic: list } = await openList()
  // Without the stored key there is no user, and a guest's list is empty rather than undefined,
  // which would mean that it is still loading.
  setStorage('key', undefined)
  expect([chosenAddress(), list.arealist.value]).toEqual([undefined, []])
})

test('a refused choice gives the mark back and leaves the chosen address', async () => {
  const { logic, named } = await openList()
  const marked = logic.itemid.value
  // Whichever of the two does not carry the mark yet; otherwise the mark could not be seen to move
  // and come back.
  const other = ['卓玛', '陈小鹭'].map(named).find(({ itemid }) => itemid !== marked)!
  answerNext({ isSucess: false, message: '暂时不能修改' })
  // Not awaited, since the mark has to move at the tap itself, before the service has said
  // anything.
  const choice = logic.use(other)
  expect(logic.itemid.value).toBe(other.itemid)
  expect(await answerDialog()).toBe('暂时不能修改')
  await choice
  expect([logic.itemid.value, chosenAddress()?.itemid]).toEqual([marked, marked])
  expect(back).not.toHaveBeenCalled()
})

test('an address that is tapped while the list loads is chosen as it is now, or not at all', async () => {
  const { logic, named, show } = await openList()
  const [changed, deleted] = ['陈建国', '卓玛'].map(named)

  async function tapDuringLoad(tapped: Address) {
    await show(false)
    // The executor of a promise runs at once, so answer is set as soon as the mocked fetch is
    // prepared. That has to happen before the page is shown, which starts the load.
    let answer!: (response: Response) => void
    vi.mocked(fetch).mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
    await show(true)
    const choice = logic.use(tapped)
    // What the service knows by now: 陈建国 has a new street, 陈小鹭 is the default, and 卓玛 is gone.
    const data = [
      { ...changed, address: '新街1号' },
      { ...named('陈小鹭'), status: 1 },
    ]
    answer(new Response(JSON.stringify({ isSucess: true, data })))
    await choice
    expect(dialogs.loadings).toEqual([])
  }
  await tapDuringLoad(deleted)
  // The deleted address is not found in the new list, so no request goes out and the choice falls
  // to the default of that list.
  expect([chosenAddress()?.truename, sent('user/defaultaddress')]).toEqual(['陈小鹭', []])
  await tapDuringLoad(changed)
  // The tapped object still had the old street. Only its itemid is used to find the address again,
  // so the new street is the one chosen.
  expect(chosenAddress()).toMatchObject({ truename: '陈建国', address: '新街1号', status: 1 })
  expect(back).toHaveBeenCalledOnce()
})

test('a change that ends after its page was left stands in the list', async () => {
  const { logic, named } = await openList()
  const changed = { ...named('陈建国'), address: '新街1号' }
  await changeBook(changed.itemid, async () => {
    // The new street is in the service's answer only from here on, so it can reach the list by no
    // other way than a load that follows the change.
    answerWith('user/listaddress', () => Response.json({ isSucess: true, data: [changed] }))
  })
  await logic.use(named('陈建国'))
  expect(chosenAddress()?.address).toBe('新街1号')
})

test('whoever chooses another address while a change is on its way keeps that one', async () => {
  const { logic, named, show } = await openList()
  await changeBook(named('陈小鹭').itemid, async () => {
    await logic.use(named('陈建国'))
    await show(false)
  })
  // The end of the change to 陈小鹭 must not bring that address back over the later choice.
  expect(chosenAddress()?.truename).toBe('陈建国')
})

test('without a connection no address is chosen that may have changed', async () => {
  const { logic, show } = await openList()
  const marked = logic.itemid.value
  await show(false)
  // This refuses all calls from now on, so the reload on showing fails while the old list can
  // still be tapped.
  vi.mocked(fetch).mockRejectedValue(new TypeError('no connection'))
  await show(true)
  await logic.use(logic.arealist.value!.find(({ itemid }) => itemid !== marked)!)
  expect(dialogs.toast?.text).toContain('请检查网络')
  expect([sent('user/defaultaddress'), logic.itemid.value]).toEqual([[], marked])
  expect(back).not.toHaveBeenCalled()
})

test.each([null, []])(
  'an emptied list (%j) empties the choice and asks for an address once',
  async (data) => {
    const { logic, show } = await openList()
    // The second visit finds the book empty again but must not open the page for a new address
    // once more, or the user could not stay on the list.
    for (let time = 0; time < 2; time++) {
      await show(false)
      answerNext({ isSucess: true, data })
      await show(true)
      await vi.waitFor(() => expect(logic.arealist.value).toEqual([]))
    }
    expect(chosenAddress()).toBeUndefined()
    expect(open).toHaveBeenCalledExactlyOnceWith('/pages/addarea/addarea', undefined)
  },
)

test('who has added the first address never reads that there is none', async () => {
  answerWith('user/listaddress', () => Response.json({ isSucess: true, data: null }))
  const { logic, show } = openPage(useAreaList)
  await vi.waitFor(() => expect(logic.arealist.value).toEqual([]))
  await show(false)
  // A promise that never settles holds the page in the middle of its load, where the earlier empty
  // answer must already be forgotten.
  answerWith('user/listaddress', () => new Promise(() => {}))
  await show(true)
  expect(logic.arealist.value).toBeUndefined()
  expect(dialogs.loadings).toMatchObject([{ text: '加载中' }])
})
