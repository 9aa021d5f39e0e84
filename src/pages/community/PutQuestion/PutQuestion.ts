/*
 * Holds the form for asking a question: the text and pictures that the user enters, and one
 * guarded submit that runs the local tests, then `check`, `publish` and `leave` in that order. A
 * step that does not succeed ends the submit there, and the entered text stays in `state`.
 */
import { reactive, ref, toRefs } from 'vue'
import { protectText } from '@rules/signature'
import { askService } from '@/common/askService'
import { findPosts } from '@/common/community/written'
import { useBusy } from '@/common/useBusy'
import { refusedPost, usePublish } from '@/common/usePublish'
import { who } from '@/common/who'
import { tell } from '@/platform/dialogs'

const title = '答疑解惑'

export function usePutQuestion() {
  const state = reactive({ content: '', thumb: [] as string[] })
  const isUploading = ref(false)
  const { isBusy, once } = useBusy()

  const { check, publish, leave } = usePublish<{ content: string; thumb: string }>({
    send({ content, thumb }, options) {
      const { username, auth } = who('username', 'auth')
      const question = { gid: 290, username, title, content: protectText(content), thumb, auth }
      return askService('club/add', question, options)
    },
    look: () => findPosts(title),
  })

  /** Publishes the question. */
  const textsave = once(async () => {
    const { content, thumb } = state
    if (isUploading.value) return tell('图片还在上传，请稍等一下')
    // Spaces alone count as empty, and pictures do not make up for missing text.
    if (!content.replaceAll(' ', '')) return tell('请填写完整信息！')
    if (!(await check({ content }, refusedPost))) return
    // The pictures travel as one string: addresses a and b go as "a|b", and no picture gives an
    // empty string.
    const message = await publish({ content, thumb: thumb.join('|') })
    if (message) await leave(message)
  })

  return {
    ...toRefs(state),
    isUploading,
    isBusy,
    textsave,
    uploadSucesss: ({ imgList }: { imgList: string[] }) => (state.thumb = imgList),
    uploadError: () => tell('图片上传失败'),
    imgDetection: (reason: string) => tell(reason),
  }
}
