import { availableParallelism } from 'node:os'
import { defineConfig, mergeConfig } from 'vitest/config'
import app from './vite.config.ts'

export default mergeConfig(
  app,
  defineConfig({
    test: {
      silent: 'passed-only',
      maxConcurrency: 3,
      projects: [
        {
          extends: true,
          test: {
            name: 'logic',
            include: ['{src,rules,scripts,service}/**/*.test.ts'],
            isolate: false,
            execArgv: ['--import', './src/testing/day.mjs'],
            sequence: { setupFiles: 'list' },
            setupFiles: ['src/testing/freshModules.ts', 'src/testing/setup.ts'],
            // a busy machine takes its time to check passwords
            testTimeout: 30_000,
          },
        },
        {
          extends: true,
          test: {
            name: 'journeys',
            include: ['journeys/**/*.test.ts'],
            globalSetup: 'journeys/browser.ts',
            isolate: false,
            setupFiles: 'src/testing/freshModules.ts',
            // a browser takes several cores: more at a time would only wait for each other
            maxWorkers: Math.ceil(availableParallelism() / 2),
            sequence: { groupOrder: 1 },
            // each wait in them has a limit of its own
            testTimeout: 180_000,
            hookTimeout: 60_000,
            // orders and payouts take their steps while a journey looks on
            expect: { poll: { timeout: 30_000 } },
          },
        },
      ],
    },
  }),
)
