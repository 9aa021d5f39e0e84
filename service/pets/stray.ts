/*
 * Answers questions about projects that feed stray animals: how far one has got, who helped it,
 * and which ones a given user helped. The figures come from describeProject and helpersOf, and the
 * code here reshapes them into the fields of a reply. The two pages look their project up by id
 * first and refuse an unknown one, while helpedProjects walks over the whole list.
 */
import { dayText } from '../../rules/dates'
import { animalProjects, describeProject, helpersOf } from '../campaigns/animals'
import { type Call, type Endpoints, forAnyone, Refusal } from '../core/endpoint'
import { pageOf } from '../core/paging'
import { findUser, needUser } from '../ledger/users'

function needProject({ need }: Call) {
  const id = need('id')
  const project = animalProjects.find(({ itemid }) => itemid === id)
  if (!project) throw new Refusal('没有找到这个项目')
  return project
}

/** How far the aid for stray animals has got, and who helps. */
export const strayPages: Endpoints = {
  'promotionanimal/show': forAnyone((call) => {
    const project = needProject(call)
    const { aid } = describeProject(project, call)
    return { data: { personal: aid, progress_status: project.transport } }
  }),

  'promotionanimal/user': forAnyone((call) => {
    const helpers = helpersOf(needProject(call), call)
    // For a caller who isn't signed in or hasn't helped this is -1, which gives user_weights 0 and
    // user_level 0 below. The helper at index 0 gets level 1.
    const own = helpers.findIndex(({ username }) => username === findUser(call)?.username)
    return {
      data: {
        aid: pageOf(helpers, call, 10).map(({ username, passport, kilograms, at }) => ({
          username,
          passport,
          team_name: '',
          team_logo: '',
          created: dayText(new Date(at)),
          weight: `${kilograms}kg`,
        })),
        user_weights: helpers[own]?.kilograms ?? 0,
        user_level: own + 1,
      },
    }
  }),
}

/** The projects that a user has helped. */
export function helpedProjects(call: Call) {
  const { username } = needUser(call)
  const data = animalProjects.flatMap((project) => {
    const own = helpersOf(project, call).find((one) => one.username === username)
    // An empty array makes flatMap drop the project, so counts covers only those that the user has
    // helped.
    if (!own) return []
    const { itemid, head, name, target_weights, weights } = describeProject(project, call)
    const created = dayText(new Date(own.at))
    const figures = { target_weights, brand_weights: weights, weight: own.kilograms }
    return [{ itemid, created, head: head[0], name, ...figures }]
  })
  return { data: { counts: data.length, data } }
}
