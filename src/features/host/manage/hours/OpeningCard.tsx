import { StyleSheet, Text, View } from 'react-native'

import type { ManagedListing } from '@/core/api/records/listing'
import { Card } from '@/core/ui/Card'
import { Choices } from '@/core/ui/Choices'
import { Heading } from '@/core/ui/Heading'
import { TextLink } from '@/core/ui/TextLink'
import { colors, space, type } from '@/core/ui/theme'
import { DOW_LABEL, isStayCategory, type Weekday } from '@/rules'

import {
  closeOn,
  closesAt,
  copyMonday,
  openAlways,
  openOn,
  opensAt,
  WEEKDAYS,
  type Change,
  type Hours,
} from './hoursForm'
import { TimeRange } from './TimeRange'

type OpeningCardProps = {
  listing: ManagedListing
  hours: Hours
  change: (change: Change) => void
}

const ALWAYS = 'Open 24/7'
const BY_DAY = 'Set hours'

/** When a place can be booked at all. */
export const OpeningCard = ({ listing, hours, change }: OpeningCardProps) => (
  <Card style={styles.card}>
    <Heading>Opening hours</Heading>
    <Choices
      values={[ALWAYS, BY_DAY]}
      labelOf={(choice) => choice}
      selected={hours.always ? ALWAYS : BY_DAY}
      onPick={(choice) => change(openAlways(choice === ALWAYS))}
    />
    {hours.always ? null : (
      <>
        {WEEKDAYS.map((day) => (
          <DayRow key={day} day={day} time={hours.week[day]} change={change} />
        ))}
        <TextLink title="Copy Monday to Tue–Fri" onPress={() => change(copyMonday)} />
        <Text style={type.caption}>
          Renters can only book inside these hours
          {isFetched(listing) ? ' (pick-up and return)' : ''}. For one-off closures, block the time
          in Schedule.
        </Text>
      </>
    )}
  </Card>
)

/** What is let by the day is picked up and brought back, but for a home. */
const isFetched = ({ category, pricePerHour, pricePerDay }: ManagedListing) =>
  pricePerHour == null && pricePerDay != null && !isStayCategory(category)

type DayRowProps = Pick<OpeningCardProps, 'change'> & { day: Weekday; time: Hours['week'][Weekday] }

function DayRow({ day, time, change }: DayRowProps) {
  const name = DOW_LABEL[day]
  return (
    <View style={styles.day}>
      <View style={styles.head}>
        <Text style={type.label}>{name}</Text>
        {time ? null : <Text style={styles.closed}>Closed</Text>}
        <View style={styles.link}>
          <TextLink
            title={time ? 'Close' : 'Open'}
            label={`${time ? 'Close' : 'Open'} on ${name}`}
            onPress={() => change(time ? closeOn(day) : openOn(day))}
          />
        </View>
      </View>
      {time ? (
        <TimeRange
          names={[`${name}: Opens`, `${name}: Closes`]}
          from={time[0]}
          to={time[1]}
          onFrom={(opens) => change(opensAt(day, opens))}
          onTo={(closes) => change(closesAt(day, closes))}
        />
      ) : null}
    </View>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.md },
  day: { gap: space.xs, paddingTop: space.sm, borderTopWidth: 1, borderTopColor: colors.border },
  head: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  closed: type.bodyS,
  link: { marginLeft: 'auto' },
})
