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

const states = vitest.state.getFiles().flatMap(listResults)
const count = (state: string) => states.filter((one) => one === state).length
console.log(`${count('pass')} passed, ${count('fail')} failed`)
await vitest.close()

type Task = ReturnType<typeof vitest.state.getFiles>[number]['tasks'][number]

function listResults(task: Task | ReturnType<typeof vitest.state.getFiles>[number]): string[] {
  return 'tasks' in task ? task.tasks.flatMap(listResults) : [task.result?.state ?? 'fail']
}
