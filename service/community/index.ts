import type { Area } from '../area'
import { drawings } from './drawings'
import { lists } from './lists'
import { playNeighbours } from './neighbours'
import { communityAdvertisements } from './topics'
import { writing } from './writing'

export const community: Area = {
  endpoints: { ...lists, ...writing },
  drawings,
  advertisements: communityAdvertisements,
  settle: playNeighbours,
}
