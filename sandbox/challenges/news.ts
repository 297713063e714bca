import { tellApps, sendNotice } from '../notifications/push'
import type { Sandbox } from '../sandbox'
import { activeMembers, managersIn, teamWith } from '../teams/teams'
import type { Person } from '../world'
import { sidesOf } from './challenges'
import type { StoredChallenge } from './records'

type News = {
  title: string
  body: string
  /** The teams whose captains are to hear of it, by their ids. */
  to: readonly string[]
  /** Whose doing it is. */
  by?: Person
}

/** Tells captains of a move, and has everybody's open apps show it. */
export function tell(sandbox: Sandbox, challenge: StoredChallenge, { to, by, ...words }: News) {
  const { world } = sandbox
  const route = `/challenge/${challenge.id}`
  const involved = [...sidesOf(challenge).map(({ id }) => id), ...challenge.interests.keys(), ...to]
  const teams = [...new Set(involved)].flatMap((id) => teamWith(world, id) ?? [])
  const captains = new Set(
    teams.filter(({ id }) => to.includes(id)).flatMap((team) => managersIn(team).map(idOfPerson)),
  )
  for (const id of new Set(teams.flatMap((team) => activeMembers(team).map(idOfPerson)))) {
    if (id === null) continue
    if (captains.has(id) && id !== by?.id) sendNotice(sandbox, id, { ...words, route })
    else tellApps(sandbox, id, route)
  }
}

const idOfPerson = ({ personId }: { personId: string | null }) => personId
