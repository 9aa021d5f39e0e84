import type { UnreadList } from '@rules/codes'
import { askService } from '@/common/askService'
import { readList } from '@/common/readAnswer'
import { globalState } from '@/common/state'
import { isLaunch } from '@/platform/device'
import { present } from '@/platform/sheets'

export interface LaunchPicture {
  image_src?: string
  /** the route that a tap leads to … */
  image_url?: string
  /** … as a new page ("navt"), or else as a tab */
  introduce?: string
}

/** The advertisement that lies over the app for its first three seconds. */
export async function advertise(): Promise<void> {
  if (!isLaunch) return
  const slot = { adid: '85', level: '10', app: globalState.app }
  const { data } = await askService<{ 85?: UnreadList<LaunchPicture> }>('mall/index', slot, {
    refusal: false,
    anywhere: true,
  })
  const [picture] = readList(data?.[85])
  if (!picture) return
  const screen = await import('./LaunchScreen.vue').catch(() => undefined)
  // nobody waits for an advertisement that got lost
  if (screen) await present(async () => screen, { ...picture })
}
