import { isIPhone } from './device'
import { showToast } from './dialogs'
import { loadPart } from './loadPart'
import { topPage } from './pages'
import { requestPermission } from './permissions'
import { present } from './sheets'

/** Where a saved picture is. */
export type Place = 'album' | 'files'

/**
 * Puts a picture among the phone's photos; a browser puts it with its downloads. When it can't, the
 * error's message tells why: "deny" when the phone's owner forbids it, "type" when it is no picture.
 * Only the share sheet of an iPhone reaches its photos; nothing comes back from who closes that. Where
 * the tap counts no more, as for the second of several pictures, it doesn't open.
 */
export async function saveToAlbum(picture: Blob): Promise<Place | undefined> {
  const photo = await asPhoto(picture)
  if (!(await requestPermission('photo'))) throw new Error('deny: the album is closed to the app')
  if (!isIPhone) {
    saveFile(photo)
    return 'album'
  }
  try {
    await navigator.share({ files: [photo] })
    return 'album'
  } catch (failure) {
    // it was closed, or another tap has opened it already
    if (/Abort|InvalidState/.test((failure as Error).name)) return undefined
    saveFile(photo)
    return 'files'
  }
}

function saveFile(photo: File): void {
  const link = document.createElement('a')
  link.href = URL.createObjectURL(photo)
  link.download = photo.name
  link.click()
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000)
}

/** A picture as a file of its own. A drawing becomes a photo, since albums and chats take no other. */
export async function asPhoto(picture: Blob): Promise<File> {
  const [family, kind] = picture.type.split(/[/+;]/)
  if (family !== 'image') throw new Error(`type: ${picture.type}`)
  const name = `青鹭鸟${Date.now()}`
  if (kind !== 'svg') return new File([picture], `${name}.${kind}`, { type: picture.type })
  return new File([await paint(picture)], `${name}.png`, { type: 'image/png' })
}

/** Draws a picture anew, with no side longer than asked; a kind that can't be written becomes PNG. */
async function paint(picture: Blob, longest = Infinity): Promise<Blob> {
  const image = new Image()
  image.src = URL.createObjectURL(picture)
  try {
    await image.decode()
    const { naturalWidth: width, naturalHeight: height } = image
    const scale = Math.min(1, longest / Math.max(width, height))
    const canvas = document.createElement('canvas')
    canvas.width = width * scale
    canvas.height = height * scale
    canvas.getContext('2d')!.drawImage(image, 0, 0, canvas.width, canvas.height)
    return await new Promise((resolve, reject) =>
      canvas.toBlob(
        (photo) => (photo ? resolve(photo) : reject(new Error('type: no pixels'))),
        picture.type,
        0.8,
      ),
    )
  } finally {
    URL.revokeObjectURL(image.src)
  }
}

/** Lets the user choose from the phone's photos; they come small enough to be sent. */
export async function choosePhotos(most: number): Promise<Blob[]> {
  const chosen = await openAlbum(most > 1)
  if (chosen.length > most) showToast(`最多还能选${most}张，其余的没有添加`)
  const photos: Blob[] = []
  // one after the other: a large photo fills much memory
  for (const photo of chosen.slice(0, most)) {
    await cleanPhoto(photo).then(
      (clean) => photos.push(clean),
      () => showToast('有图片打不开，没有添加'),
    )
  }
  return photos
}

/**
 * Chromium before 113, which lacks this function, too, doesn't say that the album was closed without a
 * choice: whoever taps the app again has come back from it.
 */
const tellsOfClosing = 'getSetCookie' in Headers.prototype

function openAlbum(multiple: boolean): Promise<File[]> {
  const input = document.createElement('input')
  Object.assign(input, { type: 'file', accept: 'image/*', multiple, hidden: true })
  document.body.append(input)
  return new Promise<File[]>((resolve) => {
    input.addEventListener('change', () => resolve([...input.files!]))
    input.addEventListener('cancel', () => resolve([]))
    input.click()
    if (!tellsOfClosing) {
      const comeBack = () => addEventListener('pointerdown', () => resolve([]), { once: true })
      // not the second half of a double tap
      setTimeout(comeBack, 1000)
    }
  }).finally(() => input.remove())
}

/**
 * A photo tells where and when it was taken. Drawn anew, the right way up, it has only its pixels.
 * What moves would stand still then, and knows no place.
 */
async function cleanPhoto(photo: File): Promise<Blob> {
  return photo.type === 'image/gif' ? photo : paint(photo, 1920)
}

/** Shows pictures over the whole screen; a long press offers to save the one on screen. */
export async function previewPictures(addresses: string[], start = 0): Promise<void> {
  const page = topPage.value?.id
  const preview = await loadPart(() => import('./PhotoPreview.vue'))
  // whoever has gone on meanwhile doesn't look for them any more
  if (topPage.value?.id === page) await present(async () => preview, { addresses, start })
}

/** Lets the user cut a square out of a picture; nothing comes back from who doesn't want to. */
export function cropPicture(picture: Blob, size: number): Promise<Blob | undefined> {
  return present(() => import('./PictureCropper.vue'), { picture, size })
}
