/*
 * Runs the page of a virtual pet: feeding, watering and cleaning it, adopting or changing it, and
 * giving it a name. One reactive state holds the open box and what the steps hand on to each
 * other, such as the mode chosen before an adoption and read again at the naming. After a deed the
 * pet is loaded anew, and this fresh record decides what the page shows, even if the answer to the
 * deed was lost. A clock does the same whenever one of the pet's waits ends.
 */
import { onScopeDispose, reactive, ref, toRefs, watch } from 'vue'
import { type Code, isOn } from '@rules/codes'
import { readTime } from '@rules/dates'
import { pointReport } from '@/common/api'
import { sayLost } from '@/common/askService'
import { asUser, open } from '@/common/routes'
import { useBusy } from '@/common/useBusy'
import { useFreshAnswer } from '@/common/useFreshAnswer'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { useWish } from '@/common/useWish'
import { forgetWithUser, user } from '@/common/user'
import { showToast, tell } from '@/platform/dialogs'
import { onHide, onVisit, usePage } from '@/platform/page'
import { getStorage, setStorage } from '@/platform/storage'
import { settleWish } from '@/platform/wishes'
import { act, askPet, askRanking, askTasks, type CareAnswer, cleaning } from './pet'

export interface Gift {
  title: string
  thumb: string
}

const minute = 60_000

