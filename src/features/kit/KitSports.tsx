import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import type { MatchEvent, MatchSummary } from '@/core/api/records/match'
import { eatSlot } from '@/core/format/dates'
import { joined } from '@/core/format/lines'
import { space, type } from '@/core/ui/theme'
import { daysAhead, GameTimeChoices, useGameTime } from '@/entities/match/GameTime'
import { eventText, opponentOf } from '@/entities/match/looks'
import { MatchCard } from '@/entities/match/MatchCard'
import { MatchDayBanner } from '@/entities/match/MatchDayBanner'
import { AnswerChips } from '@/entities/team/AnswerChips'
import { RolePill } from '@/entities/team/RolePill'
import { POSITIONS, SPORT_ICON, SPORT_LABEL } from '@/entities/team/sports'
import { TeamBadge } from '@/entities/team/TeamBadge'
import { TEAM_ROLES, type PollResponse } from '@/rules'

const MATCH: MatchSummary = {
  id: 'match',
  status: 'scheduled',
  notPlayed: false,
  kind: 'friendly',
  home: { id: 'home', name: 'Mpaka Rovers FC', handle: 'mpaka_rovers' },
  away: { id: 'away', name: 'Harambee Queens of Lower Kabete', handle: 'harambee_queens' },
  opponentName: null,
  scheduledAt: eatSlot(0, 18).toISOString(),
  matchDayOpensAt: eatSlot(0, 17.75).toISOString(),
  matchDayOpen: true,
  startedAt: null,
  booking: null,
  score: { home: 2, away: 1 },
}

const MATCHES: MatchSummary[] = [
  MATCH,
  { ...MATCH, status: 'live' },
  { ...MATCH, status: 'ended', away: null, opponentName: 'Kawangware Boys' },
  { ...MATCH, status: 'confirmed' },
  { ...MATCH, status: 'disputed' },
  { ...MATCH, status: 'cancelled' },
  { ...MATCH, notPlayed: true, away: null },
]

const GOAL: MatchEvent = {
  id: 'goal',
  type: 'goal',
  side: 'home',
  minute: 12,
  name: 'Asha Wanjiru',
  handle: 'asha',
  relatedName: 'Kevin Mutua',
  injuryReturnDays: null,
}

const LOG: MatchEvent[] = [
  GOAL,
  { ...GOAL, type: 'own_goal', side: 'away', name: null },
  { ...GOAL, type: 'yellow', minute: null },
  { ...GOAL, type: 'red' },
  { ...GOAL, type: 'sub' },
  { ...GOAL, type: 'injury', injuryReturnDays: 14 },
]

export function KitSports() {
  const [answer, setAnswer] = useState<PollResponse | null>('available')
  const [game, setGame] = useGameTime(1)
  return (
    <>
      <View style={styles.row}>
        <TeamBadge name="Mpaka Rovers FC" />
        <TeamBadge name="Harambee" size={32} />
        {TEAM_ROLES.map((role) => (
          <RolePill key={role} role={role} />
        ))}
      </View>
      <AnswerChips value={answer} onPick={setAnswer} />
      <AnswerChips value={answer} onPick={setAnswer} disabled />
      <GameTimeChoices days={daysAhead(14)} value={game} onChange={setGame} />
      <View>
        {Object.entries(SPORT_LABEL).map(([sport, label]) => (
          <Text key={sport} style={type.bodyS}>
            {joined(`${SPORT_ICON[sport]} ${label}`, POSITIONS[sport]?.join(', '))}
          </Text>
        ))}
      </View>
      <View>
        {LOG.map((event) => (
          <Text key={event.type} style={type.body}>
            {eventText(event, event.side === 'home' ? MATCH.home.name : opponentOf(MATCH))}
          </Text>
        ))}
      </View>
    </>
  )
}

export const KitMatches = () => (
  <>
    {MATCHES.slice(0, 3).map((m) => (
      <MatchDayBanner key={m.status} m={m} />
    ))}
    {MATCHES.map((m, index) => (
      <MatchCard key={index} m={m} />
    ))}
  </>
)

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.md },
})
