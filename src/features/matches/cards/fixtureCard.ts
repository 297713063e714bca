import type { Match } from '@/core/api/records/match'
import type { ShareCard } from '@/core/api/records/shareCard'
import { whenText } from '@/core/format/dates'
import { opponentOf } from '@/entities/match/looks'
import { teamLink } from '@/entities/shareCard/teamLink'

/** The poster of a match to come. The phone makes it by itself. */
export function fixtureCard(match: Match): ShareCard {
  const { id, home, away, opponentName, scheduledAt, booking, mySide } = match
  const team = (mySide === 'away' && away) || home
  const venue = booking?.listing.title ?? null
  const when = whenText(scheduledAt)
  const sides = `⚽ ${home.name} vs ${opponentOf(match)}`
  const call = `Come support ${team.name}! ${teamLink(team.handle)}`
  const whatsapp = [sides, `🗓️ ${when}`, ...(venue ? [`📍 ${venue}`] : []), call].join('\n')
  return {
    id: `fixture-${id}`,
    type: 'fixture',
    teamId: team.id,
    memberId: null,
    captions: {
      whatsapp,
      instagram: `${whatsapp}\n\n#ZUVO #MatchDay`,
      twitter: `${sides} — ${when}${venue ? ` at ${venue}` : ''}. ${call}`,
    },
    data: { home, away, opponentName, date: scheduledAt, venue, teamHandle: team.handle },
  }
}
