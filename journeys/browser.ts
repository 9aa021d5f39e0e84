/*
 * Starts the shared browser before the tests, passes them its WebSocket address as 'browser', and
 * closes it in the returned teardown.
 */
import type { TestProject } from 'vitest/node'
import { shareBrowser } from '../scripts/browser'

/** One browser serves all journeys. */
export default async function setup({ provide }: TestProject) {
  const browser = await shareBrowser()
  provide('browser', browser.wsEndpoint())
  return () => browser.close()
}

declare module 'vitest' {
  interface ProvidedContext {
    browser: string
  }
}
