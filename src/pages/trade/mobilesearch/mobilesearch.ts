/*
 * Searches the partner's phones by the typed text and offers the service's suggested words. Typing
 * and the search button both restart one paged list, whose loader reads the text at the time of
 * each request.
 */
import { computed, ref } from 'vue'
import type { UnreadList } from '@rules/codes'
import { askList, askService } from '@/common/askService'
import { readList } from '@/common/readAnswer'
import { post } from '@/common/request'
import { type PhoneModel, phoneValues } from '@/common/trade/phones'
import { useAnswer } from '@/common/useAnswer'
import { usePagedList } from '@/common/usePagedList'
import { tell } from '@/platform/dialogs'

export function useMobilesearch() {
  const typed = ref('')
  const { answer: words } = useAnswer<UnreadList<string>>(() =>
    askService('ostravin/keyword', phoneValues(), { refusal: false }),
  )

  const productlist = usePagedList<PhoneModel>((page) => {
    const models = { keyword: typed.value, catId: 1, ...phoneValues() }
    const values = page > 1 ? { ...models, page } : models
    return askList('ostravin/productlist', values, { send: post, refusal: {} })
  })

  /** The field's text, whose every change is a new search. */
  const inputValue = computed({
    get: () => typed.value,
    set(text) {
      // The text must be stored before the restart, because the loader takes its keyword from
      // there.
      typed.value = text
      // Blank text starts no request and leaves the found phones as they are, without a message;
      // the button's search does show one.
      if (text.trim()) void productlist.restart()
    },
  })

  function search(): void {
    if (typed.value.trim()) void productlist.restart()
    else void tell('搜索内容不能为空')
  }

  return { inputValue, hotlist: computed(() => readList(words.value)), productlist, search }
}
