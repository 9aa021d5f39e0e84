import { reactive, toRefs } from 'vue'
import type { Code } from '@rules/codes'
import type { RewardKind } from '@rules/orders'
import { charities, rewardValues } from '@rules/rewards'
import { pointReport } from '@/common/api'
import { askService } from '@/common/askService'
import { pause } from '@/common/leaving'
import { useOrderChange } from '@/common/pickup/useOrderChange'
import { useBusy } from '@/common/useBusy'
import { signed } from '@/common/who'

const folder = 'image/ali/Pwelfare/task_5840'

/** What the sheet suggests, one after the other. */
export const suggestions = [
  suggest('fixed_crowd', 'tag_zzs'),
  suggest('fixed_animal', 'tag_dw'),
  suggest('fixed_sell', 'tag_sell'),
]

function suggest(kind: RewardKind, name: string) {
  const charity = charities.find((one) => one.kind === kind)!
  return { kind, picture: `${folder}/${name}.png`, text: `捐给${charity.name}` }
}

interface Options {
  /** the order's number */
  id: () => Code
  onKept: () => void
  onGiven: (kind: RewardKind) => void
}

/** Keeps the cash of an order, or gives it to the good cause that is suggested. */
export function useCharityOffer({ id, onKept, onGiven }: Options) {
  const state = reactive({
    currentTagIndex: Math.floor(Math.random() * suggestions.length),
    /** which choice was tapped just now: the suggestion or the cash */
    tagAnimating: '' as '' | 'current' | 'next',
  })
  const { once } = useBusy()

  const handleTagClick = once(async (choice: 'current' | 'next') => {
    chosen = suggestions[state.currentTagIndex].kind
    const name = choice === 'current' ? 'zgytc_help_click' : 'zgytc_cash_click'
    pointReport(`${name},${name}_unique`)
    state.tagAnimating = choice
    await pause(300)
    state.tagAnimating = ''
    if (choice === 'next') onKept()
    else if (await changeQy({ id: id() })) onGiven(chosen)
  })

  /** the good cause that was tapped, or has the cash already */
  let chosen: RewardKind
  /** Changes what the order brings, once: whichever cause has it keeps it. */
  const changeQy = useOrderChange<{ id: Code }>({
    name: 'charity',
    send(order) {
      const { fixed_type, gongyi_heart_to_credit, fixed_content } = rewardValues(chosen)
      const request = {
        ...signed('username'),
        brand_order_id: order.id,
        fixed_type,
        gongyi_heart_to_credit,
        mall_id: fixed_content,
      }
      return askService('brand/changefixedwelfare', request)
    },
    isDone({ fixed_type }) {
      const owner = charities.find(({ kind }) => kind === fixed_type)
      if (owner) chosen = owner.kind
      return Boolean(owner)
    },
  })

  function changeTagImage(): void {
    state.currentTagIndex = (state.currentTagIndex + 1) % suggestions.length
    pointReport('zgytc_modiy_click,zgytc_modiy_click_unique')
  }

  return { ...toRefs(state), handleTagClick, changeTagImage }
}
