import { resultSms } from '@/rules'

import { newId } from '../ids'
import { leagueOf } from '../leagues/cards'
import { teamWith } from '../teams/teams'
import type { World } from '../world'
import { bestNamesOf, factsOf } from './cards'
import { isSettled, type SettledMatch } from './figures'
import { matchesIfMade, SIDES } from './matches'

/** Each number once, also of those who play on both sides. */
function phonesOf(world: World, match: SettledMatch): string[] {
  const phones = SIDES.flatMap((side) =>
    match.squads[side].map(({ memberId, personId }) => {
      const person = world.people.get(personId ?? '')
      if (person) return person.record.phone_verified ? person.phone : undefined
      const team = teamWith(world, match[side]?.id ?? '')
      return team?.members.find(({ id }) => id === memberId)?.phone
    }),
  )
  return [...new Set(phones.filter((phone) => phone !== undefined))]
}

/** Tells both squads by SMS of the results that have come to stand, once. */
export function sendResults(world: World) {
  if (world.controls.smsDown) return
  for (const match of matchesIfMade(world)) {
    if (match.smsSent || !isSettled(match)) continue
    match.smsSent = true
    const mvp = bestNamesOf(world, match).join(' & ')
    const league = leagueOf(world, match)
    const leagueLine = league && `${league.name}, round ${match.fixture?.round}.`
    const text = resultSms(factsOf(world, match), { mvp, leagueLine })
    for (const to of phonesOf(world, match)) {
      world.sent.push({ id: newId(), at: world.now(), kind: 'sms', to, text })
    }
  }
}
