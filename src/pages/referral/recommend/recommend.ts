import { reactive, toRefs } from 'vue'
import { type Code, type Flag, isOn } from '@rules/codes'
import { askPart } from '@/common/askService'
import { loadOnShow } from '@/common/loadOnShow'
import { listOf, type Tier } from '@/common/referral/tiers'
import { open } from '@/common/routes'
import { useBusy } from '@/common/useBusy'
import { forgetWithUser, user } from '@/common/user'
import { signed, who } from '@/common/who'

/** What the programme offers, and whether the user is in it. */
interface Programme {
  tjg?: Flag
  total_money?: Code
  redpacket?: Tier[]
}

/** What an officer gets to recommend with. */
interface Kit {
  total_money?: Code
  code?: Code
  thumb?: string[]
  text?: string[]
}

const ofNobody = () => ({ is_tjg: false, code: '', text: [] as string[], thumb: [] as string[][] })

/** Makes a user a recommendation officer, and gives an officer what they need. */
export function useRecommend() {
  const state = reactive({
    ...ofNobody(),
    /** whether it is known what to show */
    hasCome: false,
    hasFailed: false,
    total_money: '' as Code,
    redpacket: [] as Tier[],
  })
  forgetWithUser(state, ofNobody)
  let hasAskedForMobile = false

  const load = loadOnShow(
    async () => {
      state.hasFailed = false
      const request = { ...signed(), is_tjg: 1, ...(user.value && who('username')) }
      const programme = await askPart<Programme>('envcash/recommend_info', request)
      state.hasFailed = !programme
      return programme
    },
    async ({ tjg, total_money = '', redpacket }) => {
      Object.assign(state, { total_money, redpacket: listOf(redpacket) })
      const isOfficer = isOn(tjg)
      const { mobile } = user.value ?? {}
      if (!isOfficer) state.is_tjg = false
      // an officer without a number is asked for it once
      else if (mobile || !hasAskedForMobile) await join()
      // nobody who is an officer is invited to become one
      state.hasFailed = Boolean(isOfficer && mobile && !state.is_tjg)
      state.hasCome = !state.hasFailed
    },
  )

  async function join(): Promise<void> {
    if (!user.value) return open('/pages/login/login')
    if (!user.value.mobile) {
      hasAskedForMobile = true
      return open('/pages/bindMobile/bindMobile')
    }
    const request = signed('username', 'auth')
    const kit = await askPart<Kit>('envcash/recommend_info', request, { refusal: {} })
    if (!kit) return undefined
    const pictures = listOf(kit.thumb)
    Object.assign(state, {
      is_tjg: true,
      total_money: kit.total_money ?? '',
      code: String(kit.code ?? ''),
      text: listOf(kit.text),
      thumb: [0, 3, 6].map((start) => pictures.slice(start, start + 3)),
    })
    return undefined
  }

  return { ...toRefs(state), load, join: useBusy().once(join) }
}
