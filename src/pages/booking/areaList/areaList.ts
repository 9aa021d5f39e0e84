import { computed, onScopeDispose, reactive, toRefs } from 'vue'
import { type Address, defaultAddress } from '@rules/address'
import { askAddresses } from '@/common/account/account'
import { askService } from '@/common/askService'
import { chooseAddress } from '@/common/pickup/chosenAddress'
import { open } from '@/common/routes'
import { useBusy } from '@/common/useBusy'
import { user } from '@/common/user'
import { who } from '@/common/who'
import { emit } from '@/platform/events'
import { onShow, usePage } from '@/platform/page'
import { back } from '@/platform/pages'

export function useAreaList() {
  const { isShown } = usePage()
  const state = reactive({
    arealist: undefined as Address[] | undefined,
    /** of the address that carries the mark of the default one */
    itemid: '',
    hasFailed: false,
  })
  const { once } = useBusy()
  /** An empty book leads to the page for a new address, but only once. */
  let goAddFlag = true
  let hasChosen = false
  /** Counts loads and choices, so that an older answer doesn't replace a newer one. */
  let turn = 0

  onShow(RequestData)
  onScopeDispose(() => hasChosen && emit('modifyInfo', true))

  async function RequestData(): Promise<void> {
    if (!user.value) return
    const ownTurn = ++turn
    const addresses = await askAddresses({ loading: '加载中' })
    if (ownTurn !== turn) return
    state.hasFailed = !addresses
    if (!addresses) return
    state.arealist = addresses
    const chosen = defaultAddress(addresses)
    state.itemid = chosen?.itemid ?? ''
    chooseAddress(chosen)
    if (addresses.length || !goAddFlag || !isShown.value) return
    goAddFlag = false
    addarea()
  }

  /** Makes an address the default one and hands it to the page below. */
  async function use(address: Address): Promise<void> {
    if (!user.value) return
    const { itemid } = address
    const last = state.itemid
    state.itemid = itemid
    turn++
    const request = { ...who('username', 'auth'), itemid }
    const { ok } = await askService('user/defaultaddress', request, { loading: '加载中' })
    if (!ok) {
      state.itemid = last
      return
    }
    hasChosen = true
    chooseAddress({ ...address, status: 1 })
    // long enough to see the mark move
    await new Promise((resolve) => setTimeout(resolve, 300))
    if (isShown.value) await back()
  }

  function change({ itemid }: Address): void {
    void open('/pages/addarea/addarea', { areaid: itemid })
  }

  function addarea(): void {
    void open('/pages/addarea/addarea')
  }

  return {
    ...toRefs(state),
    /** of the logged-in user alone; none before the first answer */
    arealist: computed(() =>
      user.value ? state.arealist?.filter(({ username }) => username === user.value?.username) : [],
    ),
    RequestData,
    use: once(use),
    change,
    addarea,
  }
}
