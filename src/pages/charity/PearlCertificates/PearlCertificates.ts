import { ref, shallowRef } from 'vue'
import { askHelpRows, type HelpRow } from '@/common/charity/helpRows'
import { askProgress, type ProgressEntry } from '@/common/charity/progress'
import { usePage } from '@/platform/page'

/** The certificates of one group, followed by those of the other, and how their projects went on. */
export function usePearlCertificates() {
  const { query } = usePage()
  const main = readRow(query.it)

  const userList = shallowRef<HelpRow['zhengshu']>([])
  const entries = shallowRef<ProgressEntry[]>([])
  const hasFailed = ref(false)
  let zid = ''

  async function load(): Promise<void> {
    const rows = await askHelpRows()
    hasFailed.value = !rows
    if (!main || !rows?.some((row) => row.class === main.class)) return
    const other = rows[query.idx === '0' ? 1 : 0]
    userList.value = [...main.zhengshu, ...(other?.zhengshu ?? [])]
    await show(0)
  }
  void load()

  /** Another certificate comes into view. */
  async function show(place: number): Promise<void> {
    const wanted = userList.value[place]?.zid
    if (!wanted) return
    zid = wanted
    entries.value = []
    const found = await askProgress('zhenzhu', wanted)
    if (found && zid === wanted) entries.value = found
  }

  return { userList, entries, hasFailed, load, show }
}

/** The row comes in the address, which anybody can have written. */
function readRow(text = ''): HelpRow | undefined {
  try {
    const row: HelpRow | null = JSON.parse(text)
    return Array.isArray(row?.zhengshu) ? row : undefined
  } catch {
    return undefined
  }
}
