import { shallowRef } from 'vue'

/** Counts the changes, so that whatever was worked out from stored values follows them. */
const changes = shallowRef(0)

/** Begins the keys of the phone itself, which stay when the app clears its storage. */
export const phonePrefix = 'phone.'

/** The stored value; none when the key is missing or its text is broken. */
export function getStorage<Value>(key: string): Value | undefined {
  try {
    return JSON.parse(storedText(key) ?? 'null') ?? undefined
  } catch {
    return undefined
  }
}

/** The JSON text under a key. Reading it inside a `computed` keeps that up to date. */
export function storedText(key: string): string | null {
  void changes.value
  return localStorage.getItem(key)
}

/** Stores a value as JSON; false when the browser has no room or grants no storage. */
export function setStorage(key: string, value: unknown): boolean {
  try {
    localStorage.setItem(key, JSON.stringify(value))
  } catch (failure) {
    console.debug(key, failure)
    return false
  }
  changes.value++
  return true
}

export function removeStorage(key: string): void {
  localStorage.removeItem(key)
  changes.value++
}

export function clearStorage(): void {
  // not `Object.keys`, which leaves out "key" in Firefox: the storage has a function of that name
  const keys = Array.from({ length: localStorage.length }, (_, place) => localStorage.key(place)!)
  for (const key of keys) {
    if (!key.startsWith(phonePrefix)) localStorage.removeItem(key)
  }
  changes.value++
}

addEventListener('storage', () => changes.value++)
