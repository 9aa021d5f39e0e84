import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { puzzles } from './puzzles'

/** The model of a puzzle's collectible, as `npm run models` has made it. */
export function readModel(name: string): Uint8Array<ArrayBuffer> | undefined {
  if (!puzzles.some(({ prefix }) => prefix === name)) return undefined
  return new Uint8Array(readFileSync(join(import.meta.dirname, 'models', `${name}.glb`)))
}
