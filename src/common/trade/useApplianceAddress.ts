import { reactive, toRefs } from 'vue'
import type { Address } from '@rules/address'
import { askList, askService } from '@/common/askService'
import { applianceValues, get } from '@/common/jdRequest'
import { bareName, characterFault, contactFault, incomplete } from '@/common/pickup/addressChecks'
import { useBusy } from '@/common/useBusy'
import { who } from '@/common/who'
import type { FormRegion } from '@/components/forms/address-fields.vue'
import { ask, tell } from '@/platform/dialogs'
import { usePage } from '@/platform/page'
import { back } from '@/platform/pages'

/** what the button of every message here says */
const confirm = '我知道了'

/** What the address book of the appliances says in each call. */
export const bookValues = () => ({ ...who('username', 'auth'), ...applianceValues(), version: 2 })

export const askBook = () =>
  askList<Address>('user/listaddress', bookValues(), { send: get, refusal: 'login' })

/** A form that adds an address for appliances; with an `areaid` it changes that one. */
export function useApplianceAddress(region: FormRegion, areaid = '') {
  const { isShown } = usePage()
  const state = reactive({
    name: '',
    phone: '',
    adres: '',
    region,
    /** whether a region was taken, and not just words that ask for one */
    address: false,
    /** 1: it is the default address */
    isDef: 0,
  })
  if (areaid) void prefill()

  async function prefill(): Promise<void> {
    const known = (await askBook())?.find(({ itemid }) => String(itemid) === areaid)
    if (!known) return
    const { truename: name, mobile: phone, address: adres, province, city, district } = known
    const isDef = Number(known.status)
    Object.assign(state, { name, phone, adres, isDef, address: true })
    state.region = { province, city, district }
  }

  function bindChange(chosen: FormRegion): void {
    state.region = chosen
    state.address = true
  }

  function findFault(): string | undefined {
    const { name, phone, adres: street, address } = state
    const contact = { name, phone, street }
    return address ? (contactFault(contact) ?? characterFault(contact)) : incomplete
  }

  const { isBusy, once } = useBusy()
  const addSubmit = once(async () => {
    const fault = findFault()
    if (fault) return tell(fault, { confirm })
    const { phone: mobile, adres: address } = state
    const { province, city, district, code: postcode = '' } = state.region
    const place = { mobile, province, city, address }
    const name = bareName(state.name)
    const reply = areaid
      ? await send('edit', { ...place, itemid: areaid, name, area: district, status: state.isDef })
      : await send('add', { ...place, truename: name, telephone: mobile, district, postcode })
    if (!reply.ok) return void (reply.message && ask(reply.message, { confirm }))
    if (!isShown.value) return
    await tell(areaid ? '修改成功' : '添加成功', { title: '', confirm })
    await back()
  })

  const send = (way: 'add' | 'edit', values: Record<string, string | number>) =>
    askService(`user/${way}address`, { ...bookValues(), ...values }, { send: get, refusal: false })

  return { ...toRefs(state), isBusy, bindChange, addSubmit }
}
