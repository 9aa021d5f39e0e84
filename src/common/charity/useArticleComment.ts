import { ref } from 'vue'
import { protectText } from '@rules/signature'
import { askService } from '@/common/askService'
import { useBusy } from '@/common/useBusy'
import { usePublish } from '@/common/usePublish'
import { who } from '@/common/who'
import { tell } from '@/platform/dialogs'

/**
 * What a reader writes to an article, or to the comment named by `cid`. `done` runs once the
 * service has taken it; until then the text stays.
 */
export function useArticleComment(
  about: { id: string; cid?: string },
  loading: string,
  done: () => unknown,
) {
  const { isBusy, once } = useBusy()
  const text = ref('')

  const { publish, follow } = usePublish({
    loading,
    send({ content }, options) {
      const request = { ...about, ...who('username', 'auth'), content: protectText(content) }
      return askService<object>('news/comment', request, options)
    },
  })
  const send = once(async () => {
    const content = text.value
    const message = await publish({ content })
    if (!message) return
    if (text.value === content) text.value = ''
    await follow(async () => {
      await tell(message)
      await done()
    }, message)
  })

  return { text, isBusy, send }
}

export type CommentDraft = ReturnType<typeof useArticleComment>
