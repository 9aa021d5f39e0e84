/*
 * Keeps one form state that is filled from several sides: the user's own data at once, the address
 * book when it arrives, and a copied address or a chosen region on request. Submitting first looks
 * for a fault, then adds or changes, and leaves the page after a success message. Submitting and
 * deleting go through the same `once`. The remembered `filled` values tell what the user entered
 * from what was put in, so that a late answer doesn't overwrite typed text.
 */
import { computed, reactive, toRefs, watch } from 'vue'
import type { Address } from '@rules/address'
import { isCode } from '@rules/codes'
import type { Values } from '@rules/signature'
import { askAddresses } from '@/common/account/account'
import { askService } from '@/common/askService'
import { bareName, characterFault, contactFault, incomplete } from '@/common/pickup/addressChecks'
import { changeBook } from '@/common/pickup/chosenAddress'
import { loadRegions } from '@/common/pickup/regionTree'
import { useAddressChange } from '@/common/pickup/useAddressChange'
import { shorten } from '@/common/shorten'
import { useBusy } from '@/common/useBusy'
import { useClaim } from '@/common/useClaim'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { onOtherUser, user } from '@/common/user'
import { who } from '@/common/who'
import { ask, tell } from '@/platform/dialogs'
import { usePage } from '@/platform/page'
import { back } from '@/platform/pages'
import { useCopiedAddress } from './copiedAddress'

/** Adds an address; with an `areaid` it changes or deletes that one. */
export function useAddarea() {
  const { query } = usePage()
  const areaid = query.areaid ?? ''
  // The page's query holds text, so the id is compared as text.
  const isThis = ({ itemid }: Address) => String(itemid) === areaid

  /** What the form says before the address book has come: for a new address, the user's own name. */
  const blank = () => ({
    name: !areaid && user.value?.mobile ? shorten(user.value.truename, 5, '') : '',
    phone: areaid ? '' : (user.value?.mobile ?? ''),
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
  /** what was filled in by itself; all else was typed or chosen, and stays */
  let filled = blank()
  // A copy, because `filled` must keep the old values while the user types; with a shared object
  // no field would ever look changed.
  const state = reactive({ ...filled })
  const copied = useCopiedAddress()
  const { isBusy, once } = useBusy()
  const ispost = computed(() =>
    Boolean(state.name && state.phone && state.inputValue && hasRegion()),
  )

  void loadRegions()
  const { answer: book, ...asked } = useOwnAnswer(() => askAddresses({}))
  // Fields that the book has nothing for fall back to the blank form, such as the user's own name
  // when there is no default address.
  watch(book, (addresses) => addresses && fill({ ...blank(), ...readBook(addresses) }))
  // Unlike `fill`, this also discards what was typed, since it belongs to the previous user.
  onOtherUser(() => Object.assign(state, (filled = blank())))

  function hasRegion(): boolean {
    return Boolean(state.county) && state.county !== '请选择'
  }

  // Compares field by field. If `filled.name` is '' and the user typed 新名字, the name stays, while
  // a phone that is still '' takes the number from the book. Text equal to the filled value counts
  // as untouched.
  function fill(known: typeof filled): void {
    for (const name of Object.keys(known) as (keyof typeof known)[]) {
      if (state[name] === filled[name]) Object.assign(state, { [name]: known[name] })
    }
    filled = known
  }

  function readBook(addresses: Address[]): Partial<typeof state> {
    if (!areaid) {
      // A new address takes just the name from the default one; its street and region would be
      // wrong here.
      const first = addresses.find(({ status }) => isCode(status, 1))
      return first ? { name: first.truename } : {}
    }
    const address = addresses.find(isThis)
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
    // A missing district becomes the placeholder, so `hasRegion` is false and the user has to
    // choose one before saving.
    const { name, mobile: phone, province, city, area, details: inputValue } = address
    Object.assign(state, { name, phone, province, city, county: area || '请选择', inputValue })
  }

  function bindChange(region: Pick<Address, 'province' | 'city' | 'district'>): void {
    const { province, city, district: county } = region
    Object.assign(state, { province, city, county })
  }

  /** What is wrong with the form, if anything. */
  function findFault(): string | undefined {
    // The order decides which message appears. A county of '' ends the check at once; with 请选择 the
    // contact is checked first, so a street that is too short is reported before the missing
    // region. Characters come last.
    const { name, phone, inputValue: street, county } = state
    const contact = { name, phone, street }
    if (!county) return incomplete
    return contactFault(contact) ?? (hasRegion() ? characterFault(contact) : '请选择地址')
  }

  const { add, change } = useAddressChange({
    ask: askAddresses,
    send: (way, values, options) =>
      askService(`user/${way}address`, { ...who('username', 'auth'), ...values }, options),
  })

  /** Adds the address. */
  async function tj(): Promise<void> {
    const { phone: telephone, inputValue: address, province, city, county: district } = state
    // Only a new address has its name passed through `bareName`; `changeHandle` sends the name as
    // it stands in the form. The two requests also name their fields differently: `telephone` and
    // `district` here, `mobile` and `area` there.
    const contact = { truename: bareName(state.name), address, telephone }
    await add({ ...contact, province, city, district }, tellAndLeave, '地址添加成功')
  }

  async function tellAndLeave(text: string): Promise<void> {
    await tell(text)
    await back()
  }

  /** Changes the address. A lottery may be about to send its prize there. */
  async function cg(): Promise<void> {
    // Asked only while `high_use` isn't 0; declining sends nothing and keeps the form open.
    const question = '该地址为您报名抽奖活动的地址，修改后将同步修改抽奖收货地址，确定修改吗？'
    if (!state.high_use || (await ask(question, { title: '温馨提示' }))) await changeHandle()
  }

  async function changeHandle(): Promise<void> {
    const { name, phone: mobile, inputValue: address, province, city, county: area } = state
    const values = { name, address, mobile, province, city, area, status: Number(state.switch1) }
    if (await change({ ...values, itemid: areaid })) await tellAndLeave('修改成功')
  }

  const remove = useClaim<Values>({
    name: 'delete',
    kind: 'address',
    subject: () => `address ${areaid}`,
    send(values) {
      const request = { ...values, ...who('username', 'auth') }
      return changeBook(areaid, () => askService('user/deladdress', request, { loading: '' }))
    },
    // True only when a list has come and lacks this address; without a list the result is not
    // true, so a failed request doesn't pass for a deletion.
    isDone: async () => {
      const addresses = await askAddresses({ refusal: false })
      return addresses && !addresses.some(isThis)
    },
  })
  async function del(): Promise<void> {
    if (await remove({ itemid: areaid })) await back()
  }

  return {
    ...toRefs(state),
    ...asked,
    ...copied,
    isdef: Boolean(areaid),
    isBusy,
    ispost,
    getcopy,
    bindChange,
    submit: once(async () => {
      // A fault is told and nothing is sent, so the user can correct the form and submit again.
      const fault = findFault()
      if (fault) await tell(fault)
      else await (areaid ? cg() : tj())
    }),
    del: once(del),
  }
}
