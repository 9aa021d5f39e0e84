/*
 * Reads the clipboard, parses its text with the region tree and offers the first reading to the
 * form. Consent comes first where it is needed, then the text, then the regions and the parser,
 * which is loaded on demand.
 */
import { ref, shallowRef } from 'vue'
import { loadRegions } from '@/common/pickup/regionTree'
import { globalState } from '@/common/state'
import { ask, showToast } from '@/platform/dialogs'
import { readText } from '@/platform/clipboard'
import { loadPart } from '@/platform/loadPart'
import { getStorage, setStorage } from '@/platform/storage'
import type { Candidate } from './parser/candidate'

/** Recognises an address that the user copied in another app. */
export function useCopiedAddress() {
  const copy_data = shallowRef<Candidate>()
  /** whether it is offered */
  const copyData = ref(false)

  /** On Android the user is asked once. */
  async function getInquiry(): Promise<void> {
    if (globalState.osName === 'android' && !getStorage('READ_CLIPBOARD')) {
      const reason = '该权限会读取您从其他平台复制的地址信息，方便您快速添加上门取件地址'
      if (!(await ask(reason, { title: '是否允许识别粘贴板' }))) return
      setStorage('READ_CLIPBOARD', 1)
    }
    await getCopyInfo()
  }

  async function getCopyInfo(): Promise<void> {
    const text = await readText()
    const [regions, { AddressParse }] = await Promise.all([
      loadRegions(),
      loadPart(() => import('./parser/addressParse')),
    ])
    // Leaves an earlier reading and its offer as they were.
    if (!regions) return showToast('地区没有加载成功，请稍后再试')
    copy_data.value = AddressParse.getCitydata(text, regions)[0]
    // A district isn't required: 杭州市文三路100号 is offered with an empty `area`, and the form then
    // asks for the region.
    copyData.value = Boolean(copy_data.value?.province && copy_data.value.city)
    if (!copyData.value) showToast('未识别到复制信息，请先去复制地址信息')
  }

  return { copy_data, copyData, getInquiry, close: () => (copyData.value = false) }
}
