/*
 * Shows what groups can do together with the operator and takes their applications. Projects and
 * offers are fixed data from content.ts; the applications in the store are what changes here. An
 * application sent through cooperate_user_add is added to that list, and cooperate_list then
 * counts it on top of the offer's fixed number. Each handler is wrapped in forAnyone and asks for
 * no user.
 */
import { type Call, type Endpoints, forAnyone, Refusal } from '../../core/endpoint'
import { pageOf } from '../../core/paging'
import { content } from '../../core/store'
import { offers, offerSteps, teamProjects } from './content'

interface Application {
  /** the offer; empty for a team of one's own */
  cid: string
  name: string
  type: string
  mobile: string
  fromdate: string
  todate: string
  people: string
  weight: string
  /** in milliseconds since 1970 */
  at: number
}

const applications = content<Application[]>('teamApplications', () => [])

/**
 * Offer 3 starts at 41, so two applications with cid "3" make the list show 43. One with an empty
 * cid matches no offer and raises no count.
 */
const appliedFor = ({ store }: Call, offer: string) =>
  applications(store).filter(({ cid }) => cid === offer).length

/**
 * Pass it to map inside an arrow function, as both callers do: given directly, it would receive
 * map's index as its pictures.
 */
const entry = ([title, text]: readonly [string, string], pictures: string[] = []) => ({
  title,
  content: text,
  thumb: pictures,
})

/** What the operator does together with groups, and their applications. */
export const cooperation: Endpoints = {
  'promotionstar/project_list': forAnyone(({ settings }) => ({
    data: teamProjects.map(({ team, project_id, act_title }) => ({
      itemid: team,
      project_id,
      act_image: `${settings.pictureBase}/teams/project${project_id}.png`,
      act_title,
    })),
  })),

  'promotionstar/project_show': forAnyone(({ need, settings }) => {
    const id = need('project_id')
    const project = teamProjects.find(({ project_id }) => project_id === id)
    if (!project) throw new Refusal('项目不存在')
    // Built after the lookup, so the path holds an id that is known to exist. Below, the first
    // step gets no picture and the later ones all get this one.
    const picture = `${settings.pictureBase}/teams/project${id}.png`
    return {
      data: {
        act_image: picture,
        act_title: project.act_title,
        act_color: project.colour,
        progress: project.steps.map((step, index) => entry(step, index ? [picture] : [])),
      },
    }
  }),

  'promotionstar/cooperate_list': forAnyone((call) => ({
    data: pageOf([...offers], call, 10).map(([itemid, title, count]) => ({
      itemid,
      project_id: itemid,
      title,
      count: count + appliedFor(call, itemid),
      headimg: `${call.settings.pictureBase}/teams/offer${itemid}.png`,
    })),
  })),

  'promotionstar/cooperate_show': forAnyone(({ need, settings }) => {
    const offer = offers.find(([itemid]) => itemid === need('cid'))
    if (!offer) throw new Refusal('项目不存在')
    return {
      data: {
        headimg: `${settings.pictureBase}/teams/offer${offer[0]}.png`,
        color: offer[4],
        content: offerSteps.map((step) => entry(step)),
      },
    }
  }),

  'promotionstar/cooperate_user_add': forAnyone((call) => {
    const { need, store, now } = call
    const mobile = need('mobile')
    // Six to twenty characters. The upper bound is also why mobile is stored without the cut to 60
    // that the other texts get.
    if (!/^[\d\s+-]{6,20}$/.test(mobile)) throw new Refusal('请填写正确的联系电话')
    // Called for its check alone; the value that is stored is read again below through text, which
    // cuts it.
    need('name')
    // guests write here too
    const text = (name: string) => call.text(name).slice(0, 60)
    applications(store).push({
      cid: text('cid'),
      name: text('name'),
      type: text('type'),
      mobile,
      fromdate: text('fromdate'),
      todate: text('todate'),
      people: text('people'),
      weight: text('weight'),
      at: now,
    })
    return { message: '提交成功，三个工作日内会有人与您联系' }
  }),
}
