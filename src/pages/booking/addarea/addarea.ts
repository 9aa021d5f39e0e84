import { computed, reactive, toRefs } from 'vue'
import { type Address, isMobile } from '@rules/address'
import { askAddresses } from '@/common/account/account'
import { askService } from '@/common/askService'
import { containsEmoji } from '@/common/converter'
import { loadRegions } from '@/common/pickup/regionTree'
import { globalState } from '@/common/state'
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
  if (query.channelId) globalState.channelId = query.channelId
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
    /** whether the region picker is open */
    condition: false,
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
      const first = addresses.find(({ status }) => Number(status) === 1)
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
      switch1: Number(address.status) === 1,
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
    const { phone, inputValue, county } = state
    const name = bareName()
    if (!name || !phone || !inputValue || !county) return '请填写完整信息'
    if (name.length > 5) return '姓名不可超过五个字'
    if (inputValue.length < 3) return '详细地址不能少于3个字'
    if (!isMobile(phone)) return '手机号码有误，请填写正确的手机号码'
    if (!hasRegion()) return '请选择地址'
    if (containsEmoji(name) || containsEmoji(inputValue)) {
      return '姓名或详细地址中不能有表情包或特殊符号'
    }
    return undefined
  }

  function bareName(): string {
    return state.name.replace(/\s/g, '')
  }

  async function tj(): Promise<void> {
    const { phone: telephone, inputValue: address, province, city, county: district } = state
    const contact = { truename: bareName(), address, telephone }
    await send('user/addaddress', { ...contact, province, city, district }, '地址添加成功')
  }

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
