import { computed, type ComputedRef, ref } from 'vue'
import { readScene } from '@/common/scene'
import { listen } from '@/platform/events'
import type { OpenPage } from '@/platform/pages'

/** The lottery period for which the community is browsed: a tab keeps the values of its first opening. */
const inCommunity = ref('')
listen('browseShequn', (period) => (inCommunity.value = period))

/** The lottery period for which the user browses a page; the empty text when they just look. */
export function browsedFor({ route, query }: OpenPage): ComputedRef<string> {
  const period = readScene(query).browseId ?? ''
  return computed(() => (route === '/pages/quanzi/quanzi' ? inCommunity.value : period))
}
