import type { Suggestions } from '@/core/api/records/suggestion'
import { BAND_LABEL } from '@/rules'

import { allTeams } from '../teams/teams'
import type { Person, World } from '../world'

const MOST = 8

/** Those whose handle, or a word of whose name, begins with the text. */
function fitting<Named extends { name: string; handle: string }>(all: Named[], text: string) {
  const wanted = text.trim().replace(/^@/, '').toLowerCase()
  if (wanted === '') return []
  return all
    .filter(({ name, handle }) =>
      [handle, ...name.toLowerCase().split(/\s+/), name.toLowerCase()].some((word) =>
        word.startsWith(wanted),
      ),
    )
    .slice(0, MOST)
}

/** Whom somebody may mean, themselves apart. */
export function suggest(world: World, me: Person, text: string, kind: string): Suggestions {
  const people = [...world.people.values()].flatMap(({ id, record }) =>
    record.handle && record.full_name && id !== me.id
      ? {
          id,
          name: record.full_name,
          handle: record.handle,
          band: BAND_LABEL[record.score_band ?? 'neutral'],
        }
      : [],
  )
  const teams = allTeams(world).map(({ id, name, handle, sport, format }) => ({
    id,
    name,
    handle,
    sport,
    format,
  }))
  const companies = [...world.companies.values()].map(({ id, name, handle }) => ({
    id,
    name,
    handle,
  }))
  return {
    users: kind === 'team' ? [] : fitting(people, text),
    teams: kind === 'user' ? [] : fitting(teams, text),
    companies: kind === 'all' ? fitting(companies, text) : [],
  }
}