export function useCloudPet() {
  const { isShown } = usePage()
  pointReport('yyc_browse,yyc_browse_unique')
  const state = reactive({
    /** which box is open */
    box: '' as '' | 'choose' | 'name' | 'food' | 'clean' | 'levels' | 'rules' | 'tasks',
    unlockOrChange: '' as '' | 'unlock' | 'change',
    petName: '',
    /** a new level, and the gift that it brings */
    newLevel: undefined as { level: Code; gift?: Gift } | undefined,
    gift: undefined as Gift | undefined,
    /** shows where food comes from, after the first pet has its name */
    isGuided: false,
  })
  forgetWithUser(state, () => ({ box: '' as const }))

  const { answer: pet, hasFailed, refusal, load: loadPet } = useFreshAnswer(askPet)
  watch(pet, (found) => {
    const isNews = user.value && isOn(found?.rule_tc) && getStorage('adotGift') !== '1'
    // it waits until nothing else is open
    if (!isNews || state.box) return
    // Stored only when the box really opens, so news held back by another box can still come with
    // a later answer.
    setStorage('adotGift', '1')
    state.box = 'rules'
  })
  const { answer: ranking, load: loadRanking } = useFreshAnswer(askRanking)
  const { answer: tasks } = useOwnAnswer(askTasks)

  /** The clock moves while the page is shown. When a wait ends the pet is asked for, once a minute at most. */
  const now = ref(Date.now())
  // 0 lies before any real end, so the first wait found to have ended is asked about at once.
  let askedAt = 0
  let timer: ReturnType<typeof setInterval>
  function tick(): void {
    now.value = Date.now()
    const { next_feed, next_drink_water, end_shovel_shit } = pet.value ?? {}
    const ends = [next_feed, next_drink_water, end_shovel_shit].filter(Boolean).map(readTime)
    const ended = ends.filter((end) => end <= now.value)
    // A wait that ended after the last request is new and is asked about without delay. If one
    // ends at 09:00:00, that tick asks; should the pet still carry the same time, the next request
    // goes out at 09:01:00.
    const isNew = ended.some((end) => end > askedAt)
    if (!ended.length || (!isNew && now.value - askedAt < minute)) return
    askedAt = now.value
    void loadPet()
  }
  onVisit(() => (timer = setInterval(tick, 1000)))
  onHide(() => clearInterval(timer))
  // Clearing an interval twice does no harm, so hiding and disposal may both do it.
  onScopeDispose(() => clearInterval(timer))

  const { isBusy, once } = useBusy()

  /** 1 feeds, 2 waters, 3 cleans. */
  const care = once(async (type: number) => {
    const reply = await act<CareAnswer>('adoptinteract', { type }, { anywhere: true })
    void loadRanking()
    // Kept as text to compare by content, and taken before the reload, which replaces the pet.
    const before = JSON.stringify(pet.value)
    await loadPet()
    settleWish(reply.wish)
    // the pet may be cared for also without an answer, or since another phone was first
    if (JSON.stringify(pet.value) === before) sayLost(reply)
    const { ok, message, data } = reply
    if (!ok) return
    // one after the other: the back key would close the box below
    if (message) await tell(message, { title: '提示' })
    if (isOn(data?.up_flag)) {
      const gift = { title: data!.mall_title ?? '', thumb: data!.mall_thumb ?? '' }
      // Spreading `false` adds nothing, so `gift` exists only if the level brings one.
      state.newLevel = { level: data!.level ?? '', ...(isOn(data!.get_gift) && { gift }) }
    }
  })

  // Needs a loaded pet. The amounts may be strings, hence the conversion: "90" grams against a
  // meal of "100" opens the food box, whereas compared as text "90" would be the larger.
  function feed(): void {
    const { food = 0, weight = 0 } = pet.value!
    if (Number(food) < Number(weight)) state.box = 'food'
    else void care(1)
  }

  function clean(): void {
    const what = cleaning(pet.value!)
    if (what === 'clean') void care(3)
    else if (what === 'wait') state.box = 'clean'
    else showToast(what === 'feedFirst' ? '暂时无屎可铲哦，请先去喂食吧~' : '暂时无屎可铲哦')
  }

  function choosePet(mode: 'unlock' | 'change'): void {
    // The mode outlives this box: `adopt` picks its action by it, and `rename` decides by it
    // whether to show the guide.
    Object.assign(state, { unlockOrChange: mode, box: 'choose' })
  }

  // A change needs a pet above level 1. Without a pet a toast asks to unlock one, at level 1 the
  // levels are shown, and from level 2 on the choice opens.
  function change(): void {
    asUser(() => {
      if (!isOn(pet.value?.exist_pet)) showToast('请先解锁宠物形象')
      else if (Number(pet.value!.level) > 1) choosePet('change')
      else state.box = 'levels'
    })
  }

  const { fulfil } = useWish({
    send: ({ action, type }: { action: string; type: number }) => act<object>(action, { type }),
    async look() {
      const found = await askPet()
      // Three answers are kept apart: undefined if the pet could not be asked for, an empty list
      // if there is none, and otherwise its type as the id.
      return found && (isOn(found.exist_pet) ? [{ id: String(found.type) }] : [])
    },
  })
  const adopt = once(async (type: number) => {
    const action = state.unlockOrChange === 'change' ? 'pet_change' : 'adoptanimal'
    const end = await fulfil({ action, type })
    // After a refusal the choice stays open. If the end is not known, the pet is still loaded
    // below, but the naming does not open.
    if (end && 'refusal' in end) return
    void loadRanking()
    await loadPet()
    if (end) Object.assign(state, { box: 'name', petName: type === 1 ? '小喵' : '小汪' })
  })

  const rename = once(async () => {
    // Length counts UTF-16 units, so many an emoji takes two of the six.
    if (!state.petName || state.petName.length > 6) return
    if (state.petName.includes('%')) return showToast(' 宠物昵称不能使用%哦~')
    const { ok, message } = await act('pet_rename', { name: state.petName })
    if (!ok) return
    if (message) showToast(message)
    // Must come before `closeName`, which empties `unlockOrChange`.
    state.isGuided = state.unlockOrChange === 'unlock'
    closeName()
    await loadPet()
  })

  function closeName(): void {
    Object.assign(state, { box: '', petName: '', unlockOrChange: '' })
  }

  function openTasks(): void {
    Object.assign(state, { box: 'tasks', isGuided: false })
  }

  function takeGift(): void {
    state.gift = undefined
    void open('/pages/drawlist/drawlist', { index: '1' })
  }

  // `toRefs` keeps the fields tied to `state`, where a plain spread would copy their present
  // values. The outer `reactive` unwraps the refs, so callers write `page.pet` without `.value`.
  return reactive({
    ...toRefs(state),
    pet,
    hasFailed,
    refusal,
    isShown,
    now,
    ranking,
    tasks,
    isBusy,
    loadPet,
    care,
    feed,
    clean,
    choosePet,
    change,
    adopt,
    rename,
    closeName,
    openTasks,
    takeGift,
  })
}

export type CloudPet = ReturnType<typeof useCloudPet>
