import { randomBytes } from 'node:crypto'

/** What the service takes from the world around it. Tests have a world of their own. */
export interface World {
  /** in milliseconds since 1970 */
  now: () => number
  chance: Chance
}

/** All that is drawn comes from here: numbers of orders, tokens, codes and prizes. */
export class Chance {
  constructor(private readonly bytes: (size: number) => Uint8Array) {}

  /** A whole number, of which the second value is never reached. */
  between(least: number, end: number): number {
    const drawn = Buffer.from(this.bytes(6)).readUIntBE(0, 6)
    return least + Math.floor((drawn / 2 ** 48) * (end - least))
  }

  /** A number of so many digits, as a text. */
  number(digits: number): string {
    const rest = Array.from({ length: digits - 1 }, () => this.between(0, 10))
    return [this.between(1, 10), ...rest].join('')
  }

  /** So many bytes as a text of hexadecimal digits, which nobody can guess. */
  hex(size: number): string {
    return Buffer.from(this.bytes(size)).toString('hex', 0, size)
  }
}

/** The machine's clock, and chance that nobody can foresee. */
export const machine: World = { now: () => Date.now(), chance: new Chance(randomBytes) }
