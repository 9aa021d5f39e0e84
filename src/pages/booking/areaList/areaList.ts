import { computed, onScopeDispose, shallowRef, watch } from 'vue'
import { type Address, defaultAddress } from '@rules/address'
import { askAddresses } from '@/common/account/account'
import { askService } from '@/common/askService'
import { pause } from '@/common/leaving'
import { chooseAddress } from '@/common/pickup/chosenAddress'
import { asUser, open } from '@/common/routes'
import { useBusy } from '@/common/useBusy'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { user } from '@/common/user'
import { who } from '@/common/who'
import { emit } from '@/platform/events'
import { usePage } from '@/platform/page'
import { back } from '@/platform/pages'
import { settleWish } from '@/platform/wishes'

export function useAreaList() {
  const { isShown } = usePage()
  const { answer: arealist, ...asked } = useOwnAnswer(() => askAddresses({ loading: '加载中' }))
  /** the address that was tapped, which has the mark at once */
  const tapped = shallowRef<Address>()
  const { once } = useBusy()
  /** An empty book leads to the page for a new address, but only once. */
  let goAddFlag = true
  let hasChosen = false

  onScopeDispose(() => hasChosen && emit('modifyInfo', true))

  watch(arealist, (addresses) => {
    if (!addresses || tapped.value) return
    chooseAddress(defaultAddress(addresses))
    if (addresses.length || !goAddFlag || !isShown.value) return
    goAddFlag = false
    addarea()
  })

  /** Makes an address the default one and hands it to the page below. */
  async function use(address: Address): Promise<void> {
    tapped.value = address
    const request = { ...who('username', 'auth'), itemid: address.itemid }
    const { ok, wish } = await askService('user/defaultaddress', request, { loading: '加载中' })
    // that can be said again, also after another choice
    settleWish(wish)
    if (!ok) {
      tapped.value = undefined
      return
    }
    hasChosen = true
    chooseAddress({ ...address, status: 1 })
    // long enough to see the mark move
    await pause(300)
    await back()
  }

  function change({ itemid }: Address): void {
    void open('/pages/addarea/addarea', { areaid: itemid })
  }

  function addarea(): void {
    void open('/pages/addarea/addarea')
  }

  return {
    ...asked,
    /** none before the first answer; a guest has none at all */
    arealist: computed(() => (user.value ? arealist.value : [])),
    /** of the address that carries the mark of the default one */
    itemid: computed(() => (tapped.value ?? defaultAddress(arealist.value ?? []))?.itemid ?? ''),
    use: once(use),
    change,
    addarea: () => asUser(addarea),
  }
}
