import { Hono } from 'hono'

import type { TeamDiscoveryItem } from '@/core/api/records/team'
import { BAND_LABEL } from '@/rules'

import { recordOf } from '../matches/figures'
import { adultCaller } from '../people/sight'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import type { StoredTeam } from './records'
import { activeMembers, captainOf, findableTeams, nameOf, statusIn } from './teams'
import { placesIn, seatsIn, teamBandOf } from './view'

function viewFound(world: World, team: StoredTeam, viewer: Person): TeamDiscoveryItem {
  const { id, name, handle, format, homeArea } = team
  const captain = captainOf(team)
  return {
    id,
    name,
    handle,
    format,
    homeArea,
    members: activeMembers(team).length,
    record: recordOf(world, id),
    bandLabel: BAND_LABEL[teamBandOf(world, team) ?? 'neutral'],
    captain: captain ? nameOf(world, captain) : null,
    myStatus: statusIn(world, team, viewer),
    full: seatsIn(world, team) >= placesIn(world, team),
  }
}

/** Teams to ask for a place: those from where somebody lives in front, their own at the end. */
export const discoverRoutes = ({ world, caller }: Sandbox) => {
  const adult = adultCaller(caller)
  return new Hono().get('/teams/discover', (c) => {
    const viewer = adult(c)
    const { sport, q = '' } = c.req.query()
    const text = q.trim().replace(/^@/, '').toLowerCase()
    const farOff = ({ myStatus, homeArea }: TeamDiscoveryItem) =>
      myStatus === 'member' ? 2 : Number(homeArea !== viewer.record.area)
    return c.json(
      findableTeams(world)
        .filter((team) => !sport || team.sport === sport)
        .filter(({ name, handle, homeArea }) =>
          `${name} ${handle} ${homeArea ?? ''}`.toLowerCase().includes(text),
        )
        .map((team) => viewFound(world, team, viewer))
        .sort((a, b) => farOff(a) - farOff(b) || a.name.localeCompare(b.name)),
    )
  })
}
