import { spawnSync } from 'node:child_process'
import { buildApp } from './build'

/** Types, lint and format. The types of the components come with a build. */
await buildApp()
const checks = [['vue-tsc', '--noEmit'], ['oxlint'], ['oxfmt', '--check']]
const failed = checks.filter(([tool, ...values]) => {
  const { status } = spawnSync(`node_modules/.bin/${tool}`, values, {
    stdio: 'inherit',
    shell: process.platform === 'win32',
  })
  return status !== 0
})
if (failed.length) process.exit(1)
