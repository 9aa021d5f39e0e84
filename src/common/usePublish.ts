import { type Code, isCode } from '@rules/codes'
import { tell } from '@/platform/dialogs'
import { usePage } from '@/platform/page'
import { back } from '@/platform/pages'
import { askService, notDone, type Options as Asking, type Reply, showRefusal } from './askService'
import { type Envelope, post } from './request'
import { useWish } from './useWish'

export const refusedContent = '内容含有违法违规信息，请重新编辑！'
/** the same for what may have pictures */
export const refusedPost = '内容含有违法违规信息或图片过大，请重新编辑！'

/** A text of the user's, as the list of what they have written tells it. */
export interface Written {
  itemid: Code
  /** maybe only its beginning */
  text: string
}

interface Options<Text> {
  /** asks with the options given */
  send: (text: Text, options: Asking) => Promise<Reply<object>>
  /** what the indicator says meanwhile */
  loading?: string
  /** what the user has written last, or nothing when that can't be read; left out where no list shows it */
  look?: (text: Text) => Promise<Written[] | undefined>
  /** tells apart what can be written on one page */
  name?: string
  /** what the buttons below a refusal say */
  words?: Parameters<typeof showRefusal>[1]
}

/**
 * Publishes what the user has written, once, also when the answer gets lost or the page is left right
 * after the tap.
 */
export function usePublish<Text extends { content: string }>({
  send,
  loading = '加载中',
  look,
  name,
  words,
}: Options<Text>) {
  const { isShown } = usePage()
  /** An indicator covers no other page. */
  const quietly = (text: string): Asking => ({
    loading: isShown.value ? text : undefined,
    refusal: false,
  })
  const { noteTap, fulfil, follow } = useWish<Text>({
    name,
    kind: 'text',
    describe: () => '内容',
    done: '发布',
    send: (text) => send(text, quietly(loading)),
    look:
      look &&
      (async (text) => {
        const written = await look(text)
        return written
          ?.filter((one) => isBeginning(one.text, text.content))
          .map(({ itemid }) => ({ id: String(itemid) }))
      }),
  })

  /** Says why a text isn't published. */
  const refuse = (refusal: Envelope, dialog?: typeof words) =>
    follow(() => showRefusal(refusal, dialog), refusal.message || notDone)

  /**
   * Has the service look at a text first; what it doesn't let pass is told. Where texts of one page go
   * to different places, `text` says to which.
   */
  async function check(
    text: Partial<Text> & { content: string },
    refused = refusedContent,
  ): Promise<boolean> {
    const { content } = text
    const { counts } = noteTap(text as Text)
    const options = { ...quietly('加载中'), send: post, anywhere: true }
    const reply = await askService<{ errcode: Code }>('weapp/msgseccheck', { content }, options)
    if (isCode(reply.data?.errcode, 0)) return counts()
    await refuse(reply.data ? { message: refused } : reply)
    return false
  }

  /** Gives the service's words once the text is there, and nothing when it isn't: the user knows why. */
  async function publish(text: Text): Promise<string | undefined> {
    const end = await fulfil(text)
    if (end && 'refusal' in end) await refuse(end.refusal, words)
    return end && 'id' in end ? end.message || '提交成功' : undefined
  }

  /** Says so, and leaves the page. */
  function leave(message: string, dialog?: Parameters<typeof tell>[1]): Promise<void> {
    return follow(async () => {
      await tell(message, dialog)
      if (isShown.value) void back()
    }, message)
  }

  return { check, refuse, publish, follow, leave }
}

/** Lists may leave out marks and line breaks, and cut a text short. */
function isBeginning(told: string, text: string): boolean {
  const [beginning, whole] = [told, text].map((one) => one.replaceAll(/[^\p{L}\p{N}]/gu, ''))
  return whole.startsWith(beginning.slice(0, 20)) && Boolean(beginning) === Boolean(whole)
}
