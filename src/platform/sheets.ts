import { type Component, markRaw, shallowReactive } from 'vue'
import { loadPart } from './loadPart'

interface Sheet {
  id: number
  component: Component
  values: object
  end: (result: unknown) => void
}

/** The sheets that stand in for other apps of the phone; `SheetHost` draws them. */
export const sheets = shallowReactive<Sheet[]>([])

let lastId = 0

/** Shows a sheet over the app until it emits `end`, and gives back what came with that. */
export async function present<Result>(
  load: () => Promise<{ default: Component }>,
  values: object,
): Promise<Result> {
  const component = markRaw((await loadPart(load)).default)
  return new Promise((resolve) => {
    const sheet: Sheet = {
      id: ++lastId,
      component,
      values,
      end(result) {
        sheets.splice(sheets.indexOf(sheet), 1)
        resolve(result as Result)
      },
    }
    sheets.push(sheet)
  })
}
