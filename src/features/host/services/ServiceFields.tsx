import { StyleSheet } from 'react-native'

import { percentOf, shortHours } from '@/core/format/figures'
import { readAmount } from '@/core/format/money'
import { AmountField } from '@/core/ui/AmountField'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Choices } from '@/core/ui/Choices'
import { Field } from '@/core/ui/Field'
import { space } from '@/core/ui/theme'
import {
  providerFeeFor,
  SERVICE_BALANCE_DUE_BEFORE_MS,
  SERVICE_DELIVERY_CONFIRM_MS,
  SERVICE_NAME_MAX,
  SERVICE_PROVIDER_FEE_BPS,
  serviceDurationLabel,
  type ServiceWhere,
  formatKes,
} from '@/rules'

import { takesDeposit, type ItemDraft } from './menu'

const MINUTES = [15, 30, 45, 60, 90, 120, 180, 240, 300, 360, 480, 720]
const DEPOSITS = [null, 20, 30, 50]
const DELIVERIES = [null, 3, 7, 14, 30]
const DETAILS_MAX = 300
const WHERE: Record<ServiceWhere, string> = {
  shop: 'At my place',
  home: 'At theirs',
  both: 'Either',
}

type ServiceFieldsProps = {
  item: ItemDraft
  places: readonly ServiceWhere[]
  onChange: (part: Partial<ItemDraft>) => void
  onRemove: () => void
}

/** One service on the menu. */
export function ServiceFields({ item, places, onChange, onRemove }: ServiceFieldsProps) {
  const cents = readAmount(item.price) ?? 0
  return (
    <Card style={styles.card}>
      <Field
        label="Service"
        placeholder="e.g. Fade + beard"
        maxLength={SERVICE_NAME_MAX}
        value={item.name}
        onChangeText={(name) => onChange({ name })}
      />
      <AmountField
        label="Price (KES)"
        placeholder="500"
        maxLength={7}
        value={item.price}
        onChangeText={(price) => onChange({ price })}
        hint={
          cents > 0
            ? `You get ${formatKes(cents - providerFeeFor(cents))} after ZUVO’s ${percentOf(SERVICE_PROVIDER_FEE_BPS)}`
            : undefined
        }
      />
      <Choices
        label="Takes"
        values={MINUTES}
        labelOf={serviceDurationLabel}
        selected={item.durationMin}
        onPick={(durationMin) => onChange({ durationMin })}
      />
      {places.length > 1 ? (
        <Choices
          label="Where"
          values={places}
          labelOf={(where) => WHERE[where]}
          selected={item.where}
          onPick={(where) => onChange({ where })}
        />
      ) : null}
      {takesDeposit(item) ? (
        <Choices
          label="Deposit to book"
          values={DEPOSITS}
          labelOf={(percent) => (percent === null ? 'Pay in full' : `${percent}%`)}
          selected={item.depositPercent}
          onPick={(depositPercent) => onChange({ depositPercent })}
          caption={
            item.depositPercent === null
              ? undefined
              : `The rest is due ${shortHours(SERVICE_BALANCE_DUE_BEFORE_MS)} before. Not paid in time: cancelled, and you keep the deposit (less ${percentOf(SERVICE_PROVIDER_FEE_BPS)}).`
          }
        />
      ) : null}
      <Choices
        label="Delivered afterwards (photos, edits)?"
        values={DELIVERIES}
        labelOf={(days) => (days === null ? 'Nothing to deliver' : `Within ${days} days`)}
        selected={item.deliveryDays}
        onPick={(deliveryDays) => onChange({ deliveryDays })}
        caption={
          item.deliveryDays === null
            ? undefined
            : `You’re paid once you mark it delivered (${shortHours(SERVICE_DELIVERY_CONFIRM_MS)} later, or sooner if the customer confirms).`
        }
      />
      <Field
        label="Details (optional)"
        placeholder="What’s included"
        maxLength={DETAILS_MAX}
        value={item.details}
        onChangeText={(details) => onChange({ details })}
      />
      <Button
        variant="text"
        title="Remove"
        aria-label={`Remove ${item.name.trim() || 'service'}`}
        onPress={onRemove}
      />
    </Card>
  )
}

const styles = StyleSheet.create({ card: { gap: space.lg } })
