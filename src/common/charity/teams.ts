import { computed } from 'vue'
import type { Code, UnreadList } from '@rules/codes'
import { askPart } from '@/common/askService'
import { useFreshAnswer } from '@/common/useFreshAnswer'
import { signed } from '@/common/who'

/** A team of the island, as its own pages and its pickups show it. */
export interface Team {
  bar_image: string
  head_image: string
  brand_color: string
  weight_color: string
  /** kilograms collected for it, and those that can still be exchanged for a project */
  weight: Code
  exchange_weight: Code
}

/** What a team gets for the kilograms that are collected for it. */
export interface Welfare {
  stage1_reward?: string
  stage1_weight?: Code
  stage1_intro?: string
  stage2_reward?: string
  stage2_weight?: Code
  stage2_intro?: string
  stage3_title?: string
  stage3_weight?: Code
  project?: UnreadList<{ name: string; clothes_weight: Code }>
}

/** A team with its rewards, asked for at once. `<team-rewards>` shows these. */
export function useTeam(itemid: string) {
  const { answer: main, hasFailed: isMissing } = useFreshAnswer(() =>
    askPart<Team>('promotionstar/show', { ...signed(), pid: itemid }),
  )
  const { answer: welfare } = useFreshAnswer(() =>
    askPart<Welfare>('promotionstar/welfare', { ...signed(), itemid }),
  )
  return { main, isMissing, welfare, stages: computed(() => stagesOf(main.value, welfare.value)) }
}

export interface Stage {
  name: string
  weight: string
  isReached: boolean
}

/** The three stages of a team's rewards, once they are known; one is reached above its weight. */
export function stagesOf(team?: Team, welfare?: Welfare): Stage[] {
  if (!welfare) return []
  const isAbove = (weight: Code = 0, goal: Code = 0) => Number(weight) > Number(goal)
  const { stage1_reward: first = '', stage2_reward: second = '', stage3_title: third } = welfare
  const { stage1_weight = '', stage2_weight = '', stage3_weight = '' } = welfare
  return [
    {
      name: first,
      weight: `${stage1_weight}KG`,
      isReached: Boolean(first) && isAbove(team?.weight, stage1_weight),
    },
    {
      name: second,
      weight: `${stage2_weight}KG`,
      isReached: Boolean(second) && isAbove(team?.weight, stage2_weight),
    },
    third
      ? {
          name: third,
          weight: `≥${stage3_weight}KG`,
          isReached: isAbove(team?.exchange_weight, stage3_weight),
        }
      : { name: '公益项目冠名', weight: '待定', isReached: false },
  ]
}
