import { Text } from 'react-native'

import { BarContent, BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Fields } from '@/core/ui/Fields'
import { Live } from '@/core/ui/Live'
import { Missing } from '@/core/ui/Missing'
import { PolicyChoice } from '@/core/ui/PolicyChoice'
import { colors, type } from '@/core/ui/theme'
import { groupOf, LISTING_DESCRIPTION_LENGTH, LISTING_TITLE_LENGTH, policiesFor } from '@/rules'

import { DearerNote } from '../../DearerNote'
import { asksFor, isDearer } from '../../detailsForm'
import { MembershipPrice } from '../../PriceField'
import { DepositChoice, InvoiceChoice, MinorsChoice } from '../../TermChoices'
import type { ManageTabProps } from '../manageTab'
import { BookingNotice, Capacity, MinimumHours } from './BookingChoices'
import { DetailPrices, type DetailPartProps } from './DetailPrices'
import { PassFields } from './PassFields'
import { useDetails, type Saved } from './useDetails'

const FROM_NOW_ON = 'Applies to new bookings.'

const SAVED: Record<Saved, { text: string; color: string }> = {
  saved: { text: '✓ Saved', color: colors.good },
  inReview: { text: '✓ Saved and sent for review', color: colors.good },
  notInReview: {
    text: 'Saved, but not sent for review yet: see above what is still needed.',
    color: colors.amber,
  },
}

/** Changes what a place is called, costs and asks of those who book it. */
export function Details({ listing, page, top }: ManageTabProps) {
  const { details, change, save, problem, busy, error, saved } = useDetails(listing)
  const { category, status } = listing
  const asks = asksFor(category)
  const parts = { listing, details, change }
  return (
    <>
      <BarContent scroll={page}>
        {top}
        <Words {...parts} />
        <DetailPrices {...parts} />
        {asks.hours ? <MinimumHours {...parts} /> : null}
        {asks.capacity ? <Capacity {...parts} /> : null}
        {asks.passes ? <PassFields {...parts} /> : null}
        {asks.membership ? (
          <MembershipPrice
            category={category}
            placeholder="—"
            more="They check in once a day."
            prices={details}
            change={change}
          />
        ) : null}
        <PolicyChoice
          policies={policiesFor(groupOf(category))}
          value={details.policy}
          onChange={(policy) => change({ policy })}
          note={FROM_NOW_ON}
        />
        {asks.deposit ? (
          <DepositChoice
            value={details.deposit}
            onChange={(deposit) => change({ deposit })}
            note={FROM_NOW_ON}
          />
        ) : null}
        <InvoiceChoice
          value={details.invoice}
          onChange={(invoice) => change({ invoice })}
          max={details.invoiceMax}
          onMax={(invoiceMax) => change({ invoiceMax })}
        />
        {asks.minors ? (
          <MinorsChoice value={details.minors} onChange={(minors) => change({ minors })} />
        ) : null}
        {asks.notice ? <BookingNotice {...parts} /> : null}
        <Card>
          <Text style={type.bodyS}>
            Category and map location can’t be changed — they’re what our team reviewed. Create a
            new listing to change them.
          </Text>
        </Card>
      </BarContent>
      <BottomBar>
        <ErrorText>{error}</ErrorText>
        <Missing>{problem}</Missing>
        {isDearer(listing, details) ? <DearerNote /> : null}
        {saved ? (
          <Live>
            <Text style={[type.note, { color: SAVED[saved].color }]}>{SAVED[saved].text}</Text>
          </Live>
        ) : null}
        <Button
          title={status === 'rejected' ? 'Save & resubmit for review' : 'Save changes'}
          loading={busy}
          disabled={problem !== undefined}
          onPress={save}
        />
      </BottomBar>
    </>
  )
}

const Words = ({ details, change }: DetailPartProps) => (
  <Fields>
    <Field
      label="Title"
      maxLength={LISTING_TITLE_LENGTH[1]}
      value={details.title}
      onChangeText={(title) => change({ title })}
    />
    <Field
      label="Description"
      multiline
      maxLength={LISTING_DESCRIPTION_LENGTH[1]}
      value={details.description}
      onChangeText={(description) => change({ description })}
    />
    <Field
      label="Address / directions"
      placeholder="e.g. Gate B, opposite the stadium"
      maxLength={500}
      value={details.address}
      onChangeText={(address) => change({ address })}
    />
  </Fields>
)
