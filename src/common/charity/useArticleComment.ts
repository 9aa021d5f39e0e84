import { ref } from 'vue'
import { protectText } from '@rules/signature'
import { askService } from '@/common/askService'
import { useBusy } from '@/common/useBusy'
import { useWish } from '@/common/useWish'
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

  const { fulfil, follow } = useWish({
    send: (content: string) => {
      const request = { ...about, ...who('username', 'auth'), content: protectText(content) }
      return askService<object>('news/comment', request, { loading, anywhere: true })
    },
  })
  const send = once(async () => {
    const end = await fulfil(text.value)
    if (!end || 'refusal' in end) return
    text.value = ''
    await follow(async () => {
      if (end.message) await tell(end.message, { title: '提示' })
      await done()
    }, '评论已经提交')
  })

  return { text, isBusy, send }
}

export type CommentDraft = ReturnType<typeof useArticleComment>
