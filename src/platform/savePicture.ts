import { ask, showToast } from './dialogs'
import { openPhoneSettings } from './phoneSettings'
import { type Place, saveToAlbum } from './photos'
import { download } from './request'

/** What is said of a picture that isn't in the album. */
export const inFiles = '已存到手机的“文件”里'

/**
 * Saves a picture among the phone's photos, says how that went and tells where it is, if anywhere. An
 * empty `success` says nothing then, as for one picture of several.
 */
export async function savePicture(address: string, success?: string): Promise<Place | undefined> {
  const picture = await download(address)
  return picture ? keepPicture(picture, success) : undefined
}

/** The same for a picture that has been downloaded already. */
export async function keepPicture(picture: Blob, success = '保存成功'): Promise<Place | undefined> {
  try {
    const place = await saveToAlbum(picture)
    if (success) showToast(place === 'files' ? inFiles : success, 'success')
    return place
  } catch (failure) {
    const { name, message } = failure as Error
    // whoever closes the phone's own sheet knows
    if (name !== 'AbortError') await explain(message)
    return undefined
  }
}

async function explain(failure: string): Promise<void> {
  const isDenied = failure.includes('deny')
  const question = { title: '未授权', confirm: '去授权' }
  if (isDenied && (await ask('请先授权青鹭鸟‘添加到相册’', question))) {
    return openPhoneSettings()
  }
  const isOther = !isDenied && failure.includes('type')
  showToast(isOther ? '图片格式有误，保存失败' : '保存失败', 'error')
}
