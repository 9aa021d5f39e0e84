/*
 * Joins the certificates of two groups into one list and loads the progress of the project behind
 * the one in view. The first group comes as JSON in the address, the other from the service's
 * rows. A new list brings its first certificate into view through show, which the page also calls
 * when the user moves on.
 */
import { computed, shallowRef, watch } from 'vue'
import { askHelpRows, type HelpRow } from '@/common/charity/helpRows'
import { askProgress, type ProgressEntry } from '@/common/charity/progress'
import { readList } from '@/common/readAnswer'
import { useAnswer } from '@/common/useAnswer'
import { onOtherUser } from '@/common/user'
import { usePage } from '@/platform/page'

/** The certificates of one group, followed by those of the other, and how their projects went on. */
export function usePearlCertificates() {
  const { query } = usePage()
  // A plain variable, so clearing it does not by itself renew userList; that reads it again when
  // the next answer comes.
  let main = readRow(query.it)
  onOtherUser(() => (main = undefined))

  const {
    answer: helped,
    hasFailed,
    refusal,
    load,
  } = useAnswer(async () => {
    const rows = await askHelpRows()
    return { ok: Boolean(rows), data: { rows } }
  })
  const userList = computed(() => {
    const rows = helped.value?.rows
    // The list stays empty until the service's answer has a row of the same class as the one from
    // the address.
    if (!main || !rows?.some((row) => row.class === main!.class)) return []
    // The service's rows are taken by place: idx '0' means that main is the first group, so the
    // other one is row 1.
    const other = rows[query.idx === '0' ? 1 : 0]
    return [...readList(main.zhengshu), ...readList(other?.zhengshu)]
  })
  watch(userList, () => show(0))

  const entries = shallowRef<ProgressEntry[]>()
  let zid = ''

  /** Another certificate comes into view. */
  async function show(place: number): Promise<void> {
    const wanted = userList.value[place]?.zid
    zid = wanted ?? ''
    // Undefined means still loading, an empty list means that there is no certificate here to ask
    // about.
    entries.value = wanted ? undefined : []
    if (!wanted) return
    const found = await askProgress('zhenzhu', wanted)
    // The user may have moved on during the wait. An answer counts only while zid still names the
    // project it was asked for, or slow progress would appear under another certificate.
    if (found && zid === wanted) entries.value = found
  }

  return { userList, entries, hasFailed, refusal, load, show }
}

/** The row comes in the address, which anybody can have written. */
function readRow(text = ''): HelpRow | undefined {
  try {
    // Parsing the empty default throws as well, so a missing parameter ends in the catch just like
    // broken text. The text 'null' parses and is turned down below.
    const row: HelpRow | null = JSON.parse(text)
    return row && readList(row.zhengshu).length ? row : undefined
  } catch {
    return undefined
  }
}
