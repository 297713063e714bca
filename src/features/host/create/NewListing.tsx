import { StyleSheet, Text, View } from 'react-native'

import { useKeptForm } from '@/core/forms/useKeptForm'
import { LocateButton } from '@/core/map/LocateButton'
import { BarContent, BarPage, BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Fields } from '@/core/ui/Fields'
import { Live } from '@/core/ui/Live'
import { Missing } from '@/core/ui/Missing'
import { PolicyChoice } from '@/core/ui/PolicyChoice'
import { space, type } from '@/core/ui/theme'
import {
  groupOf,
  LISTING_DESCRIPTION_LENGTH,
  LISTING_TITLE_LENGTH,
  type ListingGroup,
  policiesFor,
} from '@/rules'

import { DepositChoice, hasDepositChoice, InvoiceChoice, MinorsChoice } from '../TermChoices'
import { CapacityField } from './CapacityField'
import { missingFrom, NOTHING_TYPED, policyOf } from './draft'
import { FeeLine } from './FeeLine'
import { KindPicker } from './KindPicker'
import { CharterNote, PriceFields, type DraftPartProps } from './PriceFields'
import { useCreateListing } from './useCreateListing'

const NEXT: Partial<Record<ListingGroup, string>> = {
  stays: 'Next: guests, rules & access →',
  services: 'Next: where you work & menu →',
  aircraft: 'Next: operator papers →',
}

/** The one form for whatever can be booked. What is particular to its kind is asked afterwards. */
export function NewListing() {
  const [draft, change] = useKeptForm('listing', NOTHING_TYPED)
  const { submit, busy, error } = useCreateListing()

  const { category } = draft
  const group = groupOf(category)
  const missing = missingFrom(draft)
  const parts = { draft, change }
  /** Seats come before the price of a flight, the number of places after their price. */
  const countsFirst = group === 'aircraft'
  return (
    <BarPage>
      <BarContent locked={busy}>
        <KindPicker value={category} onChange={(kind) => change({ category: kind })} />
        <Words {...parts} />
        {countsFirst ? (
          <View>
            <CharterNote />
            <View style={styles.below}>
              <CapacityField {...parts} />
            </View>
          </View>
        ) : null}
        <PriceFields {...parts} />
        <FeeLine draft={draft} />
        {countsFirst ? null : <CapacityField {...parts} />}
        <PolicyChoice
          policies={policiesFor(group)}
          value={policyOf(draft)}
          onChange={(policy) => change({ policy })}
        />
        {hasDepositChoice(category) ? (
          <DepositChoice value={draft.deposit} onChange={(deposit) => change({ deposit })} />
        ) : null}
        <InvoiceChoice
          value={draft.invoice}
          onChange={(invoice) => change({ invoice })}
          max={draft.invoiceMax}
          onMax={(invoiceMax) => change({ invoiceMax })}
        />
        {group === 'sports' ? (
          <MinorsChoice value={draft.minors} onChange={(minors) => change({ minors })} />
        ) : null}
        <Location {...parts} />
        <Text style={styles.note}>
          Listings are reviewed before they go live. You need a verified ID to list.
        </Text>
      </BarContent>
      <BottomBar>
        <ErrorText>{error}</ErrorText>
        <Missing>{draft !== NOTHING_TYPED && missing}</Missing>
        <Button
          title={NEXT[group] ?? 'Next: add photos →'}
          loading={busy}
          disabled={missing !== undefined}
          onPress={() => void submit(draft)}
        />
      </BottomBar>
    </BarPage>
  )
}

const Words = ({ draft, change }: DraftPartProps) => (
  <Fields>
    <Field
      label="Title *"
      placeholder="e.g. Ridgeways Astroturf A"
      maxLength={LISTING_TITLE_LENGTH[1]}
      value={draft.title}
      onChangeText={(title) => change({ title })}
    />
    <Field
      label="Description *"
      placeholder={`Surface, facilities, rules… (at least ${LISTING_DESCRIPTION_LENGTH[0]} characters)`}
      multiline
      maxLength={LISTING_DESCRIPTION_LENGTH[1]}
      value={draft.description}
      onChangeText={(description) => change({ description })}
    />
    <Field
      label="Address / landmark"
      placeholder="e.g. Ridgeways Sports Complex, gate B"
      value={draft.address}
      onChangeText={(address) => change({ address })}
    />
  </Fields>
)

function Location({ draft: { category, pin }, change }: DraftPartProps) {
  const where =
    groupOf(category) === 'aircraft'
      ? 'Pin the airport or airstrip it flies from — stand there and use your current location.'
      : 'Stand at the entrance and use your current location.'
  return (
    <Card style={styles.card}>
      <Text style={type.title}>📍 Location</Text>
      <Live>
        <Text style={type.bodyS}>
          {pin ? `Pinned at ${pin.lat.toFixed(5)}, ${pin.lng.toFixed(5)}` : where}
        </Text>
      </Live>
      <LocateButton
        title={pin ? 'Re-pin to my location' : 'Use my current location'}
        refused="Location permission is needed to pin your listing."
        onLocated={(here) => change({ pin: here })}
      />
    </Card>
  )
}

const styles = StyleSheet.create({
  below: { marginTop: space.lg },
  card: { gap: space.sm },
  note: { ...type.caption, textAlign: 'center' },
})
