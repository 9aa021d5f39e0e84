import { ref } from 'vue'
import { protectText } from '@rules/signature'
import { askService } from '@/common/askService'
import { useBusy } from '@/common/useBusy'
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

  const send = once(async () => {
    const request = { ...about, ...who('username', 'auth'), content: protectText(text.value) }
    const { ok, message } = await askService('news/comment', request, { loading })
    if (!ok) return
    if (message) await tell(message, { title: '提示' })
    text.value = ''
    await done()
  })

  return { text, isBusy, send }
}

export type CommentDraft = ReturnType<typeof useArticleComment>
