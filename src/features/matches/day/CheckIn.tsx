import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import { api, at } from '@/core/api/client'
import type { Match, MatchPlayer } from '@/core/api/records/match'
import { formatTime } from '@/core/format/dates'
import { firstNameOf } from '@/core/format/names'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Chip } from '@/core/ui/Chip'
import { Heading } from '@/core/ui/Heading'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'
import { MATCH_DAY_OPENS_MS, MINUTE_MS } from '@/rules'

import { qrSecretQuery } from '../queries'
import type { Steps } from '../useSteps'

const labelOf = ({ checkedIn, jerseyNumber, name, injured }: MatchPlayer) =>
  [
    checkedIn ? '✅' : '⏳',
    jerseyNumber !== null && `#${jerseyNumber}`,
    firstNameOf(name),
    injured && '🤕',
  ]
    .filter(Boolean)
    .join(' ')

const spokenOf = ({ checkedIn, name, injured }: MatchPlayer) =>
  [name, checkedIn ? 'checked in' : 'not checked in', injured && 'injured']
    .filter(Boolean)
    .join(', ')

type CheckInProps = { match: Match; squad: MatchPlayer[]; isOpen: boolean; steps: Steps }

/** Who of one's own side is there. Players scan a captain's phone, or are ticked off. */
export function CheckIn({ match, squad, isOpen, steps }: CheckInProps) {
  const { id, canManage, checkedIn, matchDayOpensAt } = match
  // Fetched before anybody asks for the code: at the pitch the line may be gone by then.
  useQuery({ ...qrSecretQuery(id), enabled: canManage && isOpen })

  const tick = ({ memberId }: MatchPlayer) =>
    void steps.run(`tick ${memberId}`, {
      send: () => api('POST', at`/matches/${id}/checkin/${memberId}`),
      isDone: ({ squads }) =>
        [...squads.home, ...squads.away].some((one) => one.memberId === memberId && one.checkedIn),
    })

  return (
    <Card style={styles.card}>
      <Heading>
        {`Check-in · ${squad.filter((player) => player.checkedIn).length}/${squad.length}`}
      </Heading>
      {isOpen ? null : (
        <Prose style={type.bodyS}>
          {`Check-in opens ${formatTime(matchDayOpensAt)} (${MATCH_DAY_OPENS_MS / MINUTE_MS} min before kick-off).`}
        </Prose>
      )}
      <View style={styles.squad}>
        {squad.map((player) => (
          <Chip
            key={player.memberId}
            label={labelOf(player)}
            aria-label={spokenOf(player)}
            color={colors.success}
            selected={player.checkedIn || steps.isRunning(`tick ${player.memberId}`)}
            onPress={canManage && isOpen && !player.checkedIn ? () => void tick(player) : undefined}
          />
        ))}
      </View>
      {canManage ? (
        <Text style={type.caption}>
          Tap a player to check them in, or show the team QR for players to scan.
        </Text>
      ) : null}
      {canManage && isOpen ? (
        <Button
          variant="secondary"
          title="Show team QR"
          onPress={() => router.push({ pathname: '/match/qr', params: { id } })}
        />
      ) : null}
      {!checkedIn && isOpen ? (
        <Button
          title="📷 Scan team QR to check in"
          variant={canManage ? 'secondary' : 'primary'}
          onPress={() => router.push({ pathname: '/match/scan', params: { id } })}
        />
      ) : null}
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.md },
  squad: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
})
