import { useQuery } from '@tanstack/react-query'
import { useLocalSearchParams } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { useSendOnce } from '@/core/actions/useSendOnce'
import { api, at } from '@/core/api/client'
import type { Booking } from '@/core/api/records/booking'
import type { Team } from '@/core/api/records/team'
import { countOf } from '@/core/format/figures'
import { safeBack } from '@/core/nav/returnTrips'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Chip } from '@/core/ui/Chip'
import { Divider } from '@/core/ui/Divider'
import { ErrorText } from '@/core/ui/ErrorText'
import { LoadState } from '@/core/ui/LoadState'
import { Prose } from '@/core/ui/Prose'
import { Row } from '@/core/ui/Row'
import { Screen } from '@/core/ui/Screen'
import { space, type } from '@/core/ui/theme'
import { bookingQuery } from '@/entities/booking/queries'
import { FullSplit } from '@/entities/team/FullSplit'
import { teamQuery } from '@/entities/team/queries'
import { formatKes, SPLIT_MAX_MEMBERS, splitShares, teamsPartCents } from '@/rules'

import { sharesGoTo } from './sharesGoTo'

/** Lets whoever has paid for the team choose who gives a part back. */
export function NewSplit() {
  const { bookingId } = useLocalSearchParams<{ bookingId: string }>()
  const booking = useQuery(bookingQuery(bookingId))
  const team = useQuery({
    ...teamQuery(booking.data?.teamId ?? ''),
    enabled: booking.data !== undefined,
  })
  return (
    <Screen edges={['bottom']}>
      <LoadState query={booking}>
        {(paid) => (
          <LoadState query={team}>{(squad) => <Players booking={paid} team={squad} />}</LoadState>
        )}
      </LoadState>
    </Screen>
  )
}

/** What the team shares: the other team of a match pays its part. */
const sharedCents = (booking: Booking) =>
  Math.max(0, teamsPartCents(booking) - (booking.opponentsPart ?? 0))

function Players({ booking, team }: { booking: Booking; team: Team }) {
  const bookingId = booking.id
  const { change, busy, error } = useChange('booking', bookingId)
  const sendOnce = useSendOnce()
  const whenInFront = useWhenInFront()
  const mates = team.members.filter(
    ({ id, status }) => status === 'active' && id !== team.myMemberId,
  )
  const [selected, setSelected] = useState(() =>
    mates
      .filter(({ injuredUntil }) => !injuredUntil)
      .map(({ id }) => id)
      .slice(0, SPLIT_MAX_MEMBERS),
  )
  const totalCents = sharedCents(booking)
  const [ownCents = 0, shareCents = 0] = splitShares(totalCents, selected.length + 1)
  const count = selected.length

  const toggle = (id: string) =>
    setSelected(
      selected.includes(id)
        ? selected.filter((one) => one !== id)
        : [...selected, id].slice(0, SPLIT_MAX_MEMBERS),
    )
  const path = at`/bookings/${bookingId}/split`
  const send = () =>
    change(
      () =>
        sendOnce({
          what: selected,
          send: () => api('POST', path, { member_ids: selected }),
          find: async () => (await api('GET', path)) !== null,
        }),
      () => whenInFront(() => safeBack('/bookings')),
    )

  return (
    <View style={styles.page}>
      <Prose style={type.body}>
        Who’s playing? Each gets an M-Pesa prompt for their share. Deselect anyone who isn’t.
      </Prose>
      {mates.length === 0 ? (
        <Text style={type.bodyS}>Invite players to your squad first.</Text>
      ) : (
        <View style={styles.chips}>
          {mates.map(({ id, name, jerseyNumber, injuredUntil }) => {
            const isOn = selected.includes(id)
            const shirt = jerseyNumber === null ? '' : `#${jerseyNumber} `
            return (
              <Chip
                key={id}
                label={`${isOn ? '✓ ' : ''}${shirt}${name}${injuredUntil ? ' 🤕' : ''}`}
                selected={isOn}
                onPress={() => toggle(id)}
              />
            )
          })}
        </View>
      )}
      <FullSplit picked={count} mates={mates.length} />
      <Card>
        <Row label="Total" value={formatKes(totalCents)} />
        <Row label={`Each teammate (${count})`} value={count > 0 ? formatKes(shareCents) : '—'} />
        <Divider />
        <Row strong label="Your share" value={formatKes(ownCents)} />
        <Text style={type.caption}>
          Shares are rounded down to whole shillings; you cover the difference.
        </Text>
      </Card>
      <ErrorText>{error}</ErrorText>
      <Button
        variant="mpesa"
        title={`Send ${countOf(count, 'M-Pesa request')}`}
        disabled={count === 0}
        loading={busy}
        onPress={() => void send()}
      />
      <Text style={styles.note}>
        {`${booking.familyPayer ? 'The whole booking is paid' : 'You’ve already paid the whole booking'} — it’s confirmed. Shares come back to ${sharesGoTo(booking)}.`}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  page: { gap: space.lg },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
  note: { ...type.caption, textAlign: 'center' },
})
