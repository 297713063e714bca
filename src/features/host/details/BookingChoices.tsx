/*
 * Renders the choices about how a place is booked: shortest booking, how many at once, and how
 * long ahead. Each part shows a value from `details` and reports a new one through `change`,
 * keeping no state of its own. Hours and notice are numbers picked from chips, while capacity is
 * typed and stays text until it is sent.
 */
import { StyleSheet, Text, View } from 'react-native'

import { countOf } from '@/core/format'
import { Chip } from '@/core/ui/Chip'
import { space, type } from '@/core/ui/theme'
import {
  capacityLabel,
  defaultNoticeMinutes,
  groupOf,
  NOTICE_OPTIONS_MIN,
  noticeLabel,
  type ListingCategory,
} from '@/rules'

import type { DetailPartProps } from './DetailPrices'
import { CountField } from './PassFields'

/**
 * In hours. A stored minimum outside this list, such as 6, selects no chip and stays as it is
 * until one is pressed.
 */
const MINIMUM_HOURS = [1, 2, 3, 4]

type ChipsProps = {
  title: string
  /**
   * Must not repeat a number, as each option is also the React key of its chip.
   */
  options: readonly number[]
  labelOf: (option: number) => string
  value: number
  onChange: (option: number) => void
  caption?: string
}

const Chips = ({ title, options, labelOf, value, onChange, caption }: ChipsProps) => (
  <View style={styles.choice}>
    <Text style={type.label}>{title}</Text>
    <View style={styles.chips}>
      {options.map((option) => (
        <Chip
          key={option}
          label={labelOf(option)}
          selected={option === value}
          onPress={() => onChange(option)}
        />
      ))}
    </View>
    {caption ? <Text style={type.caption}>{caption}</Text> : null}
  </View>
)

export const MinimumHours = ({ details, change }: DetailPartProps) => (
  <Chips
    title="Minimum booking"
    options={MINIMUM_HOURS}
    labelOf={(hours) => countOf(hours, 'hr')}
    value={details.minimumHours}
    onChange={(minimumHours) => change({ minimumHours })}
  />
)

/**
 * An empty field is no error: `bodyOf` in detailsForm sends it as 1.
 */
export const Capacity = ({ listing: { category }, details, change }: DetailPartProps) => (
  <CountField
    label={capacityLabel(category)}
    hint={
      groupOf(category) === 'services'
        ? 'Chairs / staff: appointments at the same time'
        : 'How many renters can book the same hour'
    }
    value={details.capacity}
    onChangeText={(capacity) => change({ capacity })}
  />
)

/**
 * Zero means no notice and gets a text of its own. If 60 is chosen where the usual is 0, the
 * caption states the rule for 60 minutes and ends with “none” as the usual.
 */
function aboutNotice(category: ListingCategory, notice: number): string {
  const usual = defaultNoticeMinutes(category)
  const rule = notice
    ? `People must book at least ${noticeLabel(notice)} before the start.`
    : 'People can book right now when it’s free. You get an urgent alert (and a text) for bookings starting within the hour, so be ready to let them in.'
  if (notice === usual) return rule
  return `${rule} Usual for this kind of listing: ${usual ? noticeLabel(usual) : 'none'}.`
}

/**
 * Zero is a real option here, so it is labelled by hand, not through `noticeLabel`.
 */
export const Notice = ({ listing: { category }, details, change }: DetailPartProps) => (
  <Chips
    title="Booking notice"
    options={NOTICE_OPTIONS_MIN}
    labelOf={(minutes) => (minutes ? noticeLabel(minutes) : 'None')}
    value={details.notice}
    onChange={(notice) => change({ notice })}
    caption={aboutNotice(category, details.notice)}
  />
)

const styles = StyleSheet.create({
  choice: { gap: space.sm },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
})
