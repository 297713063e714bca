import { sendNotice, tellApps, type Push } from '../notifications/push'
import type { Sandbox } from '../sandbox'
import { activeMembers, managersIn, teamWith } from '../teams/teams'
import type { Person, World } from '../world'
import { teamsIn } from './entries'
import type { Entry, StoredLeague } from './records'

type News = Pick<Push, 'title' | 'body'>

const routeTo = ({ id }: StoredLeague) => `/league/${id}`

const peopleOf = (world: World, entries: readonly Entry[], whom: typeof activeMembers) =>
  entries.flatMap(({ teamId }) => {
    const team = teamWith(world, teamId)
    return team ? whom(team).flatMap(({ personId }) => personId ?? []) : []
  })

function notify(sandbox: Sandbox, league: StoredLeague, people: readonly string[], news: News) {
  for (const id of new Set(people)) sendNotice(sandbox, id, { ...news, route: routeTo(league) })
}

export const tellOrganiser = (sandbox: Sandbox, league: StoredLeague, news: News) =>
  notify(sandbox, league, [league.organiserId], news)

/** Tells those who act for some of the teams; not the one whose doing it is. */
export function tellCaptains(
  sandbox: Sandbox,
  league: StoredLeague,
  entries: readonly Entry[],
  news: News & { by?: Person },
) {
  const { by, ...rest } = news
  const captains = peopleOf(sandbox.world, entries, managersIn).filter((id) => id !== by?.id)
  notify(sandbox, league, captains, rest)
}

/** Tells everybody who plays in it. */
export const tellPlayers = (sandbox: Sandbox, league: StoredLeague, news: News) =>
  notify(sandbox, league, peopleOf(sandbox.world, teamsIn(league), activeMembers), news)

/** Has open apps read it again: those of the organiser, of its teams, and of one that has left. */
export function showNews(sandbox: Sandbox, league: StoredLeague, ...gone: Entry[]) {
  const entries = [...league.entries, ...gone]
  const people = [league.organiserId, ...peopleOf(sandbox.world, entries, activeMembers)]
  for (const id of new Set(people)) tellApps(sandbox, id, routeTo(league))
}
