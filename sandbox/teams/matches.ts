import type { MatchSummary } from '@/core/api/records/match'
import { HOUR_MS, MATCH_DAY_OPENS_MS, MINUTE_MS } from '@/rules'

import { iso } from '../http'
import { idOf } from '../ids'
import { kept } from '../kept'
import type { Person, World } from '../world'
import { playsIn, teamWith } from './teams'

/** The match that players find on their first look: it is about to begin. */
const todayOf = kept(({ now }) => ({ kickOff: now() + 10 * MINUTE_MS }))

/** The matches that somebody has ahead, or that run. */
export function upcomingFor(world: World, person: Person): MatchSummary[] {
  const home = teamWith(world, idOf('team:rovers'))
  const away = teamWith(world, idOf('team:eagles'))
  const { kickOff } = todayOf(world)
  const isPlayer = [home, away].some((team) => team && playsIn(world, person, team.id))
  if (!home || !away || !isPlayer || world.now() > kickOff + HOUR_MS) return []
  const opensAt = kickOff - MATCH_DAY_OPENS_MS
  const side = ({ id, name, handle }: typeof home) => ({ id, name, handle })
  return [
    {
      id: idOf('match:today'),
      status: 'scheduled',
      notPlayed: false,
      kind: 'friendly',
      home: side(home),
      away: side(away),
      opponentName: null,
      scheduledAt: iso(kickOff),
      matchDayOpensAt: iso(opensAt),
      matchDayOpen: world.now() >= opensAt,
      startedAt: null,
      booking: null,
      score: { home: 0, away: 0 },
    },
  ]
}
