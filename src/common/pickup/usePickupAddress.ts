import { reactive, toRefs, watch } from 'vue'
import { type Address, defaultAddress } from '@rules/address'
import type { Values } from '@rules/signature'
import { askContent } from '@/common/leaving'
import { findAddresses, onBookChanged } from '@/common/pickup/chosenAddress'
import { globalState } from '@/common/state'
import { useLoading } from '@/common/useLoading'
import { dropEmptyUser, user } from '@/common/user'
import { isConnected } from '@/platform/connection'
import { isReturn, onHide, onShow, usePage } from '@/platform/page'
import { kts, type Region } from './region'

/** What a request says where there is no address. */
export const nowhere: Address = {
  itemid: '',
  username: '',
  status: 0,
  truename: '',
  mobile: '',
  province: '',
  city: '',
  district: '',
  address: '',
}

/**
 * Where a pickup takes place, found each time the page is shown: the address that was just chosen,
 * or else the default one; or the one that `findBook` gives. What its region pays for clothes goes into
 * the global state. Once the order is booked, nothing changes any more. Nor is a region checked where
 * `regionCheck` gives nothing.
 */
export function usePickupAddress(
  regionCheck: (address: Address | null) => Values | undefined,
  isBooked: () => boolean,
  findBook = findAddresses,
) {
  const state = reactive({
    /** `null`: there is none to go to; nothing: not known yet */
    address: undefined as Address | null | undefined,
    /** how many there are: without a default one, the user has to choose */
    len: 0,
    region: undefined as Region | undefined,
  })

  const { id, isShown } = usePage()
  /** counts the visits: what was asked in an earlier one changes nothing any more */
  let visit = 0
  /** whether an answer got lost, which is asked for again once the connection is back */
  let isMissing = false
  /** what the region that is known was asked by */
  let known = ''
  const { load, isLoading, untilKnown } = useLoading(find, () => isMissing)
  onHide(() => visit++)
  onShow(load)
  onBookChanged(load)
  watch(isConnected, (isBack) => isBack && isMissing && isShown.value && load())
  // a login in another window
  watch(
    () => user.value?.username,
    () => isShown.value && load(),
  )

  async function find(): Promise<void> {
    if (isBooked()) return
    const turn = ++visit
    const isQuiet = isReturn
    // the answer on its way may be the very one that shows the connection to be back
    isMissing = false
    dropEmptyUser()
    if (state.address?.username !== user.value?.username) state.address = undefined
    const addresses = await askContent(findBook, { pageId: id })
    if (turn !== visit) return
    isMissing = addresses === undefined
    if (!addresses) return
    const address = defaultAddress(addresses) ?? null
    Object.assign(state, { address, len: addresses.length })
    const check = regionCheck(address)
    if (!check) return
    const { province, city, district } = address ?? nowhere
    const place = { province, city, district }
    const asked = JSON.stringify({ ...place, ...check })
    const before = asked === known ? state.region : undefined
    const region = await askContent(() => kts(place, check, before), { pageId: id, isQuiet })
    if (turn !== visit) return
    isMissing ||= region === undefined
    // one that doesn't come changes nothing as long as the place is the same
    if (region || asked !== known) state.region = region
    known = asked
    if (check.type === 'clothes') globalState.qyPrice = state.region?.welfare ?? {}
  }

  return { ...toRefs(state), load, isLoading, isMissing: () => isMissing, untilKnown }
}
