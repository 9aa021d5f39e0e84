/*
 * Sets up a clothes pickup for one need of one animal project, both named by the link. The list of
 * projects is asked for when the page shows, main is picked from it by id, and aid is derived from
 * main by type. The form books the pickup, and its success data carries the need once that is
 * known.
 */
import { computed, shallowRef } from 'vue'
import { useLoginOnce } from '@/common/account/useLoginOnce'
import { askList } from '@/common/askService'
import { loadOnShow } from '@/common/loadOnShow'
import { countOpening, countOrder } from '@/common/pickup/campaign'
import { checksWithoutAddress } from '@/common/pickup/formChecks'
import type { AnimalProject } from '@/common/pickup/targets'
import { useAntForest } from '@/common/pickup/useAntForest'
import { usePickupForm } from '@/common/pickup/usePickupForm'
import { readList } from '@/common/readAnswer'
import { globalState } from '@/common/state'
import { user } from '@/common/user'
import { signed } from '@/common/who'
import { usePage } from '@/platform/page'

/** A pickup that counts for one thing that stray animals need. */
export function useStrayyuyue() {
  const { channelId, id, type, point_channel: point } = usePage().query
  countOpening('animal_clothes_click', 'animal_clothes_click_unique')
  useLoginOnce()

  const { checked } = useAntForest()
  /** `null`: the link names none that exists; nothing: not known yet */
  const main = shallowRef<AnimalProject | null>()
  loadOnShow(
    async () => {
      // The request is signed with the username, so nothing is asked without a user and main stays
      // unknown.
      if (!user.value) return undefined
      return askList<AnimalProject>('promotionanimal/list', { ...signed('username'), version: 1 })
    },
    (projects) => {
      // The id in the link is text while itemid may be a number, so both are compared as text.
      main.value = projects.find(({ itemid }) => String(itemid) === id) ?? null
      // The form is declared further down, so this may run only once the setup has passed that
      // line. A weight chosen earlier stays when the page shows again; 0 or nothing becomes 1.
      form.scaleflag ||= 1
    },
  )
  const aid = computed(() => {
    const targets = readList(main.value?.aid)
    // The last target wins if several have the same aid. Their texts lie in a second list at the
    // same places: for targets with aid 3, 5, 5 and type '5' the index is 2, which takes the third
    // text. No match gives -1, and aid is then undefined.
    const index = targets.findLastIndex((one) => String(one.aid) === type)
    const text = readList(main.value?.aid_content)[index]
    return index < 0 ? undefined : { ...targets[index], text }
  })

  const form = usePickupForm({
    region: (address) => (address ? { type: 'clothes' } : undefined),
    checks: checksWithoutAddress,
    order: () => ({
      fixed_type: 'fixed_animal',
      fixed_content: '让流浪动物吃饱饭',
      formid: '',
      outuid: '',
      channel: channelId || globalState.channelId,
    }),
    onBooked: (order) => countOrder(order, point, 'wander_animal_order', 'wander_animal_finish'),
    success: () => ({
      yyType: 'fixed_animal',
      ...(aid.value && {
        zlType: aid.value.aidtext,
        zlWeight: String(aid.value.aid_setting),
      }),
    }),
    waitsAfterRefusal: true,
  })

  return { form, checked, main, aid }
}
