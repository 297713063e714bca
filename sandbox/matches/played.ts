import { HOUR_MS } from '@/rules'

import { teamWith } from '../teams/teams'
import type { Person, World } from '../world'
import { isSettled, scoreOf } from './figures'
import { allMatches, pitchOf, SIDES, titleOf } from './matches'
import type { StoredMatch } from './records'

const playersOn = ({ squads, checkedIn }: StoredMatch) =>
  SIDES.flatMap((side) => squads[side]).filter(({ memberId }) => checkedIn.has(memberId))

/** The matches that somebody has played in, the latest first. */
export const playedBy = (world: World, { id }: Person) =>
  allMatches(world)
    .filter((match) => isSettled(match) && playersOn(match).some(({ personId }) => personId === id))
    .map((match) => {
      const { home, away } = scoreOf(match)
      const startAt = match.scheduledAt
      const pitch = pitchOf(world, match)
      return {
        id: match.id,
        title: titleOf(world, match),
        score: `${home} – ${away}`,
        area: pitch?.listing?.title ?? teamWith(world, match.home.id)?.homeArea ?? null,
        startAt,
        // Full time can have been called days later, by whoever wrote the match down.
        endAt: pitch ? Date.parse(pitch.endDatetime) : startAt + HOUR_MS,
        people: new Set(playersOn(match).flatMap((player) => player.personId ?? [])),
      }
    })
