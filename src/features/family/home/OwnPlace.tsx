import { StyleSheet, Text } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { api } from '@/core/api/client'
import type { FamilyMember } from '@/core/api/records/family'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { isSure } from '@/core/ui/dialog'
import { ErrorText } from '@/core/ui/ErrorText'
import { Heading } from '@/core/ui/Heading'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'
import { formatKes } from '@/rules'

import { groupLabel } from '../words'

const coversText = ({
  spent_this_month_cents: spent = 0,
  monthly_limit_cents: month = null,
  booking_limit_cents: booking = null,
  groups,
  kind,
}: FamilyMember) =>
  [
    month !== null && `${formatKes(spent)} of ${formatKes(month)} used. `,
    booking !== null && `Up to ${formatKes(booking)} a booking. `,
    `For ${groups.map(groupLabel).join(', ').toLowerCase()}`,
    kind === 'teen' && ' at places that welcome under-18s',
    '.',
  ]
    .filter(Boolean)
    .join('')

function howText({ payer_name: payer, status, card_on_file, over_limit }: FamilyMember) {
  const how =
    status === 'paused'
      ? 'Paused for now — ask them to switch it back on.'
      : card_on_file
        ? `Choose “${payer} pays” when you pay: it goes through straight away.`
        : `Choose “${payer} pays” when you pay: they get a request to approve.`
  return `${how} Over the limit${over_limit === 'ask' ? ', they’re asked' : ' isn’t possible'}.`
}

/** Who pays for the person, and what is left. */
export function OwnPlace({ place }: { place: FamilyMember }) {
  const { change, busy, error } = useChange('family')
  const { payer_name: payer, left_this_month_cents: left, kind } = place
  const leave = async () => {
    const message = `${payer} will no longer pay for your bookings.`
    if (!(await isSure({ title: 'Leave?', message, yes: 'Leave' }))) return
    await change(() => api('POST', '/family/leave'))
  }
  return (
    <Card style={styles.card}>
      <Caption>{`${payer.toUpperCase()} PAYS`}</Caption>
      <Heading size="h1">
        {left === null ? 'No monthly limit' : `${formatKes(left)} left this month`}
      </Heading>
      <Prose style={type.body}>{coversText(place)}</Prose>
      <Text style={[type.bodyS, place.status === 'paused' && styles.paused]}>{howText(place)}</Text>
      <ErrorText>{error}</ErrorText>
      {kind === 'teen' ? null : (
        <Button
          title="Leave this family"
          variant="secondary"
          loading={busy}
          onPress={() => void leave()}
        />
      )}
    </Card>
  )
}

const styles = StyleSheet.create({ card: { gap: space.sm }, paused: { color: colors.amber } })
