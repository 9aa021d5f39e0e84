import { pause } from '@/common/leaving'
import { useBusy } from '@/common/useBusy'
import { showLoading, showToast } from '@/platform/dialogs'
import { isGranted } from '@/platform/permissions'
import { savePicture } from '@/platform/savePicture'

/**
 * Saves the pictures of a post one after the other, and says how many got there. Once the album has
 * turned out to be closed to the app, the rest isn't tried.
 */
export function useSaveAll() {
  const { isBusy, once } = useBusy()

  async function save(pictures: string[]): Promise<void> {
    if (!pictures.length) return showToast('暂无可保存图片')
    let saved = 0
    let filed = 0
    for (const [place, address] of pictures.entries()) {
      // the phone may ask for its permission first
      const endLoading = isGranted('photo')
        ? showLoading(`正在保存 ${place + 1}/${pictures.length}`)
        : () => {}
      const where = await savePicture(address, '').finally(endLoading)
      // who closes the phone's own sheet wants none of them
      if (where === undefined) return
      if (where === 'files') filed++
      if (where) showToast(`已保存 ${++saved}/${pictures.length}`)
      else if (!isGranted('photo')) break
    }
    const note = filed ? `，其中${filed}张在手机的“文件”里` : ''
    return showToast(`完成：成功${saved}张，失败${pictures.length - saved}张${note}`)
  }

  /** a second tap, on whichever post, comes too soon within two seconds */
  const saveAll = once((pictures: string[]) => Promise.all([save(pictures), pause(2000)]))

  return { isBusy, saveAll }
}
