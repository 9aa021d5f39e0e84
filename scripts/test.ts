import { readdirSync } from 'node:fs'
import { resolve } from 'node:path'
import { startVitest } from 'vitest/node'
import { buildApp } from './build'
import { keepTemporaryFiles } from './temporary'

/** Runs all tests, or those whose files match the words given: the logic, then the journeys. */
keepTemporaryFiles()
const words = process.argv.slice(2)
const journeys = readdirSync('journeys').map((file) => resolve('journeys', file))
// logic needs no built app
if (!words.length || journeys.some((file) => words.some((word) => file.includes(word)))) {
  await buildApp()
}
const vitest = await startVitest('test', words, { run: true, watch: false })

const tests = vitest.state.getTestModules().flatMap(({ children }) => [...children.allTests()])
for (const test of tests) {
  const result = test.result()
  if (result.state === 'skipped' && result.note) {
    console.log(`Left out: ${test.name} (${result.note})`)
  }
}
const count = (...states: string[]) =>
  tests.filter((test) => states.includes(test.result().state)).length
// one that is still pending was never run
console.log(`${count('passed')} passed, ${count('failed', 'pending')} failed`)
await vitest.close()
