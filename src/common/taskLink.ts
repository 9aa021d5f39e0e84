import { isOn } from '@rules/codes'
import { trans } from './routes'

/** Where a task is done: rows name pages of an earlier app, or a tab by its number. */
export interface TaskLink {
  method?: string
  url?: string
  /** the tab of the community, and the colour of a title bar */
  appid?: string
  params?: string
  is_done?: string | number
}

const tabs = ['index', 'mall', 'quanzi', 'jilu', 'my']

/**
 * The navigation command behind a task row, as `trans` takes it; nothing when it is done
 * or its method ends in no name.
 */
export function readTaskLink({ method = '', url = '', is_done }: TaskLink) {
  if (isOn(is_done)) return undefined
  if (!method.includes('/')) {
    const digits = method.replaceAll(/\D/g, '')
    return { command: tabs[Number(digits || -1)] ?? method, target: url }
  }
  const end = method.slice(method.lastIndexOf('/') + 1)
  const [before, after] = end.split(end.includes('_') ? '_' : "'")
  if (after === undefined) return undefined
  const name = end.includes('_') && before === 'yue' ? 'yuyue' : before
  return { command: 'navt', target: `/pages/${name}/${name}` }
}

/** Goes where a task is done. */
export function ntrans(task: TaskLink): void {
  const link = readTaskLink(task)
  if (link) trans(link.command, link.target, task.appid, task.params)
}
