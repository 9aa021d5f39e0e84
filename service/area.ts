import type { Advertisement } from './core/advertisements'
import type { Drawings } from './core/drawing'
import type { Endpoints } from './core/endpoint'

/** What a part of the service, as wide as a folder of the app's pages, adds to the whole. */
export interface Area {
  endpoints: Endpoints
  /** how the operator's pictures of the area are drawn */
  drawings?: Drawings
  /** by the number of their slot */
  advertisements?: Record<string, Advertisement[]>
}
