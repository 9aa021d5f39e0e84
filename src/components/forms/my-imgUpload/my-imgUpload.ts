import { computed, ref } from 'vue'
import { isCode } from '@rules/codes'
import { checkPicture, pickPictures, uploadPicture } from '@/common/pictures'
import { useBusy } from '@/common/useBusy'
import { showLoading } from '@/platform/dialogs'

export interface Props {
  /** of each cell, such as "31vw"; an equal share of the row when not given */
  width?: string
  height?: string
  /** "qlnSelf" has pictures checked without naming the service's environment */
  platform?: string
  /** whether the service looks at each picture before it counts */
  isTest?: boolean
  /** whether a tap shows a picture over the whole screen */
  isPreview?: boolean
  perLine?: number
  /** the most pictures in the list … */
  limit?: number
  /** … and in one pick; 0 for as many as there is room */
  perCount?: number
}

export type Emit = {
  uploadSucesss: [news: { imgList: string[]; count: number }]
  uploadError: []
  imgDetection: [reason: string]
}

type Limits = Required<Pick<Props, 'platform' | 'isTest' | 'limit' | 'perCount'>>
type Send = <Name extends keyof Emit>(name: Name, ...values: Emit[Name]) => void

export function useUploads(props: Readonly<Limits>, emit: Send) {
  const imgList = ref<string[]>([])
  /** how many pictures are on their way to the service */
  const underway = ref(0)
  /** the most pictures that the next pick may take */
  const thumbnum = computed(() => {
    const room = props.limit - imgList.value.length - underway.value
    return Math.min(props.perCount || room, room)
  })
  const { isBusy, once } = useBusy()

  const upload = once(async () => {
    const pictures = await pickPictures(thumbnum.value)
    if (pictures.length) void send(pictures)
  })

  /** All are sent at once, and join the list in the order of the pick. */
  async function send(pictures: Blob[]) {
    const endLoading = props.isTest ? showLoading('图片上传中') : undefined
    underway.value += pictures.length
    for (const sending of pictures.map(uploadPicture)) {
      await judge(await sending)
      underway.value--
    }
    endLoading?.()
  }

  async function judge(saveto?: string) {
    if (!saveto) return emit('uploadError')
    if (!props.isTest) return handelresult(saveto)
    const verdict = await checkPicture(saveto, props.platform === 'qlnSelf' ? {} : undefined)
    if (verdict?.errcode === undefined) emit('uploadError')
    else if (!isCode(verdict.errcode, 0)) emit('imgDetection', verdict.errmsg)
    else handelresult(saveto)
  }

  /** Takes a picture that is at the service already. */
  function handelresult(saveto: string) {
    change([...imgList.value, saveto])
  }

  function remove(position: number) {
    change(imgList.value.filter((_, index) => index !== position))
  }

  function change(list: string[]) {
    imgList.value = list
    emit('uploadSucesss', { imgList: [...list], count: list.length })
  }

  return { imgList, underway, thumbnum, isBusy, upload, handelresult, remove }
}

/** A length that a page gives, "200rpx" or "31vw": both are parts of the app's width. */
export function readLength(text: string): string {
  return text.replace(
    /([\d.]+)(rpx|vw)\b/g,
    (_, count, unit) => `calc(var(--rpx) * ${unit === 'vw' ? count * 7.5 : count})`,
  )
}
