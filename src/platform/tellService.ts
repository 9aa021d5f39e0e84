import { timeLimit } from './request'

/**
 * What Alipay or WeChat tells the service of money that has moved, and whether that agrees; nothing
 * when no answer comes.
 */
export async function tellService(url: string, news: string): Promise<boolean | undefined> {
  const call = { method: 'POST', body: news, signal: timeLimit() }
  const answer = await fetch(url, call).catch(() => undefined)
  return answer?.ok
}
