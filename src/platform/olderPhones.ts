/**
 * Functions that the app calls, and that browsers from before 2024 lack. It is the first import of
 * the app, since some files call them while they load.
 */
add(URL, {
  canParse(address, base) {
    try {
      return Boolean(new URL(address, base))
    } catch {
      return false
    }
  },
})
add(Object, { hasOwn: (thing, name) => Object.prototype.hasOwnProperty.call(thing, name) })
add(AbortSignal, {
  timeout(time) {
    const end = new AbortController()
    setTimeout(() => end.abort(), time)
    return end.signal
  },
})
add(AbortSignal.prototype, {
  throwIfAborted() {
    if (this.aborted) throw this.reason
  },
})
add(String.prototype, {
  at,
  toWellFormed() {
    return this.replace(/\p{Surrogate}/gu, '\ufffd')
  },
})
add(Array.prototype, {
  at,
  findLast(fits: Check) {
    return this[this.findLastIndex(fits)]
  },
  findLastIndex(fits: Check) {
    let place = this.length - 1
    while (place >= 0 && !fits(this[place], place, this)) place--
    return place
  },
  toReversed() {
    const turned = [...this]
    turned.reverse()
    return turned
  },
  toSorted(compare) {
    return [...this].sort(compare)
  },
  toSpliced(...change: [start: number, count: number]) {
    const changed = [...this]
    changed.splice(...change)
    return changed
  },
})

type Check = (entry: unknown, place: number, list: unknown[]) => unknown

function at<Entry>(this: ArrayLike<Entry>, place: number): Entry | undefined {
  return this[place < 0 ? this.length + place : place]
}

/** Adds what is missing, as a browser's own functions are: no `for…in` shows them. */
function add<Owner extends object, Name extends keyof Owner>(
  owner: Owner,
  functions: Pick<Owner, Name> & ThisType<Owner>,
) {
  for (const [name, value] of Object.entries(functions)) {
    if (name in owner) continue
    Object.defineProperty(owner, name, { value, writable: true, configurable: true })
  }
}
