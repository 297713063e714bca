import { Text, View } from 'react-native'

import type { PersonalInsights } from '@/core/api/records/figures'
import { Bar } from '@/core/ui/Bar'
import { Card } from '@/core/ui/Card'
import { Columns } from '@/core/ui/Columns'
import { Heading } from '@/core/ui/Heading'
import { Meter } from '@/core/ui/Meter'
import { Prose } from '@/core/ui/Prose'
import { colors, type } from '@/core/ui/theme'
import { formatKes } from '@/rules'

import { DAYS, indexOfMost, TIMES, weekText } from './insightsText'
import { styles } from './styles'

/** On which days and at what time of day somebody goes out. */
export function HabitCards({ weekdays, byDay, byTimeOfDay }: PersonalInsights) {
  const { percent, text } = weekText(weekdays)
  const busiest = indexOfMost(byDay)
  const counts = TIMES.map(({ key }) => byTimeOfDay[key])
  const usual = indexOfMost(counts)
  return (
    <>
      <Card style={styles.card}>
        <Heading>Weekdays vs weekends</Heading>
        <Text style={type.body}>{text}</Text>
        <Meter value={percent} of={100} color={colors.ink} ground={colors.forestTint} height={10} />
        <View style={styles.ends}>
          <View style={styles.end}>
            <Text style={type.label}>Weekends · {weekdays.weekend}</Text>
            <Prose style={type.caption}>{formatKes(weekdays.weekendSpentCents)}</Prose>
          </View>
          <View style={styles.end}>
            <Text style={type.label}>Weekdays · {weekdays.weekday}</Text>
            <Prose style={type.caption}>{formatKes(weekdays.weekdaySpentCents)}</Prose>
          </View>
        </View>
      </Card>

      <Card style={styles.card}>
        <Heading>Busiest days</Heading>
        <Text style={type.body}>{DAYS[busiest]} are your busiest day.</Text>
        <Columns
          columns={DAYS.map((name, day) => {
            const count = byDay[day] ?? 0
            return {
              key: name,
              label: name.charAt(0),
              top: count === 0 ? '' : String(count),
              value: count,
              told: `${name}: ${count}`,
            }
          })}
          chosen={busiest}
        />
      </Card>

      <Card style={styles.card}>
        <Heading>Time of day</Heading>
        <Text style={type.body}>You usually go in the {TIMES[usual]?.label.toLowerCase()}.</Text>
        {TIMES.map(({ key, label, hint }, index) => (
          <Bar
            key={key}
            label={label}
            hint={hint}
            value={byTimeOfDay[key]}
            most={Math.max(1, ...counts)}
            highlighted={index === usual}
            text={String(byTimeOfDay[key])}
          />
        ))}
      </Card>
    </>
  )
}

/** What somebody goes out for, and where to again and again. */
export function FavouriteCards({ categories, places }: PersonalInsights) {
  return (
    <>
      {categories.length > 0 ? (
        <Card style={styles.card}>
          <Heading>Top categories</Heading>
          {categories.map(({ name, count, spentCents }, index) => (
            <Bar
              key={name}
              label={name}
              hint={spentCents === 0 ? 'Free' : formatKes(spentCents)}
              value={count}
              most={Math.max(1, ...categories.map((one) => one.count))}
              highlighted={index === 0}
              text={`${count}×`}
            />
          ))}
        </Card>
      ) : null}
      {places.length > 0 ? (
        <Card style={styles.card}>
          <Heading>Your regulars</Heading>
          {places.map(({ name, count }, index) => (
            <View key={name} accessible style={styles.ends}>
              <Text numberOfLines={2} style={[type.body, styles.end]}>
                {index + 1}. {name}
              </Text>
              <Text style={type.label}>{count}×</Text>
            </View>
          ))}
        </Card>
      ) : null}
    </>
  )
}
