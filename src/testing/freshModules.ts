import { vi } from 'vitest'

/** The logic tests share their workers: each file starts with modules that have kept nothing. */
vi.resetModules()
