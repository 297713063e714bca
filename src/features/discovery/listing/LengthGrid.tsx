import { memo } from 'react'
import { StyleSheet, View } from 'react-native'

import { useT } from '@/core/i18n/language'
import { Chip } from '@/core/ui/Chip'
import { Heading } from '@/core/ui/Heading'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'
import { useRenterPrice } from '@/entities/listing/useRenterPrice'
import { formatKes } from '@/rules'

import { priceOfDay } from './prices'
import type { PickerProps } from './SlotPicker'
import { lengthFits } from './slots'

/** How many hours to stay. */
export function LengthGrid({ table, choice, onChange, now }: PickerProps) {
  const t = useT()
  const { allIn } = useRenterPrice()
  const { listing, lengths } = table
  const { pricePerDay, pricePerHour } = listing
  const pick = (length: number) => onChange((before) => ({ ...before, length }))
  return (
    <View style={styles.section}>
      <Heading>{t('Duration')}</Heading>
      <View style={styles.grid}>
        {lengths.map((hours) => (
          <LengthChip
            key={hours}
            hours={hours}
            selected={hours === choice.length}
            disabled={!lengthFits(table, choice, hours, now)}
            onPick={pick}
          />
        ))}
      </View>
      {pricePerDay ? (
        <Prose style={type.caption}>
          {t(
            pricePerHour
              ? 'A day never costs more than {price} — book longer and the day price kicks in.'
              : '{price} for the day, however many hours you book.',
            { price: formatKes(allIn(priceOfDay(table, choice, pricePerDay, now), listing)) },
          )}
        </Prose>
      ) : null}
    </View>
  )
}

type LengthChipProps = {
  hours: number
  selected: boolean
  disabled: boolean
  onPick: (hours: number) => void
}

// Remembered by hand, as the hours of the day are: most stay the same from tap to tap.
const LengthChip = memo(function LengthChip({ hours, onPick, ...chip }: LengthChipProps) {
  const t = useT()
  return (
    <View style={styles.quarter}>
      <Chip
        label={hours === 1 ? t('1 hr') : t('{n} hrs', { n: hours })}
        onPress={() => onPick(hours)}
        {...chip}
      />
    </View>
  )
})

const styles = StyleSheet.create({
  section: { gap: space.sm },
  grid: { flexDirection: 'row', flexWrap: 'wrap', margin: -space.xs },
  quarter: { minWidth: '25%', padding: space.xs },
})
