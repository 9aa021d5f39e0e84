import { ask, showToast } from './dialogs'
import { openPhoneSettings } from './phoneSettings'
import { type Place, saveToAlbum } from './photos'
import { download } from './request'

/** What is said of a picture that isn't in the album. */
export const inFiles = '已存到手机的“文件”里'

/** Where a picture is now, false when it couldn't be saved, and nothing when the user didn't want to. */
type End = Place | false | undefined

/**
 * Saves a picture among the phone's photos, and says how that went. An empty `success` says nothing
 * then, as for one picture of several.
 */
export async function savePicture(address: string, success?: string): Promise<End> {
  const picture = await download(address)
  return picture ? keepPicture(picture, success) : false
}

/** The same for a picture that has been downloaded already. */
export async function keepPicture(picture: Blob, success = '保存成功'): Promise<End> {
  try {
    const place = await saveToAlbum(picture)
    if (place && success) showToast(place === 'files' ? inFiles : success, 'success')
    return place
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
