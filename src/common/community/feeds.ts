import { computed } from 'vue'
import type { UnreadList } from '@rules/codes'
import type { Values } from '@rules/signature'
import { askList, askService } from '@/common/askService'
import { readList } from '@/common/readAnswer'
import { type PagedList, usePagedList } from '@/common/usePagedList'
import { who } from '@/common/who'
import { type Post, type PostAnswer, takePost } from './posts'
import type { Question } from './questions'

/** A list of posts. `values` names which ones; `later` tells the page as most lists do. */
export function useFeed(values: (page: number) => Values): PagedList<Post> {
  return usePagedList(async (page) => {
    const request = { ...who('username', 'app', 'appkey'), ...values(page) }
    return (await askList<PostAnswer>('club/grouplist', request))?.map(takePost)
  })
}

/** The first page goes without its number. */
export function later(page: number): Values {
  return page > 1 ? { page } : {}
}

/**
 * Questions to the other users: `replystatus` 1 gives those that wait for an answer. New ones move
 * the others on, so that the next page may bring some again; each is listed once.
 */
export function useQuestions(
  replystatus: 0 | 1 = 0,
  values: () => Values = () => ({}),
): PagedList<Question> {
  const list = usePagedList(async (page) => {
    const group = { groupname: '答疑解惑', tab: 'wenda', replystatus, page }
    const request = { ...who('username', 'app'), ...group, ...values() }
    const { ok, data } = await askService<UnreadList<Question>>('club/grouplist', request, {
      refusal: false,
    })
    return ok || data ? readList(data) : undefined
  })
  const items = computed(() => {
    const byId = new Map(list.items.value.map((one) => [String(one.itemid), one]))
    return [...byId.values()]
  })
  return { ...list, items }
}
