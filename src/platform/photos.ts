import { requestPermission } from './permissions'
import { present } from './sheets'

/**
 * Puts a picture among the phone's photos; a browser puts it with its downloads. When it can't, the
 * error's message tells why: "deny" when the phone's owner forbids it, "type" when it is no picture.
 */
export async function saveToAlbum(picture: Blob): Promise<void> {
  const photo = await asPhoto(picture)
  if (!(await requestPermission('photo'))) throw new Error('deny: the album is closed to the app')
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

async function paint(drawing: Blob): Promise<Blob> {
  const image = new Image()
  image.src = URL.createObjectURL(drawing)
  try {
    await image.decode()
    const canvas = document.createElement('canvas')
    canvas.width = image.naturalWidth
    canvas.height = image.naturalHeight
    canvas.getContext('2d')!.drawImage(image, 0, 0)
    return await new Promise((resolve, reject) =>
      canvas.toBlob((photo) => (photo ? resolve(photo) : reject(new Error('type: no pixels')))),
    )
  } finally {
    URL.revokeObjectURL(image.src)
  }
}

/** Shows pictures over the whole screen; a long press offers to save the one on screen. */
export function previewPictures(addresses: string[], start = 0): Promise<void> {
  return present(() => import('./PhotoPreview.vue'), { addresses, start })
}
