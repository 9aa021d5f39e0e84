import { onScopeDispose, ref, watch } from 'vue'
import { type Address, defaultAddress } from '@rules/address'
import { isCode } from '@rules/codes'
import { askService } from '@/common/askService'
import { get } from '@/common/jdRequest'
import { changeBook, chooseAddress, forgetEmptyBook } from '@/common/pickup/chosenAddress'
import { asUser, open } from '@/common/routes'
import { askBook, bookValues } from '@/common/trade/useApplianceAddress'
import { useBusy } from '@/common/useBusy'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { ask } from '@/platform/dialogs'
import { emit } from '@/platform/events'
import { usePage } from '@/platform/page'
import { settleWish } from '@/platform/wishes'

/** The address book of the appliances: the default address is where they are fetched. */
export function useAddress() {
  const { query } = usePage()
  const {
    answer: addressList,
    load: getList,
    ...asked
  } = useOwnAnswer(() => askBook({ loading: '加载中' }))
  forgetEmptyBook(addressList)
  /** of the address that carries the mark of the default one */
  const tureId = ref('')
  /** An empty book opens the form by itself, but only once. */
  let goAddFlag = true
  /** the default address was deleted: the first of the others takes its place */
  let deleteShow = false
  onScopeDispose(() => emit('modifyInfo', true))

  watch(addressList, async (addresses) => {
    if (!addresses) return
    const chosen = defaultAddress(addresses)
    if (deleteShow && !chosen && addresses.length) {
      if (await makeDefault(addresses[0])) await getList()
      return
    }
    deleteShow = false
    tureId.value = String(chosen?.itemid ?? '')
    // the other forms look here first
    chooseAddress(chosen)
    if (addresses.length || !goAddFlag) return
    goAddFlag = false
    common()
  })

  /** Opens the form for a new address, for whoever came from the booking. */
  function common(): void {
    if (query.appliances !== '1') return
    asUser(() => open('/pages/address_add/address_add', { num: '1' }))
  }

  async function makeDefault({ itemid }: Address): Promise<boolean> {
    const before = tureId.value
    tureId.value = String(itemid)
    const isDone = await send('default', itemid)
    if (!isDone) tureId.value = before
    return isDone
  }

  const { once } = useBusy()
  const question = { title: '温馨提示', confirm: '是', cancel: '否' }

  /** Makes an address the default one. */
  const trueAdd = once(async (address: Address) => {
    if (String(address.itemid) === tureId.value) return
    if (!(await ask('是否设为默认地址？', question))) return
    await makeDefault(address)
    // also where the answer got lost, the list tells which it is
    await getList()
  })

  /** Deletes an address. */
  const delAdd = once(async ({ itemid, status }: Address) => {
    if (!(await ask('您确定要删除这条地址信息吗？', question))) return
    deleteShow ||= isCode(status, 1)
    await send('del', itemid)
    // also where the answer got lost, the list tells what is left
    await getList()
  })

  async function send(way: 'default' | 'del', itemid: Address['itemid']): Promise<boolean> {
    const values = { ...bookValues(), itemid }
    const { ok, wish } = await changeBook(itemid, () =>
      askService(`user/${way}address`, values, { send: get, loading: '' }),
    )
    // that can be said again, also after another choice
    settleWish(wish)
    return ok
  }

  const edit = ({ itemid }: Address) =>
    open('/pages/address_add/address_add', { areaid: String(itemid) })

  return { ...asked, addressList, tureId, getList, common, trueAdd, delAdd, edit }
}
