import { onScopeDispose, ref, watch } from 'vue'
import { protectText } from '@rules/signature'
import { useQuestions } from '@/common/community/feeds'
import { tell } from '@/platform/dialogs'
import { onShow } from '@/platform/page'

export function useSearchList() {
  const KeyValue = ref('')
  const questions = useQuestions(0, () => ({ keyword: protectText(KeyValue.value) }))
  let timer: ReturnType<typeof setTimeout>

  onShow(questions.refresh)
  watch(KeyValue, () => void questions.restart())
  onScopeDispose(() => clearTimeout(timer))

  function searchKeyword(): void {
    if (!KeyValue.value) return void tell('搜索内容不能为空')
    clearTimeout(timer)
    timer = setTimeout(questions.restart, 300)
  }

  return { KeyValue, questions, searchKeyword }
}
