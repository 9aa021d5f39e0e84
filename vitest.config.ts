import { defineConfig, mergeConfig } from 'vitest/config'
import app from './vite.config.ts'

export default mergeConfig(
  app,
  defineConfig({
    test: {
      silent: 'passed-only',
      projects: [
        {
          extends: true,
          test: {
            name: 'logic',
            include: ['{src,rules,scripts,service}/**/*.test.ts'],
            isolate: false,
            sequence: { setupFiles: 'list' },
            setupFiles: ['src/testing/freshModules.ts', 'src/testing/setup.ts'],
          },
        },
        {
          extends: true,
          test: {
            name: 'journeys',
            include: ['journeys/**/*.test.ts'],
            testTimeout: 30_000,
            hookTimeout: 60_000,
          },
        },
      ],
    },
  }),
)
