import { reactive, ref, toRefs } from 'vue'
import { protectText } from '@rules/signature'
import { askService } from '@/common/askService'
import { checkText, refusedPost } from '@/common/checkText'
import { useBusy } from '@/common/useBusy'
import { who } from '@/common/who'
import { tell } from '@/platform/dialogs'
import { usePage } from '@/platform/page'
import { back } from '@/platform/pages'

export function usePutQuestion() {
  const { isShown } = usePage()
  const state = reactive({ content: '', thumb: [] as string[] })
  const isUploading = ref(false)
  const { isBusy, once } = useBusy()

  /** Publishes the question. */
  const textsave = once(async () => {
    const { content, thumb } = state
    if (isUploading.value) return tell('图片还在上传，请稍等一下')
    if (!content.replaceAll(' ', '')) return tell('请填写完整信息！')
    if (!(await checkText(content, refusedPost))) return
    const { username, auth } = who('username', 'auth')
    const text = protectText(content)
    const question = {
      gid: 290,
      username,
      title: '答疑解惑',
      content: text,
      thumb: thumb.join('|'),
    }
    const reply = await askService('club/add', { ...question, auth }, { loading: '加载中' })
    if (!reply.ok) return
    await tell(reply.message ?? '')
    if (isShown.value) void back()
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
