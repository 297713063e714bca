import { router } from 'expo-router'
import { StyleSheet, Text } from 'react-native'

import type { Booking } from '@/core/api/records/booking'
import { formatDate, formatTime } from '@/core/format/dates'
import { countOf } from '@/core/format/figures'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'
import { GROUP_RULES, groupOf, MINUTE_MS } from '@/rules'

type DisputeEntryProps = { booking: Booking; isRenter: boolean; now: number }

/** What to do when something was wrong, and until when. */
export function DisputeEntry({ booking, isRenter, now }: DisputeEntryProps) {
  const { id, status, listing, fundsReleaseAt, fundsReleasedAt } = booking
  const hours = listing ? GROUP_RULES[groupOf(listing.category)].disputeWindowHours : 2
  const closesAt = Date.parse(fundsReleaseAt ?? '')

  if (status === 'completed' && !fundsReleasedAt && closesAt > now) {
    return (
      <Card style={styles.card}>
        <Caption>SOMETHING WRONG?</Caption>
        <Text style={type.body}>
          Report damage, a missing item, a no-show or anything else. Payment to the owner is held
          until this window closes.
        </Text>
        <Button
          variant="destructive"
          title={`Report an issue · ${timeLeft(closesAt - now)}`}
          onPress={() => router.push({ pathname: '/dispute/new', params: { bookingId: id } })}
        />
      </Card>
    )
  }

  // An owner who releases the money closes it early.
  const closedAt = Math.min(closesAt, Date.parse(fundsReleasedAt ?? '') || closesAt)
  const text =
    status === 'confirmed' || status === 'active'
      ? `Problem with this booking? Message the ${isRenter ? 'owner' : 'renter'} first. Once the session ends you'll have ${hours} h to report an issue here — payment is held until then.`
      : status === 'completed' && fundsReleaseAt
        ? `The ${hours} h window to report an issue closed ${formatDate(closedAt)} at ${formatTime(closedAt)}.`
        : null
  if (!text) return null
  return (
    <Card style={styles.card}>
      <Caption>REPORT AN ISSUE</Caption>
      <Prose style={type.bodyS}>{text}</Prose>
    </Card>
  )
}

/** Beyond that, days are enough: for a car that came back early, say, or for photos still to come. */
const LONGEST_IN_HOURS = 48

/** "1 h 5 min left", or "6 days left" */
export function timeLeft(ms: number): string {
  const minutes = Math.max(1, Math.ceil(ms / MINUTE_MS))
  const hours = Math.floor(minutes / 60)
  if (hours > LONGEST_IN_HOURS) return `${countOf(Math.floor(hours / 24), 'day')} left`
  return hours > 0 ? `${hours} h ${minutes % 60} min left` : `${minutes} min left`
}

const styles = StyleSheet.create({ card: { gap: space.sm } })
