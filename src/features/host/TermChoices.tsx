import { StyleSheet, View } from 'react-native'

import { AmountField } from '@/core/ui/AmountField'
import { Choices } from '@/core/ui/Choices'
import { space } from '@/core/ui/theme'
import { ToggleCard } from '@/core/ui/Toggle'
import {
  COMPANY_INVOICE_NET_DAYS,
  DEPOSIT_GROUPS,
  groupOf,
  type ListingCategory,
  TEEN_AGES,
} from '@/rules'

/** Whether the owner of such a place decides about a deposit at all. */
export const hasDepositChoice = (category: ListingCategory): boolean =>
  DEPOSIT_GROUPS.includes(groupOf(category))

type ChoiceProps = { value: boolean; onChange: (value: boolean) => void }

type EitherProps = ChoiceProps & { title: string; yes: string; no: string; caption: string }

const Either = ({ title, yes, no, caption, value, onChange }: EitherProps) => (
  <Choices
    label={title}
    values={[true, false]}
    labelOf={(isYes) => (isYes ? yes : no)}
    selected={value}
    onPick={onChange}
    caption={caption}
  />
)

const DEPOSIT =
  'ZUVO holds a refundable deposit, sized by the renter’s ZUVO Score and the booking. It pays the first part of any damage and comes back to the renter after a clean return.'
const NO_DEPOSIT =
  'More renters book listings with no deposit. You cover the first part of any damage yourself — up to what the deposit would have been; ZUVO protection pays above that. Renters with a Warning ZUVO Score still pay one.'

export const DepositChoice = ({ note, ...choice }: ChoiceProps & { note?: string }) => (
  <Either
    {...choice}
    title="Refundable deposit"
    yes="Hold a deposit"
    no="No deposit"
    caption={[choice.value ? DEPOSIT : NO_DEPOSIT, note].filter(Boolean).join(' ')}
  />
)

const ON_INVOICE = `Companies ZUVO has credit-checked can book on account. You’re paid once the company pays its ZUVO invoice (sent twice a month, due in ${COMPANY_INVOICE_NET_DAYS} days) — so payouts for these come later. No deposit is held; any damage goes on the company’s invoice.`
const UPFRONT = 'Everyone pays when they book (companies too, from their prepaid wallet).'

type InvoiceChoiceProps = ChoiceProps & {
  /** The largest booking on invoice, as it is typed. */
  max: string
  onMax: (text: string) => void
}

export const InvoiceChoice = ({ max, onMax, ...choice }: InvoiceChoiceProps) => (
  <View style={styles.choice}>
    <Either
      {...choice}
      title="Company invoices"
      yes="Accept company invoices"
      no="Pay upfront only"
      caption={choice.value ? ON_INVOICE : UPFRONT}
    />
    {choice.value ? (
      <AmountField
        label="Largest booking on invoice (KES, optional)"
        placeholder="No cap"
        hint="Bigger bookings must be paid upfront."
        value={max}
        onChangeText={onMax}
      />
    ) : null}
  </View>
)

export const MinorsChoice = ({ value, onChange }: ChoiceProps) => (
  <ToggleCard
    title="Welcome teens on their own?"
    text={`Teens aged ${TEEN_AGES} on a parent’s ZUVO Family account can book here without an adult — the parent pays, and you see “Under 18” on their bookings. Only if your place is safe and supervised for them. You can change this any time.`}
    label="Welcome teens on their own"
    value={value}
    onChange={onChange}
  />
)

const styles = StyleSheet.create({
  choice: { gap: space.sm },
})
