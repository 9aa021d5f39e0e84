import { reactive, toRefs } from 'vue'
import { isCode, type UnreadList } from '@rules/codes'
import type { Advertisement } from '@/common/advertisement'
import { askPart } from '@/common/askService'
import { readList } from '@/common/readAnswer'
import { usePartnerCentre } from '@/common/referral/partner'
import { askUserInfo } from '@/common/account/userInfo'
import { globalState } from '@/common/state'
import { forgetWithUser, user } from '@/common/user'
import { signed } from '@/common/who'
import { usePage } from '@/platform/page'

/** An appliance as its booking form hands it over. */
export interface Appliance {
  img: string
  typechoose: string
  /** what was said about its state */
  answer: string
  /** the estimate in yuan */
  price: string | number
}

/** What follows the booking of books, or of an appliance. Its cards and advertisement are asked for once. */
export function useBookqr() {
  const { query } = usePage()
  const { yyType = '' } = query
  const channel = (globalState.channel = query.channel || globalState.channel)
  globalState.channelId = ''

  const state = reactive({
    /** cards for a draw that pickups of books have brought */
    cards: 0,
    /** whether pickups earn Ant Forest energy */
    hasEnergy: false,
    /** an advertisement that pops up */
    tcad: undefined as Advertisement | undefined,
  })

  forgetWithUser(state, () => ({ cards: 0, hasEnergy: false }))

  if (user.value) askAboutUser()
  if (yyType && yyType !== 'fixed_star') void advertise()

  function askAboutUser(): void {
    const request = { ...signed('username'), merchant_id: 1 }
    void askPart<{ brand_order_book_count?: string | number }>('promotionjgg/count', request).then(
      (counts) => (state.cards = Number(counts?.brand_order_book_count ?? 0)),
    )
    void askUserInfo({ merchant_id: 1, app: globalState.app, version: 2 }).then(
      (info) => (state.hasEnergy = isCode(info?.app_energy_status, 1)),
    )
  }

  async function advertise(): Promise<void> {
    const request = {
      adid: 30,
      app: globalState.app,
      channel,
      username: user.value?.username ?? '',
    }
    const found = await askPart<{ ad?: UnreadList<Advertisement> }>('mall/list', request)
    state.tcad = readList(found?.ad)[0]
  }

  return {
    ...toRefs(state),
    yyType,
    appliance: query.type === 'appliances' ? readAppliance(query.chooseData) : undefined,
    earnMore: usePartnerCentre(),
  }
}

function readAppliance(text = ''): Partial<Appliance> {
  try {
    return Object(JSON.parse(text))
  } catch {
    return {}
  }
}
