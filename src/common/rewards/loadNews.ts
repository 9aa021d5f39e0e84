import { loadOnShow } from '@/common/loadOnShow'
import { user } from '@/common/user'

/**
 * Asks at each visit for what the service tells its user once, such as a result: it counts also when
 * the page was left meanwhile.
 */
export function loadNews<News>(
  ask: () => Promise<News | undefined>,
  take: (news: News) => void,
): () => Promise<void> {
  return loadOnShow(
    async () => {
      const username = user.value?.username
      if (!username) return null
      const news = await ask()
      if (news !== undefined && user.value?.username === username) take(news)
      return news
    },
    () => {},
  )
}
