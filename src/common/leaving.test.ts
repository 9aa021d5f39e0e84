/*
 * Checks what becomes of requests and pauses once the user leaves the page that started them. The
 * tests hold back the service's answers, cover, show or close the page, and then let the answers
 * in. What was tapped must stop, content must wait for its page or go with it, and a request
 * marked as counting anywhere must still get its reply.
 */
import { expect, test, vi } from 'vitest'
import { openPage } from '@/testing/openPage'
import { open, stack } from '@/platform/pages'
import { askService } from './askService'
import { pause } from './leaving'
import { useBusy } from './useBusy'
import { usePagedList } from './usePagedList'

/** Holds all answers back; the returned function gives them, in the order of the questions. */
function holdAnswers() {
  const answers: (() => void)[] = []
  const fetch = vi.fn(
    () =>
      new Promise<Response>((resolve) =>
        answers.push(() => resolve(Response.json({ isSucess: true, message: '' }))),
      ),
  )
  vi.stubGlobal('fetch', fetch)
  const aMoment = () => new Promise((resolve) => setTimeout(resolve, 5))
  return async () => {
    await aMoment()
    // Emptying the queue means that one call answers only what was asked so far; the request that
    // an answer sets off needs another call. The pauses around it let requests go out first and
    // the code react afterwards.
    answers.splice(0).forEach((answer) => answer())
    await aMoment()
  }
}

/** Two steps for the service, and then another page. */
function useSteps() {
  const { isBusy, once } = useBusy()
  const cleanUp = vi.fn()
  const steps = async () => {
    try {
      await askService('a/first')
      await askService('a/second')
      await open('/pages/next/next')
    } finally {
      cleanUp()
    }
  }
  const wait = async () => {
    await pause(5)
    await open('/pages/next/next')
  }
  // The same steps run in two ways: tap goes through once and fails when its page is left, while
  // load has no action behind it and waits.
  return { isBusy, cleanUp, tap: once(steps), load: steps, tapAndWait: once(wait) }
}

test('what was tapped ends with its page: nothing more is sent or opened, and the button is free', async () => {
  const answer = holdAnswers()
  const { logic, show } = openPage(useSteps)
  void logic.tap()
  await show(false)
  await answer()
  // Coming back before the second round shows that the ended steps don't resume.
  await show(true)
  await answer()
  expect(fetch).toHaveBeenCalledOnce()
  expect(open).not.toHaveBeenCalled()
  expect(logic.isBusy.value).toBe(false)
  expect(logic.cleanUp).toHaveBeenCalledOnce()

  // A second tap on the page now shown runs to its end, one round for each request.
  void logic.tap()
  await answer()
  await answer()
  expect(open).toHaveBeenCalledOnce()
})

test('a timed step ends with its page too', async () => {
  const { logic, show } = openPage(useSteps)
  const tapped = logic.tapAndWait()
  await show(false)
  await tapped
  expect(open).not.toHaveBeenCalled()
})

test('content that comes late waits for its page, and goes with it', async () => {
  const answer = holdAnswers()
  const page = openPage(useSteps)
  void page.logic.load()
  await page.show(false)
  await answer()
  expect(fetch).toHaveBeenCalledOnce()
  await page.show(true)
  await answer()
  expect(open).toHaveBeenCalledOnce()

  void page.logic.load()
  page.close()
  await answer()
  // Two requests came from the first load and one from the second, whose page closed before its
  // next step.
  expect(fetch).toHaveBeenCalledTimes(3)
})

test('what completes a thing done is told also after its page has gone', async () => {
  const answer = holdAnswers()
  const page = openPage(useSteps)
  const reply = askService('mall/pay', {}, { anywhere: true })
  page.close()
  await answer()
  expect(await reply).toMatchObject({ ok: true })
})

test('what a page asks for while it is set up is its own, also when it is covered already', async () => {
  const answer = holdAnswers()
  const { logic, show } = openPage(() => {
    // Another page is on top before the request goes out, so the asking page must come from the
    // setup and not from the screen.
    stack.value = [{ id: 'over it', route: '', query: {} }]
    return { content: askService('a/content') }
  })
  await answer()
  await show(true)
  expect(await logic.content).toMatchObject({ ok: true })
})

test('a list that starts anew under another page is there once the user is back', async () => {
  const answer = holdAnswers()
  const { logic, show } = openPage(() =>
    usePagedList(async () => ((await askService('a/list')).ok ? ['a'] : undefined), {
      pageSize: 2,
    }),
  )
  await show(false)
  // The restart happens while the page is covered, and its answer comes only after the return.
  void logic.restart()
  await show(true)
  await answer()
  await vi.waitFor(() => expect(logic.items.value).toEqual(['a']))
})
