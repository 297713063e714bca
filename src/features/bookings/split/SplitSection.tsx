import { queryOptions } from '@tanstack/react-query'
import { router } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { api, ApiError, at, needReply } from '@/core/api/client'
import type { Booking } from '@/core/api/records/booking'
import type { BookingSplit, SplitMember } from '@/core/api/records/split'
import { haptics } from '@/core/device/haptics'
import { useQueryInFront } from '@/core/nav/useQueryInFront'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { isSure } from '@/core/ui/dialog'
import { ErrorText } from '@/core/ui/ErrorText'
import { Heading } from '@/core/ui/Heading'
import { LoadFailed } from '@/core/ui/LoadState'
import { Prose } from '@/core/ui/Prose'
import { Row } from '@/core/ui/Row'
import { colors, space, type } from '@/core/ui/theme'
import { showToast } from '@/core/ui/toast'
import { formatKes } from '@/rules'

import { sharesGoTo } from './sharesGoTo'

const POLL_MS = 10_000

const SPLIT_STATUS_ICON: Record<SplitMember['status'], string> = {
  paid: '✅',
  pending: '⏳',
  failed: '⚠️',
  waived: '➖',
}

const splitPath = (bookingId: string) => at`/bookings/${bookingId}/split`

/** How a team pays its organiser back; null while nobody was asked. */
const splitQuery = (bookingId: string) =>
  queryOptions({
    queryKey: ['split', bookingId],
    queryFn: async () => {
      try {
        return await needReply(api<BookingSplit>('GET', splitPath(bookingId)))
      } catch (error) {
        if (error instanceof ApiError && error.status === 404) return null
        throw error
      }
    },
    refetchInterval: ({ state }) => (state.data?.status === 'collecting' ? POLL_MS : false),
  })

/** For whoever has paid for the team: who has given their part, and who still should. */
export function SplitSection({ booking }: { booking: Booking }) {
  const { data: split, error, refetch } = useQueryInFront(splitQuery(booking.id))
  // Once some of the money has gone back, nobody new is asked for a part of it.
  const canStart = booking.status !== 'refunded'
  if (split) {
    return (
      <>
        <Shares booking={booking} split={split} />
        {split.squadAsked === false && canStart ? <Start booking={booking} /> : null}
      </>
    )
  }
  if (split === null) return canStart ? <Start booking={booking} /> : null
  // A split that can't be read may well be there: nobody should start another.
  return error ? <LoadFailed error={error} onRetry={refetch} /> : null
}

function Start({ booking }: { booking: Booking }) {
  return (
    <Card style={styles.card}>
      <Heading>👥 Split with your team</Heading>
      <Prose style={type.bodyS}>
        {`Each teammate gets an M-Pesa prompt for their share. It comes back to ${sharesGoTo(booking)} as they pay.`}
      </Prose>
      <Button
        variant="secondary"
        title="Split the cost"
        onPress={() => router.push({ pathname: '/split/new', params: { bookingId: booking.id } })}
      />
    </Card>
  )
}

const isDue = ({ status }: SplitMember) => status === 'pending' || status === 'failed'

function Shares({ booking, split }: { booking: Booking; split: BookingSplit }) {
  const { id: bookingId, familyPayer } = booking
  const { change, busy, error } = useChange('booking', bookingId)
  const { status, isOrganiser, organiserShare, collected, outstanding = 0, members } = split
  const isOpen = status === 'collecting'
  const canAct = isOrganiser && isOpen
  const due = members.filter(isDue).length

  const act = (work: () => Promise<unknown>) =>
    void change(async () => {
      await work()
      haptics.success()
    })

  const waive = async ({ id, name, amount }: SplitMember) => {
    const sure = await isSure({
      title: `Waive ${name ?? 'Teammate'}'s share?`,
      message: `You cover ${formatKes(amount)}.`,
      yes: 'Waive',
      harmless: true,
    })
    if (!sure) return
    act(() => api('POST', at`${splitPath(bookingId)}/members/${id}/waive`))
  }

  const remind = async () => {
    const reply = await api<{ reminded: number }>('POST', at`${splitPath(bookingId)}/remind`, {})
    if (reply?.reminded === 0) throw new ApiError(409, 'REMINDER_TOO_SOON')
    showToast('Reminder sent')
  }

  return (
    <Card style={styles.card}>
      <Caption>{`SPLIT PAYMENT${isOpen ? '' : ` · ${status.toUpperCase()}`}`}</Caption>
      <Row label={`✅ ${familyPayer ?? 'You'} (paid)`} value={formatKes(organiserShare)} />
      {members.map((member) => (
        <View key={member.id} style={styles.member}>
          <Text style={[styles.name, member.status === 'waived' && styles.muted]}>
            {`${SPLIT_STATUS_ICON[member.status] ?? ''} ${member.name ?? 'Teammate'} `}
            <Text style={type.caption}>({member.status})</Text>
          </Text>
          {canAct && isDue(member) ? (
            <Button
              variant="text"
              title="Waive"
              aria-label={`Waive ${member.name ?? 'Teammate'}'s share`}
              disabled={busy}
              onPress={() => void waive(member)}
              style={styles.waive}
            />
          ) : null}
          <Prose style={[type.label, member.status === 'waived' && styles.muted]}>
            {formatKes(member.amount)}
          </Prose>
        </View>
      ))}
      <Prose style={type.caption}>
        {`Collected ${formatKes(collected)}${outstanding > 0 ? ` · ${formatKes(outstanding)} to go` : ''} · paid shares go to ${sharesGoTo(booking)}`}
      </Prose>
      {/* Once all is settled, nobody is left to be reminded. */}
      <ErrorText>{isOpen ? error : null}</ErrorText>
      {canAct && due > 0 ? (
        <Button
          variant="secondary"
          title={`Remind all pending (${due})`}
          loading={busy}
          onPress={() => act(remind)}
        />
      ) : null}
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.sm },
  member: { flexDirection: 'row', alignItems: 'center', gap: space.sm, minHeight: 44 },
  name: { ...type.body, flex: 1 },
  waive: { paddingHorizontal: space.sm },
  muted: { color: colors.muted },
})
