import { getCurrentScope, onScopeDispose } from 'vue'

/**
 * What can happen app-wide, with what comes along. An area adds its own events beside the code
 * that sends them: `declare module '@/platform/events' { interface AppEvents { … } }`.
 */
export interface AppEvents {}

type Listener = (payload: never) => void

const listeners = new Map<string, Set<Listener>>()

export function emit<Name extends keyof AppEvents>(name: Name, payload: AppEvents[Name]): void {
  for (const listener of new Set(listeners.get(name))) listener(payload as never)
}

/** Listens until the page or component that called it ends, or until the returned function is called. */
export function listen<Name extends keyof AppEvents>(
  name: Name,
  listener: (payload: AppEvents[Name]) => void,
): () => void {
  const known = listeners.get(name) ?? new Set()
  listeners.set(name, known.add(listener))
  const stop = () => void known.delete(listener)
  if (getCurrentScope()) onScopeDispose(stop)
  return stop
}
