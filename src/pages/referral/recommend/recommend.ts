import { computed } from 'vue'
import { type Code, type Flag, isOn, type UnreadList } from '@rules/codes'
import { askPart } from '@/common/askService'
import { readList } from '@/common/readAnswer'
import type { Tier } from '@/common/referral/tiers'
import { open } from '@/common/routes'
import { useBusy } from '@/common/useBusy'
import { useFreshAnswer } from '@/common/useFreshAnswer'
import { user } from '@/common/user'
import { signed, who } from '@/common/who'

/** What the programme offers, and whether the user is in it. */
interface Programme {
  tjg?: Flag
  total_money?: Code
  redpacket?: UnreadList<Tier>
}

/** What an officer gets to recommend with. */
interface Kit {
  total_money?: Code
  code?: Code
  thumb?: UnreadList<string>
  text?: UnreadList<string>
}

const askKit = () =>
  askPart<Kit>('envcash/recommend_info', signed('username', 'auth'), { refusal: {} })

/** Makes a user a recommendation officer, and gives an officer what they need. */
export function useRecommend() {
  let hasAskedForMobile = false

  const {
    answer: shown,
    hasFailed,
    refusal,
    load,
  } = useFreshAnswer<{ programme: Programme; kit?: Kit }>(async () => {
    const request = { ...signed(), is_tjg: 1, ...(user.value && who('username', 'auth')) }
    const programme = await askPart<Programme>('envcash/recommend_info', request)
    if (!programme || !isOn(programme.tjg)) return programme && { programme }
    if (user.value?.mobile) {
      // nobody who is an officer is invited to become one
      const kit = await askKit()
      return kit && { programme, kit }
    }
    // an officer without a number is asked for it once
    if (!hasAskedForMobile) void join()
    return { programme }
  })

  async function join(): Promise<void> {
    if (!user.value) return open('/pages/login/login')
    if (!user.value.mobile) {
      hasAskedForMobile = true
      return open('/pages/bindMobile/bindMobile')
    }
    const kit = await askKit()
    if (kit) shown.value = { programme: {}, ...shown.value, kit }
    return undefined
  }

  const kit = computed(() => shown.value?.kit)
  return {
    shown,
    hasFailed,
    refusal,
    load,
    kit,
    total_money: computed(() => kit.value?.total_money ?? shown.value?.programme.total_money ?? ''),
    redpacket: computed(() => readList(shown.value?.programme.redpacket)),
    code: computed(() => String(kit.value?.code ?? '')),
    text: computed(() => readList(kit.value?.text)),
    thumb: computed(() => {
      const pictures = readList(kit.value?.thumb)
      return [0, 3, 6].map((start) => pictures.slice(start, start + 3))
    }),
    join: useBusy().once(join),
  }
}
