import { useRef } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { formatDate } from '@/core/format/dates'
import { useT } from '@/core/i18n/language'
import { Chip } from '@/core/ui/Chip'
import { space } from '@/core/ui/theme'
import { HOUR_MS } from '@/rules'

import { daysOnOffer } from './slots'

type DayStripProps = { now: number; selected: number; onPick: (day: number) => void }

/** The days on offer, side by side. It opens at the selected one. */
export function DayStrip({ now, selected, onPick }: DayStripProps) {
  const t = useT()
  const strip = useRef<ScrollView>(null)
  const nameOf = (day: number, index: number) =>
    index === 0 ? t('Today') : index === 1 ? t('Tomorrow') : formatDate(day + 12 * HOUR_MS)

  return (
    <ScrollView
      ref={strip}
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.bleed}
      contentContainerStyle={styles.days}
    >
      {daysOnOffer(now).map((day, index) => (
        <View
          key={day}
          onLayout={({ nativeEvent: { layout } }) =>
            day === selected && strip.current?.scrollTo({ x: layout.x - 120, animated: false })
          }
        >
          <Chip
            label={nameOf(day, index)}
            selected={day === selected}
            onPress={() => onPick(day)}
          />
        </View>
      ))}
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  // From edge to edge of the screen.
  bleed: { marginHorizontal: -space.lg },
  days: { gap: space.sm, paddingHorizontal: space.lg },
})
