import { type Code, isCode, type UnreadList } from '@rules/codes'
import { askList, askPart, type Options } from '@/common/askService'
import type { ProgressEntry } from '@/common/charity/progress'
import { asUser, open } from '@/common/routes'
import { signed } from '@/common/who'

/** Something that animals need, and how much of it has come in. */
export interface AidTarget {
  /** its kind, which names its picture */
  aid: string
  aidtext: string
  /** how it is given */
  aid_type: string
  /** kilograms: the goal, and what came in */
  weight: Code
  brand_weights: Code
  /** in percent, with the sign; a bare 0 for nothing */
  rate: Code
  join: Code
  /** names the pickups that count for it */
  channel: string
}

export interface StrayProject {
  itemid: Code
  name: string
  /** 1 while it runs */
  status: Code
  organize_name: string
  organize_introduction?: string
  organize_video?: string
  head: UnreadList<string>
  /** the ground of the page that lists the projects */
  head_picture?: string
  head_bgcolor?: UnreadList<string>
  card_picture: string
  target_weights: Code
  weights: Code
  rate: Code
  join: Code
  /** kilograms of the user */
  user_weights: Code
  joinuser?: UnreadList<string>
  aid?: UnreadList<AidTarget>
  course?: string
  progress?: UnreadList<ProgressEntry>
}

export function askStrayProjects(): Promise<StrayProject[] | undefined> {
  return askList('promotionanimal/list', { ...signed('username'), version: 1 }, { loading: '' })
}

export function askAidState(id: string, options?: Options) {
  return askPart<{ personal?: UnreadList<AidTarget>; progress_status: Code }>(
    'promotionanimal/show',
    { ...signed('username'), id, version: 1 },
    options,
  )
}

export const isRunning = ({ status }: Pick<StrayProject, 'status'>) => isCode(status, 1)
export const isOpen = ({ weight, brand_weights }: AidTarget) =>
  Number(weight) > Number(brand_weights)

/** The share as it is shown. */
export const rateText = (rate: Code) => (Number(rate) === 0 ? '0%' : String(rate))

/** A goal that is reached counts no further. */
export const raised = (rate: Code, goal: Code, weight: Code) => (rate === '100%' ? goal : weight)

/** A pickup for one target of a project. */
export function bookFor(project: Pick<StrayProject, 'itemid'>, { channel, aid }: AidTarget): void {
  asUser(() =>
    open('/pages/strayyuyue/strayyuyue', {
      channelId: channel,
      id: String(project.itemid),
      type: String(aid),
    }),
  )
}

/** Splits the projects, the newest first: at most the first two may run. Each gets its number. */
export function splitProjects(projects: StrayProject[]) {
  const count = projects.findIndex((project, place) => place > 1 || !isRunning(project))
  const running = count < 0 ? projects.length : count
  const numbered = projects.map((project, place) => ({ project, period: projects.length - place }))
  return { ongoing: numbered.slice(0, running), past: numbered.slice(running) }
}
