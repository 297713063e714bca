import { StyleSheet, Text, View } from 'react-native'

import { formatDate } from '@/core/format/dates'
import { countOf } from '@/core/format/figures'
import { readWholeNumber } from '@/core/format/money'
import { AmountField } from '@/core/ui/AmountField'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Choices } from '@/core/ui/Choices'
import { Field } from '@/core/ui/Field'
import { FieldRow } from '@/core/ui/FieldRow'
import { TextLink } from '@/core/ui/TextLink'
import { font, space, type } from '@/core/ui/theme'
import { EVENT_COLOR } from '@/entities/activity/looks'
import { EVENT_MAX_TIERS, EVENT_TIER_NAME_MAX } from '@/rules'

import { EARLY_DAYS, NEW_TIER, type TierEntry } from './entries'

const PERKS_MAX = 300

type TierEditorProps = {
  tiers: TierEntry[]
  onChange: (tiers: TierEntry[]) => void
  /** Tickets sold, by the id of their type. */
  sold?: Readonly<Record<string, number>>
}

/** The ticket types of an event: their names, prices and numbers. */
export function TierEditor({ tiers, onChange, sold = {} }: TierEditorProps) {
  return (
    <View style={styles.tiers}>
      {tiers.map((tier, index) => (
        <TierFields
          // New ones have no id, and stay in their order.
          key={tier.id ?? `new ${index}`}
          tier={tier}
          position={index + 1}
          sold={(tier.id && sold[tier.id]) || 0}
          onChange={(change) =>
            onChange(tiers.map((one) => (one === tier ? { ...tier, ...change } : one)))
          }
          onRemove={
            tiers.length > 1 ? () => onChange(tiers.filter((one) => one !== tier)) : undefined
          }
        />
      ))}
      {tiers.length < EVENT_MAX_TIERS ? (
        <Button
          variant="secondary"
          title="+ Add a ticket type"
          onPress={() => onChange([...tiers, NEW_TIER()])}
        />
      ) : null}
    </View>
  )
}

type TierFieldsProps = {
  tier: TierEntry
  position: number
  sold: number
  onChange: (change: Partial<TierEntry>) => void
  onRemove?: () => void
}

function TierFields({ tier, position, sold, onChange, onRemove }: TierFieldsProps) {
  const { name, price, quantity, perks, earlyDays, active, salesEndAt } = tier
  const isBelowSold = sold > 0 && (readWholeNumber(quantity) ?? 0) < sold
  return (
    <Card style={[styles.tier, !active && styles.stopped]}>
      <View style={styles.head}>
        <Text style={styles.heading}>
          {`TICKET TYPE ${position}${sold > 0 ? ` · ${sold} SOLD` : ''}`}
        </Text>
        {sold > 0 ? (
          <TextLink
            title={active ? 'Stop selling' : 'Sell again'}
            onPress={() => onChange({ active: !active })}
          />
        ) : onRemove ? (
          <TextLink
            title="Remove"
            danger
            label={`Remove ${name.trim() || 'ticket type'}`}
            onPress={onRemove}
          />
        ) : null}
      </View>
      <Field
        label="Name"
        placeholder="e.g. Regular, VIP, Gold, Early bird"
        maxLength={EVENT_TIER_NAME_MAX}
        value={name}
        onChangeText={(text) => onChange({ name: text })}
      />
      <FieldRow>
        <AmountField
          label="Price (KES)"
          placeholder="0 = free"
          maxLength={7}
          value={price}
          onChangeText={(text) => onChange({ price: text })}
        />
        <Field
          label="How many"
          placeholder="e.g. 100"
          keyboardType="number-pad"
          maxLength={4}
          value={quantity}
          onChangeText={(text) => onChange({ quantity: text })}
          error={isBelowSold ? `${sold} already sold` : undefined}
        />
      </FieldRow>
      <Field
        label="What’s included (optional)"
        placeholder="e.g. Front row, free drink, meet & greet"
        maxLength={PERKS_MAX}
        value={perks}
        onChangeText={(text) => onChange({ perks: text })}
      />
      <Choices
        label="Early-bird: stop selling…"
        values={[null, ...EARLY_DAYS]}
        labelOf={(days) =>
          days !== null
            ? `${countOf(days, 'day')} before`
            : salesEndAt && !earlyDays
              ? `Ends ${formatDate(salesEndAt)}`
              : 'Until the event'
        }
        color={EVENT_COLOR}
        selected={earlyDays}
        onPick={(days) => onChange({ earlyDays: days })}
      />
    </Card>
  )
}

const styles = StyleSheet.create({
  tiers: { gap: space.lg },
  tier: { gap: space.lg },
  stopped: { opacity: 0.6 },
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 32,
    marginBottom: -space.sm,
  },
  heading: { ...type.caption, flexShrink: 1, fontFamily: font.bold, color: EVENT_COLOR },
})
