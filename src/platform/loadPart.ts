import { ask } from './dialogs'
import { reload } from './reload'

/**
 * Loads a part of the app that lies in a file of its own. After a new release the file has gone, and
 * a reload finds the new one.
 */
export async function loadPart<Part>(load: () => Promise<Part>): Promise<Part> {
  try {
    return await load()
  } catch (failure) {
    if (await ask('没有打开，请检查网络后重新加载', { confirm: '重新加载' })) await reload()
    throw failure
  }
}
