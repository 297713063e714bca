import { StyleSheet, Text, View } from 'react-native'

import type { ManagedListing } from '@/core/api/records/listing'
import { pctLabel } from '@/core/format/figures'
import { unbroken } from '@/core/format/lines'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'
import { minuteLabel, NIGHT_PRICED_AT_MIN, type DateText, type PriceRule } from '@/rules'

import { holdsAtNight, keyOf, pricedBy, removeRule, ruleText, type Change } from './hoursForm'
import { PriceForm } from './PriceForm'
import { priceText } from './priceText'
import type { NewPrice } from './useNewPrice'

type PricesCardProps = {
  listing: ManagedListing
  rules: readonly PriceRule[]
  change: (change: Change) => void
  newPrice: NewPrice
  today: DateText
}

/** The hours, days or nights that cost more or less than usual. */
export const PricesCard = (props: PricesCardProps) => {
  const { listing, rules, change, newPrice, today } = props
  const byNight = pricedBy(listing) === 'nights'
  return (
    <Card style={styles.card}>
      <Heading>Peak & off-peak prices</Heading>
      <Text style={type.bodyS}>
        {`Your normal price is ${unbroken(priceText(listing))}. Charge more when you’re busy and less when you’re quiet.`}
      </Text>
      {rules.length === 0 ? <Text style={type.bodyS}>No special prices yet.</Text> : null}
      {rules.map((rule) => (
        <View key={keyOf(rule)} style={styles.rule}>
          <View style={styles.words}>
            <Text style={type.title}>
              {`${pctLabel(rule.adjustBps)} · ${priceText(listing, rule.adjustBps)}`}
            </Text>
            <Prose style={type.caption}>{ruleText(rule, byNight)}</Prose>
            {byNight && !holdsAtNight(rule) ? (
              <Prose style={styles.useless}>
                {`Changes no price: a night costs what holds at ${minuteLabel(NIGHT_PRICED_AT_MIN)}. Remove it, and add one for whole nights.`}
              </Prose>
            ) : null}
          </View>
          <Pressable
            role="button"
            aria-label="Remove price"
            hitSlop={8}
            onPress={() => change(removeRule(rule))}
            style={styles.remove}
          >
            <Text style={type.h3}>✕</Text>
          </Pressable>
        </View>
      ))}
      {newPrice.kind ? (
        <PriceForm kind={newPrice.kind} byNight={byNight} newPrice={newPrice} today={today} />
      ) : (
        <>
          <View style={styles.pair}>
            <AddButton title="+ Weekly price" onPress={() => newPrice.open('weekly')} />
            <AddButton title="+ Special date" onPress={() => newPrice.open('date')} />
          </View>
          {rules.some(({ kind }) => kind === 'holiday') ? null : (
            <AddButton title="+ Public holidays" onPress={() => newPrice.open('holiday')} />
          )}
        </>
      )}
    </Card>
  )
}

const AddButton = (button: { title: string; onPress: () => void }) => (
  <Button variant="secondary" style={styles.add} {...button} />
)

const styles = StyleSheet.create({
  card: { gap: space.md },
  rule: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    paddingTop: space.md,
    borderTopWidth: 1,
    borderTopColor: colors.border,
  },
  words: { flex: 1, gap: 2 },
  useless: { ...type.note, color: colors.amber },
  remove: { width: 36, minHeight: 36, alignItems: 'center', justifyContent: 'center' },
  // With large letters each gets a line of its own.
  pair: { flexDirection: 'row', flexWrap: 'wrap', gap: space.md },
  add: { flexGrow: 1, minHeight: 44, paddingHorizontal: space.md },
})
