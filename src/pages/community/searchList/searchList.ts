import { onScopeDispose, ref, watch } from 'vue'
import { protectText } from '@rules/signature'
import { useQuestions } from '@/common/community/feeds'
import { forbiddenText, valle } from '@/common/converter'
import { tell } from '@/platform/dialogs'
import { onShow } from '@/platform/page'

export function useSearchList() {
  const KeyValue = ref('')
  /** what the list was searched for: the latest text that the service takes */
  let keyword = ''
  const questions = useQuestions(0, () => ({ keyword: protectText(keyword) }))
  let timer: ReturnType<typeof setTimeout>

  onShow(questions.refresh)
  watch(KeyValue, (text, before) => {
    // a forbidden character is told of as it comes, not at each one after it
    if (!valle(text) || !valle(before)) search()
  })
  onScopeDispose(() => clearTimeout(timer))

  function search(): void {
    if (valle(KeyValue.value)) return void tell(forbiddenText, { confirm: '我知道了' })
    keyword = KeyValue.value
    void questions.restart()
  }

  function searchKeyword(): void {
    if (!KeyValue.value) return void tell('搜索内容不能为空')
    clearTimeout(timer)
    timer = setTimeout(search, 300)
  }

  return { KeyValue, questions, searchKeyword }
}
