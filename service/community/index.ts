/*
 * Joins the parts of the community into one area for the service: endpoints, drawings,
 * advertisements, a field of the user's info, and the work that falls due with time.
 */
import type { Area } from '../area'
import { drawings } from './drawings'
import { lists } from './lists'
import { playNeighbours } from './neighbours'
import { homePages } from './people'
import { peopleDrawings } from './peopleDrawings'
import { profileChanges, reviewProfiles } from './profiles'
import { communityAdvertisements } from './topics'
import { writing } from './writing'
import { written } from './written'

export const community: Area = {
  endpoints: { ...lists, ...writing, ...written, ...homePages, ...profileChanges },
  drawings: { ...drawings, ...peopleDrawings },
  advertisements: communityAdvertisements,
  // 1 needs both gender and birthday; either one missing gives 0.
  userInfo: ({ gender, birthday }) => ({ homepagestatus: Number(Boolean(gender && birthday)) }),
  settle(call) {
    playNeighbours(call)
    reviewProfiles(call)
  },
}
