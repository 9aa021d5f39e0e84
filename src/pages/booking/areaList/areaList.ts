import { computed, onScopeDispose, ref, watch } from 'vue'
import { type Address, defaultAddress } from '@rules/address'
import { askAddresses } from '@/common/account/account'
import { askService, sayLost } from '@/common/askService'
import { pause } from '@/common/leaving'
import { chooseAddress, forgetEmptyBook, onBookChanged } from '@/common/pickup/chosenAddress'
import { asUser, open } from '@/common/routes'
import { useBusy } from '@/common/useBusy'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { user } from '@/common/user'
import { who } from '@/common/who'
import { showLoading } from '@/platform/dialogs'
import { emit } from '@/platform/events'
import { onVisit, usePage } from '@/platform/page'
import { back } from '@/platform/pages'
import { settleWish } from '@/platform/wishes'

export function useAreaList() {
  const { isShown } = usePage()
  const {
    answer: arealist,
    untilKnown,
    ...asked
  } = useOwnAnswer(() => askAddresses({ loading: '加载中' }))
  onBookChanged(asked.load)
  forgetEmptyBook(arealist)
  /** of the address that was tapped, which has the mark at once */
  const tapped = ref<Address['itemid']>()
  onVisit(() => (tapped.value = undefined))
  const { once } = useBusy()
  /** An empty book leads to the page for a new address, but only once. */
  let goAddFlag = true
  let hasChosen = false

  onScopeDispose(() => hasChosen && emit('modifyInfo', true))

  watch(arealist, (addresses) => {
    if (!addresses) return
    chooseAddress(defaultAddress(addresses))
    if (addresses.length || !goAddFlag || !isShown.value) return
    goAddFlag = false
    addarea()
  })

  /** Makes an address the default one and hands it to the page below. */
  async function use({ itemid }: Address): Promise<void> {
    tapped.value = itemid
    const address = await findKnown(itemid)
    if (!address || !(await makeDefault(itemid))) {
      tapped.value = undefined
      return
    }
    hasChosen = true
    chooseAddress({ ...address, status: 1 })
    // long enough to see the mark move
    await pause(300)
    await back()
  }

  /** The address as it is now: the list may still show it as it was before a change or a deletion. */
  async function findKnown(itemid: Address['itemid']): Promise<Address | undefined> {
    const isKnown = await untilKnown().finally(showLoading())
    if (isKnown) return arealist.value?.find((one) => String(one.itemid) === String(itemid))
    sayLost({ isLost: true })
    return undefined
  }

  async function makeDefault(itemid: Address['itemid']): Promise<boolean> {
    const request = { ...who('username', 'auth'), itemid }
    const { ok, wish } = await askService('user/defaultaddress', request, { loading: '加载中' })
    // that can be said again, also after another choice
    settleWish(wish)
    return ok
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
    itemid: computed(() => tapped.value ?? defaultAddress(arealist.value ?? [])?.itemid ?? ''),
    use: once(use),
    change,
    addarea: () => asUser(addarea),
  }
}
