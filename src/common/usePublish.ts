import type { Code } from '@rules/codes'
import { tell } from '@/platform/dialogs'
import { usePage } from '@/platform/page'
import { back } from '@/platform/pages'
import type { Reply } from './askService'
import { useWish } from './useWish'

/** A text of the user's, as the list of what they have written tells it. */
export interface Written {
  itemid: Code
  /** maybe only its beginning */
  text: string
}

interface Options<Text> {
  /** asks `anywhere`, so that it counts also when its page was left */
  send: (text: Text) => Promise<Reply<object>>
  /** what the user has written last, or nothing when that can't be read */
  look: (text: Text) => Promise<Written[] | undefined>
  /** tells apart what can be written on one page */
  name?: string
}

/** Publishes what the user has written, once, also when the answer gets lost. */
export function usePublish<Text extends { content: string }>({ send, look, name }: Options<Text>) {
  const { isShown } = usePage()
  const { fulfil, follow } = useWish<Text>({
    name,
    describe: () => '内容',
    send,
    async look(text) {
      const written = await look(text)
      return written
        ?.filter((one) => isBeginning(one.text, text.content))
        .map(({ itemid }) => ({ id: String(itemid) }))
    },
  })

  /** Gives the service's words once the text is there, and nothing when it isn't: the user knows why. */
  async function publish(text: Text): Promise<string | undefined> {
    const end = await fulfil(text)
    if (!end || 'refusal' in end) return undefined
    return end.message || '提交成功'
  }

  /** Says so, and leaves the page. */
  function leave(message: string, dialog?: Parameters<typeof tell>[1]): Promise<void> {
    return follow(async () => {
      await tell(message, dialog)
      if (isShown.value) void back()
    }, message)
  }

  return { publish, follow, leave }
}

/** Lists may leave out marks and line breaks, and cut a text short. */
function isBeginning(told: string, text: string): boolean {
  const [beginning, whole] = [told, text].map((one) => one.replaceAll(/[^\p{L}\p{N}]/gu, ''))
  return whole.startsWith(beginning.slice(0, 20)) && Boolean(beginning) === Boolean(whole)
}
