import { showToast } from '@/platform/dialogs'
import { isBarred, requestPermission } from '@/platform/permissions'
import { choosePhotos } from '@/platform/photos'
import { request } from '@/platform/request'
import { readReply } from './askService'
import { address, type Envelope, environment } from './request'
import { globalState } from './state'

/** Lets the user pick pictures from the album; Android asks them for the permission first. */
export async function pickPictures(most: number): Promise<Blob[]> {
  if (globalState.osName === 'android') await requestPermission('photo')
  if (!isBarred('photo')) return choosePhotos(most)
  showToast('请先开启相册授权')
  return []
}

/** Hands a picture to the service and gives its address there; none when the service didn't keep it. */
export async function uploadPicture(picture: Blob): Promise<string | undefined> {
  return (await sendPicture(picture)).saveto
}

/** The same, with the service's reason when it didn't keep the picture. */
export async function sendPicture(picture: Blob): Promise<{ saveto?: string; message?: string }> {
  const form = new FormData()
  // many a service reads the kind of a picture from its name
  form.append('file', picture, `picture.${picture.type.split('/')[1] ?? 'jpg'}`)
  const url = `${globalState.config}/api/app/uploadpic.php`
  const answer = await request<Envelope & { saveto?: string }>({ url, form }).catch(() => null)
  if (!answer) return {}
  const { ok, message } = readReply(answer.data)
  return ok ? { saveto: answer.data.saveto } : { message }
}

/** The service's opinion of a picture: `errcode` 0 lets it pass, else `errmsg` tells why not. */
interface Verdict {
  errcode: number | string
  errmsg: string
}

/** Has the service look at a stored picture; none comes back when it has no opinion. */
export async function checkPicture(
  media: string,
  header = environment(),
): Promise<Verdict | undefined> {
  const url = `${address('weapp')}action=imgseccheck`
  const answer = await request<Envelope<Verdict>>({ url, header, form: { media } }).catch(
    () => null,
  )
  return answer?.data?.data
}
