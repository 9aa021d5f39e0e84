/*
 * Serves the pages about teams: lists, one team in full, its rewards, its helpers and the counting
 * of shares. Most figures come from teamFigures, and the helpers and comments from their own
 * modules; the number of shares is the one thing stored here. Handlers are open to guests, and
 * findUser is asked only to mark or add what belongs to the user, such as is_top or the user's own
 * place in the ranking.
 */
import { ladderProjects, needTeam, type Team, teamFigures, teams } from '../../campaigns/teams'
import { type Call, type Endpoints, forAnyone } from '../../core/endpoint'
import { pageOf } from '../../core/paging'
import { content } from '../../core/store'
import { findUser, type User } from '../../ledger/users'
import { commentsOf } from './comments'
import { teamProjects } from './content'
import { describeHelp, hasHelped, helpsOf, rankHelpers } from './helpers'

/** How often each team was shared since this service began. */
const shares = content<Record<string, number>>('teamShares', () => ({}))

const pictureOf = ({ settings }: Call, name: string, { itemid }: Team) =>
  `${settings.pictureBase}/teams/${name}${itemid}.png`

/** A team in a list. */
function describe(call: Call, team: Team, user?: User) {
  // The figures are spread before count, so the sum of clothes and books wins over a field of that
  // name. is_top says whether this user has helped the team, not how the team ranks.
  const { itemid, title, name, type, activity_type } = team
  const figures = teamFigures(team, call)
  return {
    itemid,
    title,
    name,
    type,
    activity_type,
    picture: pictureOf(call, 'logo', team),
    is_top: hasHelped(call, team, user?.username),
    ...figures,
    count: figures.clothescount + figures.bookcount,
  }
}

/**
 * Worked out once when the module loads, and in the order of teams, of which the home page shows
 * the first four.
 */
const fanClubs = teams.filter(({ category }) => category === '0')

export const teamPages: Endpoints = {
  'promotionstar/list': forAnyone((call) => {
    const { text } = call
    const user = findUser(call)
    const keyword = text('keyword').trim()
    // An empty type lets every category through, while "0" is a non-empty string and does filter.
    // An empty keyword is part of any text, so it drops nothing.
    const found = teams
      .filter(({ category }) => !text('type') || category === text('type'))
      .filter(({ title, introduce }) => `${title}${introduce}`.includes(keyword))
      .map((team) => describe(call, team, user))
    // Sorting in place is fine here, since map has made a new array; teams keeps its order.
    if (text('sort') === 'hot') found.sort((one, other) => other.weight - one.weight)
    return { data: pageOf(found, call, Number(text('pageSize')) || 10) }
  }),

  'promotionstar/starlist': forAnyone((call) => {
    const shown = call.text('is_home') === '1' ? fanClubs.slice(0, 4) : fanClubs
    return { data: shown.map((team) => describe(call, team, findUser(call))) }
  }),

  /** The teams that a user has helped. */
  'promotionstar/user': forAnyone((call) => {
    const user = findUser(call)
    // For a guest the test is undefined for each team, so the answer is an empty list and not a
    // refusal.
    const helped = teams.filter((team) => user && hasHelped(call, team, user.username))
    return { data: { data: helped.map((team) => describe(call, team, user)) } }
  }),

  'promotionstar/show': forAnyone((call) => {
    const team = needTeam(call.need('pid'))
    // Takes out the four fields that are not to be sent as they are; whatever else a team holds
    // goes to the client through told. A new internal field on Team has to be named here too.
    const { before: _, spent: _spent, rewards: _rewards, goal: _goal, ...told } = team
    const projects = teamProjects.filter((project) => project.team === team.itemid)
    return {
      data: {
        ...told,
        ...teamFigures(team, call),
        weight_color: team.record_color,
        bar_image: pictureOf(call, 'bar', team),
        head_image: pictureOf(call, 'head', team),
        thumb: [pictureOf(call, 'head', team)],
        share: 12 + (Number(team.itemid) % 60) + (shares(call.store)[team.itemid] ?? 0),
        attention: '',
        zhengshu_template: '2',
        project: projects.map(({ project_id, act_title, place, weight }) => ({
          itemid: team.itemid,
          project_id,
          act_image: `${call.settings.pictureBase}/teams/project${project_id}.png`,
          title: act_title,
          act_name: place,
          weight: `${weight}KG`,
        })),
        comment: commentsOf(call, team.itemid, findUser(call)),
      },
    }
  }),

  /** What a team gets for its kilograms; 0 stands for any team. */
  'promotionstar/welfare': forAnyone((call) => {
    const isAny = call.text('itemid') === '0'
    // For "0" the first team lends its two rewards, while its own weights are replaced by 0 and
    // the third stage by a fixed title and 300. A team without a goal sends empty strings for that
    // stage.
    const team = isAny ? teams[0] : needTeam(call.need('itemid'))
    const [first, second] = team.rewards
    const { consume_weight, exchange_weight } = teamFigures(team, call)
    return {
      data: {
        consume_weight: isAny ? 0 : consume_weight,
        exchange_weight: isAny ? 0 : exchange_weight,
        stage1_reward: first.name,
        stage1_weight: first.weight,
        stage1_intro: first.intro,
        stage2_reward: second.name,
        stage2_weight: second.weight,
        stage2_intro: second.intro,
        stage3_title: isAny ? '公益项目冠名' : (team.goal?.title ?? ''),
        stage3_weight: isAny ? 300 : (team.goal?.weight ?? ''),
        project: ladderProjects,
      },
    }
  }),

  'promotionstar/star_user_list': forAnyone((call) => {
    const team = teams.find(({ channel }) => channel === call.text('channel'))
    if (!team) return { data: { data: [] } }
    const helps = helpsOf(call, team)
    // Needed in both orders: even when rows are shown by date, the user's own place comes from the
    // ranking. It is looked up before paging, so a helper whose row is on a later page still gets
    // it.
    const ranking = rankHelpers(helps)
    const shown = call.text('orderbyweight') === '1' ? ranking : helps
    // A guest's username is undefined and matches nobody, which gives -1 and leaves the user field
    // out of the answer.
    const place = ranking.findIndex(({ username }) => username === findUser(call)?.username)
    const own =
      place < 0 ? {} : { user: { ...describeHelp(call, ranking[place]), sort: place + 1 } }
    const rows = pageOf(shown, call, Number(call.text('pagesize')) || 20)
    return { data: { data: rows.map((one) => describeHelp(call, one)), ...own } }
  }),

  'promotionstar/share': forAnyone((call) => {
    const { itemid } = needTeam(call.need('itemid'))
    const counts = shares(call.store)
    // The first share of a team finds no entry and starts from 0. needTeam has run before, so keys
    // are ids of known teams.
    counts[itemid] = (counts[itemid] ?? 0) + 1
    return { message: '分享成功' }
  }),
}
