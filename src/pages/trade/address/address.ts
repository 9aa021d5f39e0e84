import { onScopeDispose, ref, watch } from 'vue'
import { type Address, defaultAddress } from '@rules/address'
import { isCode } from '@rules/codes'
import { askService } from '@/common/askService'
import { get } from '@/common/jdRequest'
import { chooseAddress } from '@/common/pickup/chosenAddress'
import { asUser, open } from '@/common/routes'
import { askBook, bookValues } from '@/common/trade/useApplianceAddress'
import { useBusy } from '@/common/useBusy'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { ask } from '@/platform/dialogs'
import { emit } from '@/platform/events'
import { usePage } from '@/platform/page'

/** The address book of the appliances: the default address is where they are fetched. */
export function useAddress() {
  const { query } = usePage()
  const { answer: addressList, load: getList, ...asked } = useOwnAnswer(() => askBook())
  /** of the address that carries the mark of the default one */
  const tureId = ref('')
  /** An empty book opens the form by itself, but only once. */
  let goAddFlag = true
  /** the default address was deleted: the first of the others takes its place */
  let deleteShow = false
  onScopeDispose(() => emit('modifyInfo', true))

  watch(addressList, (addresses) => {
    if (!addresses) return
    const chosen = defaultAddress(addresses)
    if (deleteShow && !chosen && addresses.length) {
      return void makeDefault(String(addresses[0].itemid))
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

  async function makeDefault(itemid: string): Promise<void> {
    const before = tureId.value
    tureId.value = itemid
    if (await send('default', itemid)) await getList()
    else tureId.value = before
  }

  const { once } = useBusy()
  const question = { title: '温馨提示', confirm: '是', cancel: '否' }

  /** Makes an address the default one. */
  const trueAdd = once(async ({ itemid }: Address) => {
    if (String(itemid) === tureId.value) return
    if (await ask('是否设为默认地址？', question)) await makeDefault(String(itemid))
  })

  /** Deletes an address. */
  const delAdd = once(async ({ itemid, status }: Address) => {
    if (!(await ask('您确定要删除这条地址信息吗？', question))) return
    deleteShow ||= isCode(status, 1)
    await send('del', String(itemid))
    // also where the answer got lost, the list tells what is left
    await getList()
  })

  async function send(way: 'default' | 'del', itemid: string): Promise<boolean> {
    const values = { ...bookValues(), itemid }
    return (await askService(`user/${way}address`, values, { send: get, loading: '' })).ok
  }

  const edit = ({ itemid }: Address) =>
    open('/pages/address_add/address_add', { areaid: String(itemid) })

  return { ...asked, addressList, tureId, getList, common, trueAdd, delAdd, edit }
}
