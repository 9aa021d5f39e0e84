import { ask, showToast } from './dialogs'
import { openPhoneSettings } from './phoneSettings'
import { saveToAlbum } from './photos'
import { download } from './request'

/**
 * Saves a picture among the phone's photos, says how that went and tells whether it is there. An
 * empty `success` says nothing then, as for one picture of several.
 */
export async function savePicture(address: string, success?: string): Promise<boolean> {
  const picture = await download(address)
  return picture ? keepPicture(picture, success) : false
}

/** The same for a picture that has been downloaded already. */
export async function keepPicture(picture: Blob, success = '保存成功'): Promise<boolean> {
  try {
    await saveToAlbum(picture)
    if (success) showToast(success, 'success')
    return true
  } catch (failure) {
    await explain((failure as Error).message)
    return false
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
