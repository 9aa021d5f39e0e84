import { vi } from 'vitest'

/** The test files share their processes: each starts with modules that have kept nothing. */
vi.resetModules()
