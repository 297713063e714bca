/*
 * Renders the fields for what is sold beside hours and days: passes, memberships and visit packs,
 * plus the field for counts that the capacity setting uses too. All of them hold text and pass
 * each keystroke to `change`; reading it as numbers is left to detailsForm, apart from the check
 * that `CountField` makes to show its error. An emptied field is sent as null, which clears what
 * is stored, so leaving one blank is how an offer is withdrawn.
 */
import { StyleSheet, Text, View } from 'react-native'

import { readWholeNumber } from '@/core/format'
import { AmountField } from '@/core/ui/AmountField'
import { Field } from '@/core/ui/Field'
import { space, type } from '@/core/ui/theme'
import { placeNoun } from '@/rules'

import type { DetailPartProps } from './DetailPrices'

/**
 * Everything but `value` is handed on to `Field` untouched. `value` is taken out because it is
 * needed twice: to be shown, and to decide on the error.
 */
type CountFieldProps = {
  label: string
  /**
   * Only a hint, not a value. With no daily limit typed, the stored capacity appears here, yet the
   * limit is sent as null.
   */
  placeholder?: string
  hint?: string
  /**
   * The text as typed, even while it can't be read. Turning it into a number here would lose the
   * difference between an empty field, which is fine, and an unreadable one, which shows the error
   * and blocks saving.
   */
  value: string
  /**
   * Gets the raw text, unreadable or not, so the field keeps showing what was typed.
   */
  onChangeText: (text: string) => void
}

/** A number of things. Nothing typed is a choice, too. */
export const CountField = ({ value, ...field }: CountFieldProps) => (
  <Field
    {...field}
    value={value}
    keyboardType="number-pad"
    error={readWholeNumber(value) === undefined ? 'Enter a whole number.' : undefined}
  />
)

/** What gyms and pools sell beside hours: day passes, memberships and packs of visits. */
export const PassFields = ({ listing, details, change }: DetailPartProps) => (
  <View>
    <View style={styles.row}>
      <View style={styles.part}>
        <AmountField
          label="Day pass, per person *"
          placeholder="—"
          value={details.dayPass}
          onChangeText={(dayPass) => change({ dayPass })}
        />
      </View>
      <View style={styles.part}>
        <AmountField
          label="Monthly membership"
          placeholder="—"
          value={details.monthly}
          onChangeText={(monthly) => change({ monthly })}
        />
      </View>
    </View>
    <CountField
      label="Passes + members per day"
      placeholder={listing.capacity ? String(listing.capacity) : ''}
      value={details.dayPassLimit}
      onChangeText={(dayPassLimit) => change({ dayPassLimit })}
    />
    <Text style={type.caption}>
      Day pass: come any time you’re open that day. Membership: 30 days from the day they choose,
      checking in once a day — leave it empty to not sell memberships. Passes and members count
      towards the daily limit, separately from hourly places.
    </Text>
    <Text role="heading" style={styles.heading}>
      Visit pack (optional)
    </Text>
    <View style={styles.row}>
      <View style={styles.part}>
        <CountField
          label="Visits"
          placeholder="e.g. 10"
          value={details.packVisits}
          onChangeText={(packVisits) => change({ packVisits })}
        />
      </View>
      <View style={styles.part}>
        <AmountField
          label="Pack price"
          placeholder="—"
          value={details.packPrice}
          onChangeText={(packPrice) => change({ packPrice })}
        />
      </View>
      <View style={styles.part}>
        <CountField
          label="Use within (days)"
          placeholder="e.g. 60"
          value={details.packDays}
          onChangeText={(packDays) => change({ packDays })}
        />
      </View>
    </View>
    <Text style={type.caption}>
      e.g. 10 visits for KES 4,500, used within 60 days: one person, one visit a day, checked in at
      the door. Fill all three, or leave all empty to not sell a pack. You’re paid after the pack
      ends; unused visits aren’t refunded.
    </Text>
  </View>
)

/** For places that are held for whoever has them for a month. */
export function MembershipField({ listing: { category }, details, change }: DetailPartProps) {
  // Asked for a count of one, as both the label and the caption speak of a single place.
  const noun = placeNoun(category, 1)
  // Edits the same `monthly` as the membership in `PassFields`, and it is sent as
  // `price_per_month` for both. What differs is the promise: here the place itself is held for the
  // month, there a member only counts towards the daily limit.
  return (
    <View>
      <AmountField
        label={`Monthly membership, per ${noun} (optional)`}
        placeholder="—"
        value={details.monthly}
        onChangeText={(monthly) => change({ monthly })}
      />
      <Text style={type.caption}>
        {`30 days from the day the renter chooses. The ${noun} is theirs for the month — it’s held, so it isn’t sold by the hour or day in that time. They check in once a day. Leave empty to not sell memberships.`}
      </Text>
    </View>
  )
}

/**
 * Fields in a row share its width equally and line up at the bottom, so a label that wraps, as
 * “Use within (days)” may on a narrow screen, doesn't push its input out of line.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: space.md },
  part: { flex: 1 },
  heading: { ...type.h3, marginTop: space.lg, marginBottom: space.sm },
})
