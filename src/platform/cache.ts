import { timeLimit } from './request'

/**
 * The pictures and files that the browser keeps for the app, in bytes. It tells this only of what
 * the app has loaded since its start or since the last clearing.
 */
export function cacheSize(): number {
  const files = performance.getEntriesByType('resource') as PerformanceResourceTiming[]
  const sizes = new Map(
    files
      .filter(({ initiatorType }) => initiatorType !== 'fetch')
      .map(({ name, encodedBodySize }) => [name, encodedBodySize]),
  )
  return [...sizes.values()].reduce((sum, size) => sum + size, 0)
}

/** Makes the browser drop them, and tells whether it did; only an answer of the app's server can do that. */
export async function clearCache(): Promise<boolean> {
  const isCleared = await fetch('/cache/clear', { method: 'POST', signal: timeLimit() }).then(
    ({ ok }) => ok,
    () => false,
  )
  if (isCleared) performance.clearResourceTimings()
  return isCleared
}
