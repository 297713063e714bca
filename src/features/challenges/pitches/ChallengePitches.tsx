import { useQuery } from '@tanstack/react-query'
import { router, useFocusEffect, useLocalSearchParams } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import { api, at, needReply } from '@/core/api/client'
import type { Challenge, ChallengePitch } from '@/core/api/records/challenge'
import { formatDistance } from '@/core/format/figures'
import { joined } from '@/core/format/lines'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { Card } from '@/core/ui/Card'
import { Empty } from '@/core/ui/Empty'
import { Heading } from '@/core/ui/Heading'
import { LoadState } from '@/core/ui/LoadState'
import { Prose } from '@/core/ui/Prose'
import { Screen } from '@/core/ui/Screen'
import { colors, space, type } from '@/core/ui/theme'
import { useRenterPrice } from '@/entities/listing/useRenterPrice'
import { challengeQuery } from '@/entities/team/queries'

import { slotLabel } from '../looks'
import { usePosition } from './usePosition'

/** Pitches that are free when two teams have agreed to play. */
export function ChallengePitches() {
  const { id, teamId } = useLocalSearchParams<{ id: string; teamId?: string }>()
  const here = usePosition()
  const challenge = useQuery(challengeQuery(id))
  const position = here ? { lat: here.lat, lng: here.lng } : null
  const pitches = useQuery({
    queryKey: ['challenge', id, 'pitches', position],
    queryFn: () =>
      needReply(
        api<ChallengePitch[]>(
          'GET',
          position
            ? at`/challenges/${id}/pitches?lat=${position.lat}&lng=${position.lng}`
            : at`/challenges/${id}/pitches`,
        ),
      ),
    enabled: here !== undefined,
  })
  // Somebody else may have been faster to book the one that they come back from.
  useReloadOnFocus(async () => {
    if (pitches.data) await pitches.refetch({ cancelRefetch: false })
  })

  // Once there is a pitch, whoever has booked it, nothing is left to look for here.
  const isOver = challenge.data !== undefined && challenge.data.status !== 'accepted'
  useFocusEffect(() => {
    if (isOver) router.dismissTo({ pathname: '/challenge/[id]', params: { id } })
  })
  return (
    <LoadState query={challenge}>
      {(known) => (
        <Screen edges={['bottom']} background={colors.page} onRefresh={pitches.refetch}>
          <View style={styles.list}>
            <Heading>{`Free at ${agreedText(known)}`}</Heading>
            <LoadState
              query={pitches}
              empty={
                <Empty
                  title="No free pitches"
                  body="Nothing is free at that time. Cancel and agree another time with the other captain."
                />
              }
            >
              {(free) =>
                free.map((pitch) => (
                  <Pitch
                    key={pitch.id}
                    pitch={pitch}
                    challenge={known}
                    teamId={teamId ?? known.myTeamId ?? undefined}
                  />
                ))
              }
            </LoadState>
          </View>
        </Screen>
      )}
    </LoadState>
  )
}

const agreedText = ({ agreedStart: start, agreedEnd: end }: Challenge) =>
  start && end ? slotLabel({ start, end }) : '—'

type PitchProps = { pitch: ChallengePitch; challenge: Challenge; teamId?: string }

function Pitch({ pitch, challenge, teamId }: PitchProps) {
  const { id: listingId, title, category, addressText, distanceM, preferred } = pitch
  const { id: challengeId, agreedStart: start, agreedEnd: end } = challenge
  const price = useRenterPrice().label(pitch)
  const book = () => {
    if (!start || !end) return
    router.push({
      pathname: '/book/[listingId]',
      params: { listingId, start, end, title, category, teamId, challengeId },
    })
  }
  return (
    <Card onPress={book} style={styles.pitch}>
      {preferred ? <Text style={[type.tag, styles.preferred]}>PREFERRED</Text> : null}
      <Text style={type.title}>{title}</Text>
      <Prose style={type.caption}>
        {joined(
          addressText,
          distanceM !== null && formatDistance(distanceM),
          price && `${price} incl. fees`,
        )}
      </Prose>
    </Card>
  )
}

const styles = StyleSheet.create({
  list: { gap: space.md },
  pitch: { gap: space.xs },
  preferred: { color: colors.success },
})
