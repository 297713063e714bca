import type { Suggestions } from '@/core/api/records/suggestion'
import { BAND_LABEL } from '@/rules'

import { publicCompanies } from '../companies/public'
import { holderOf } from '../people/called'
import { peopleSeenBy } from '../people/sight'
import { findableTeams } from '../teams/teams'
import type { Person, World } from '../world'

const MOST = 8

type Named = { id: string; name: string; handle: string }

/** Those whose handle, or a word of whose name, begins with the text; and whom it led to before. */
function fitting<One extends Named>(world: World, all: One[], text: string) {
  const wanted = text.trim().replace(/^@/, '').toLowerCase()
  if (wanted === '') return []
  const holder = holderOf(world, wanted)
  return all
    .filter(
      ({ id, name, handle }) =>
        id === holder?.id ||
        [handle, ...name.toLowerCase().split(/\s+/), name.toLowerCase()].some((word) =>
          word.startsWith(wanted),
        ),
    )
    .slice(0, MOST)
}

type Wanted = { q?: string; kind?: string; sport?: string; format?: string }

/** Whom somebody may mean, themselves apart. */
export function suggest(world: World, me: Person, wanted: Wanted): Suggestions {
  const { q: text = '', kind = 'all' } = wanted
  if (me.record.teen) return { users: [], teams: [], companies: [] }
  const people = peopleSeenBy(world, me).flatMap(({ id, record }) =>
    record.handle && record.full_name && id !== me.id
      ? {
          id,
          name: record.full_name,
          handle: record.handle,
          band: BAND_LABEL[record.score_band ?? 'neutral'],
        }
      : [],
  )
  const teams = findableTeams(world)
    .map(({ id, name, handle, sport, format }) => ({ id, name, handle, sport, format }))
    .filter(
      ({ sport, format }) =>
        sport === (wanted.sport ?? sport) && format === (wanted.format ?? format),
    )
  const companies = publicCompanies(world).map(({ id, name, handle }) => ({
    id,
    name,
    handle,
  }))
  return {
    users: kind === 'team' ? [] : fitting(world, people, text),
    teams: kind === 'user' ? [] : fitting(world, teams, text),
    companies: kind === 'all' ? fitting(world, companies, text) : [],
  }
}
