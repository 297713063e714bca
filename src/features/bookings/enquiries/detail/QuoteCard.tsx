/*
 * Shows the current quote with its price, its items and, where the owner proposed one, a different
 * time beside the time asked for. The item rows and the validity text are exported because the
 * negotiation list shows its quotes with them too.
 */
import { StyleSheet, Text } from 'react-native'

import type { Enquiry, EnquiryQuote } from '@/core/api/records/enquiry'
import { formatDate, formatTime, rangeText } from '@/core/format/dates'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Notice } from '@/core/ui/Notice'
import { Prose } from '@/core/ui/Prose'
import { Row } from '@/core/ui/Row'
import { colors, space, type } from '@/core/ui/theme'
import { formatKes, type QuoteItem } from '@/rules'

/** What costs something. "Chairs, KES 0" only tells the owner that they thought of it. */
export const QuoteLines = ({ items }: { items: readonly QuoteItem[] }) =>
  items
    .filter(({ amountCents }) => amountCents > 0)
    .map(({ label, amountCents }, index) => (
      <Row key={index} label={label} value={formatKes(amountCents)} />
    ))

export const validText = (until: string) => `Valid until ${formatDate(until)} ${formatTime(until)}`

/** The current quote. */
export function QuoteCard({ e, quote }: { e: Enquiry; quote: EnquiryQuote }) {
  // A start and an end on the quote mean that another time is proposed; both are needed for the
  // notice. The pointer to earlier quotes looks for a different version in the history, so a
  // history holding only this quote doesn't trigger it: version 1 with [1] shows nothing, version
  // 2 with [1, 2] does.
  const { version, amountCents, items, notes, startDatetime, endDatetime, expiresAt } = quote
  return (
    <Card style={[styles.card, e.status === 'quoted' && styles.open]}>
      <Caption>{version > 1 ? `UPDATED QUOTE · v${version}` : 'QUOTE'}</Caption>
      <Prose style={type.amount}>{formatKes(amountCents)}</Prose>
      <QuoteLines items={items} />
      {startDatetime && endDatetime ? (
        <Notice
          inset
          tone="amber"
          caption="DIFFERENT TIME PROPOSED"
          text={rangeText(startDatetime, endDatetime)}
        >
          <Prose style={type.caption}>
            {`You asked for ${rangeText(e.startDatetime, e.endDatetime)}`}
          </Prose>
        </Notice>
      ) : null}
      {notes ? <Text style={type.body}>{notes}</Text> : null}
      {/* Once it is accepted, its time is held for less long than that. */}
      {e.status === 'quoted' ? <Text style={type.caption}>{validText(expiresAt)}</Text> : null}
      {e.quoteHistory.some((one) => one.version !== version) ? (
        <Text style={type.caption}>Earlier quotes and requests are in the negotiation below.</Text>
      ) : null}
    </Card>
  )
}

/**
 * The tint is applied only while the status is "quoted", that is, while the quote waits for an
 * answer.
 */
const styles = StyleSheet.create({
  card: { gap: space.sm },
  open: { backgroundColor: colors.forestTint },
})
