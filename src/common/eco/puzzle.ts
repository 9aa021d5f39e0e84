import type { Code } from '@rules/codes'
import { myShare } from '@/common/api'
import { drawnAddress } from '@/common/request'
import { open } from '@/common/routes'
import { who } from '@/common/who'
import { addressBelow } from '@/platform/settings'

export interface Piece {
  /** how many the user has */
  counts: Code
  /** as a tile, and where it belongs with nothing around it */
  bottom_thumb: string
  no_bottom_thumb: string
}

/**
 * A picture that the service draws for the user: the certificate of a puzzle, or with `number` one
 * of its collectibles. `isCopy` asks for the one to keep.
 */
export function puzzlePicture(id: string, { number = '', isCopy = false } = {}): string {
  const action = number ? 'effectthumb' : 'zhengshu'
  return drawnAddress('promotionnft', {
    action,
    ...who('appkey'),
    ...(isCopy && { a: 'xiazai' }),
    id,
    ...(number && { number }),
    ...who('username'),
  })
}

/** The operator's page that shows a collectible from all sides. */
export function urlnft(model: string, number = ''): void {
  const values = `nftname=${encodeURIComponent(model)}&zsnum=${encodeURIComponent(number)}`
  const urlid = addressBelow('siteBase', `/mobile/h5/nft/nft3D.html?${values}`)
  void open('/pages/urlnft/urlnft', { urlid })
}

export function sharePuzzle(): Promise<boolean> {
  const title = '青鹭鸟旧衣服回收————旧衣换碎片'
  return myShare('weixin', title, '做任务合成拼图', '/static/image/mylogo.png')
}
