import type { Query } from '@/platform/pages'
import { toJson } from './converter'

/**
 * The values that a page was opened with. A scene, the text of pairs in a scanned code, stands for
 * all of them.
 */
export function readScene(query: Query): Partial<Query> {
  return query.scene ? toJson(query.scene) : query
}
