import { router } from 'expo-router'
import { StyleSheet, Text } from 'react-native'

import type { Challenge } from '@/core/api/records/challenge'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { openBooking } from '@/entities/booking/openBooking'
import { openMatch } from '@/entities/match/MatchCard'
import { MINUTE_MS } from '@/rules'

import { costText, isPast, slotLabel } from '../looks'

/** When they play, and what is still missing for it. */
export function AgreedTime({ challenge }: { challenge: Challenge }) {
  const now = useNow(MINUTE_MS)
  const { id, status, agreedStart, agreedEnd, canAct, matchId, myTeamId, pitch } = challenge
  if (!agreedStart || !agreedEnd) return null
  const time = { start: agreedStart, end: agreedEnd }
  const isOff = status === 'cancelled'
  const bookingId = pitch?.bookingId
  return (
    <Card style={[styles.card, { backgroundColor: isOff ? colors.page : colors.successTint }]}>
      <Heading>{`📅 ${slotLabel(time)}`}</Heading>
      {status === 'accepted' && canAct && !isPast(time, now) ? (
        <>
          <Prose style={type.body}>{gameOn(challenge)}</Prose>
          <Button
            title="Find a pitch"
            onPress={() =>
              router.push({
                pathname: '/challenge/pitches',
                params: { id, teamId: myTeamId ?? undefined },
              })
            }
          />
        </>
      ) : null}
      {status === 'booked' ? <Text style={styles.booked}>Pitch booked ✓</Text> : null}
      {pitch ? <Text style={type.body}>{`📍 ${pitch.title}`}</Text> : null}
      {matchId && !isOff ? (
        <Button
          variant="secondary"
          title="Open match day"
          onPress={() => openMatch({ id: matchId })}
        />
      ) : null}
      {bookingId ? (
        <Button variant="text" title="See your booking" onPress={() => openBooking(bookingId)} />
      ) : null}
    </Card>
  )
}

const gameOn = (challenge: Challenge) =>
  `Game on! One captain books and pays for the pitch; the other team gets an M-Pesa prompt for their share (${costText(challenge).toLowerCase()}), which goes back to the booking captain.`

const styles = StyleSheet.create({
  card: { gap: space.md },
  booked: { ...type.title, color: colors.success },
})
