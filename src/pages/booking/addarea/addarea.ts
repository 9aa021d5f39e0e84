import { computed, reactive, toRefs } from 'vue'
import type { Address } from '@rules/address'
import { isCode } from '@rules/codes'
import { askAddresses } from '@/common/account/account'
import { askService } from '@/common/askService'
import { bareName, characterFault, contactFault, incomplete } from '@/common/pickup/addressChecks'
import { loadRegions } from '@/common/pickup/regionTree'
import { useBusy } from '@/common/useBusy'
import { user } from '@/common/user'
import { who } from '@/common/who'
import { ask, tell } from '@/platform/dialogs'
import { usePage } from '@/platform/page'
import { back } from '@/platform/pages'
import { useCopiedAddress } from './copiedAddress'

/** Adds an address; with an `areaid` it changes or deletes that one. */
export function useAddarea() {
  const { query, isShown } = usePage()
  const areaid = query.areaid ?? ''
  const state = reactive({
    name: user.value?.mobile ? (user.value.truename ?? '').slice(0, 5) : '',
    phone: user.value?.mobile ?? '',
    /** street and door number */
    inputValue: '',
    province: '请选择地址',
    city: '',
    /** the district */
    county: '',
    /** whether it becomes the default address */
    switch1: false,
    /** other than 0: a prize is on its way to it */
    high_use: 0,
  })
  const copied = useCopiedAddress()
  const { isBusy, once } = useBusy()
  const ispost = computed(() =>
    Boolean(state.name && state.phone && state.inputValue && hasRegion()),
  )

  void loadRegions()
  void RequestData()

  function hasRegion(): boolean {
    return Boolean(state.county) && state.county !== '请选择'
  }

  /** Fills the form from the address book, except for what was typed or chosen meanwhile. */
  async function RequestData(): Promise<void> {
    if (!user.value) return
    const before = { ...state }
    const known = readBook((await askAddresses({})) ?? [])
    for (const name of Object.keys(known) as (keyof typeof known)[]) {
      if (state[name] === before[name]) Object.assign(state, { [name]: known[name] })
    }
  }

  function readBook(addresses: Address[]): Partial<typeof state> {
    if (!areaid) {
      const first = addresses.find(({ status }) => isCode(status, 1))
      return first ? { name: first.truename } : {}
    }
    const address = addresses.find(({ itemid }) => String(itemid) === areaid)
    if (!address) return {}
    return {
      name: address.truename,
      phone: address.mobile,
      inputValue: address.address,
      province: address.province,
      city: address.city,
      county: address.district,
      switch1: isCode(address.status, 1),
      high_use: Number(address.high_use ?? 0),
    }
  }

  /** Takes over what was recognised, the empty parts too. */
  function getcopy(): void {
    const address = copied.copy_data.value
    copied.close()
    if (!address) return
    const { name, mobile: phone, province, city, area, details: inputValue } = address
    Object.assign(state, { name, phone, province, city, county: area || '请选择', inputValue })
  }

  function bindChange(region: Pick<Address, 'province' | 'city' | 'district'>): void {
    const { province, city, district: county } = region
    Object.assign(state, { province, city, county })
  }

  /** What is wrong with the form, if anything. */
  function findFault(): string | undefined {
    const { name, phone, inputValue: street, county } = state
    const contact = { name, phone, street }
    if (!county) return incomplete
    return contactFault(contact) ?? (hasRegion() ? characterFault(contact) : '请选择地址')
  }

  /** Adds the address. */
  async function tj(): Promise<void> {
    const { phone: telephone, inputValue: address, province, city, county: district } = state
    const contact = { truename: bareName(state.name), address, telephone }
    await send('user/addaddress', { ...contact, province, city, district }, '地址添加成功')
  }

  /** Changes the address. A lottery may be about to send its prize there. */
  async function cg(): Promise<void> {
    const question = '该地址为您报名抽奖活动的地址，修改后将同步修改抽奖收货地址，确定修改吗？'
    if (!state.high_use || (await ask(question, { title: '温馨提示' }))) await changeHandle()
  }

  async function changeHandle(): Promise<void> {
    const { name, phone: mobile, inputValue: address, province, city, county: area } = state
    const values = { name, address, mobile, province, city, area, status: Number(state.switch1) }
    await send('user/editaddress', { ...values, itemid: areaid }, '修改成功')
  }

  async function send(
    endpoint: string,
    values: Record<string, string | number>,
    success: string,
  ): Promise<void> {
    const { ok } = await askService(endpoint, { ...who('username', 'auth'), ...values })
    if (!ok || !isShown.value) return
    await tell(success)
    await back()
  }

  async function del(): Promise<void> {
    const request = { itemid: areaid, ...who('username', 'auth') }
    const { ok } = await askService('user/deladdress', request, { loading: '' })
    if (ok && isShown.value) await back()
  }

  return {
    ...toRefs(state),
    ...copied,
    isdef: Boolean(areaid),
    isBusy,
    ispost,
    getcopy,
    bindChange,
    submit: once(async () => {
      const fault = findFault()
      if (fault) await tell(fault)
      else await (areaid ? cg() : tj())
    }),
    del: once(del),
  }
}
