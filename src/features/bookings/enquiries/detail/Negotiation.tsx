/*
 * Turns the negotiation entries of an enquiry into one card, a block for each, in the order of the
 * array. Every entry is sent by its type to the renderer for a request, a quote or an event,
 * together with the enquiry itself. The enquiry is needed because its isOwner flag decides how the
 * two sides are named, so the same entries read correctly for either of them. Nothing here holds
 * state or sends anything; the output follows from the enquiry alone.
 */
import { StyleSheet, Text, View } from 'react-native'

import type {
  Enquiry,
  EventEntry,
  NegotiationEntry,
  QuoteEntry,
  RequestEntry,
} from '@/core/api/records/enquiry'
import { rangeText, whenText } from '@/core/format/dates'
import { countOf } from '@/core/format/figures'
import { unbroken } from '@/core/format/lines'
import { capitalised } from '@/core/format/names'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Prose } from '@/core/ui/Prose'
import { colors, radius, space, type } from '@/core/ui/theme'
import { formatKes } from '@/rules'

import { isCharter, otherSide } from '../enquiryText'
import { QuoteLines, validText } from './QuoteCard'

/** All that both sides have said, in its order. */
export function Negotiation({ e }: { e: Enquiry }) {
  // Covers a list that is absent as well as an empty one, so the caption never stands alone in a
  // card.
  if (!e.negotiation?.length) return null
  return (
    <Card style={styles.card}>
      <Caption>NEGOTIATION</Caption>
      {e.negotiation.map((entry, index) => (
        <Entry key={index} e={e} entry={entry} />
      ))}
    </Card>
  )
}

/**
 * The two checks narrow the union, so what reaches the last line is typed as an event. An entry
 * with an unknown type at run time would also end there, and would read as closed unless its kind
 * is a known one.
 */
function Entry({ e, entry }: { e: Enquiry; entry: NegotiationEntry }) {
  if (entry.type === 'request') return <Request e={e} entry={entry} />
  if (entry.type === 'quote') return <Quote e={e} entry={entry} />
  return <Happened e={e} entry={entry} />
}

/**
 * These two mirror each other. For an owner the names are "Renter" and "You"; for a renter they
 * are "You" and whatever otherSide gives, capitalised because it opens the phrase.
 */
const renterOf = ({ isOwner }: Enquiry) => (isOwner ? 'Renter' : 'You')
const ownerOf = (e: Enquiry) => (e.isOwner ? 'You' : capitalised(otherSide(e)))

function Request({ e, entry }: { e: Enquiry; entry: RequestEntry }) {
  // The times and guests come from the entry, not from the enquiry, so each request shows its own
  // figures. Only the word for the people depends on the enquiry.
  const { at, startDatetime, endDatetime, guests, message } = entry
  const people = countOf(guests, isCharter(e) ? 'passenger' : 'guest')
  return (
    <View style={styles.entry}>
      <Prose style={type.tag}>{`📨 ${renterOf(e)} asked · ${whenText(at)}`}</Prose>
      <Prose style={type.bodyS}>{`${rangeText(startDatetime, endDatetime)} · ${people}`}</Prose>
      {message ? <Text style={styles.said}>{`“${message}”`}</Text> : null}
    </View>
  )
}

/**
 * Typed as a Record over the states, so a state added to the type won't compile until it has a
 * look here. The color is for the label, the line for the border.
 */
const STATE: Record<QuoteEntry['state'], { label: string; color: string; line: string }> = {
  current: { label: 'CURRENT', color: colors.good, line: colors.success },
  accepted: { label: 'ACCEPTED ✓', color: colors.good, line: colors.success },
  replaced: { label: 'REPLACED', color: colors.muted, line: colors.border },
  expired: { label: 'EXPIRED', color: colors.muted, line: colors.border },
  closed: { label: 'CLOSED', color: colors.muted, line: colors.border },
}

function Quote({ e, entry }: { e: Enquiry; entry: QuoteEntry }) {
  const { at, version, amountCents, items, sameTime, notes, state } = entry
  // A state unknown to the type can still arrive at run time; without the fallback, reading
  // look.line would throw.
  const look = STATE[state] ?? STATE.closed
  // All three past states fade the box, but only a replaced quote has its price struck through as
  // well.
  const isPast = state === 'replaced' || state === 'expired' || state === 'closed'
  return (
    <View style={[styles.quote, { borderColor: look.line }, isPast && styles.past]}>
      <View style={styles.top}>
        <Prose style={[type.tag, styles.who]}>
          {`💬 ${ownerOf(e)} · quote${version > 1 ? ` v${version}` : ''} · ${whenText(at)}`}
        </Prose>
        <Text style={[type.micro, { color: look.color }]}>{look.label}</Text>
      </View>
      <Prose style={[type.h3, state === 'replaced' && styles.replaced]}>
        {formatKes(amountCents)}
      </Prose>
      <QuoteLines items={items} />
      {sameTime ? null : (
        <Prose style={styles.otherTime}>
          {`Proposed time: ${rangeText(entry.startDatetime, entry.endDatetime)}`}
        </Prose>
      )}
      {notes ? <Text style={type.bodyS}>{notes}</Text> : null}
      {state === 'accepted' ? null : <Text style={type.caption}>{validText(entry.expiresAt)}</Text>}
    </View>
  )
}

/**
 * Builds the headline without the time, which Happened appends. The message is used here only for
 * an acceptance, where it is shown as the booking; for other kinds Happened decides whether it
 * appears below.
 */
function eventText(e: Enquiry, { kind, quoteVersion, message }: EventEntry): string {
  // Carries its own leading space, so it can be appended directly. Version 2 gives "asked for
  // changes to v2" and "accepted v2"; a missing version or 0 gives an empty string, and the "to"
  // goes away with it.
  const version = quoteVersion ? ` v${quoteVersion}` : ''
  switch (kind) {
    case 'changes_requested':
      return `✏️ ${renterOf(e)} asked for changes${version && ` to${version}`}`
    case 'accepted':
      return `🤝 ${renterOf(e)} accepted${version}${message ? ` · booking ${unbroken(message)}` : ''}`
    case 'booked':
      return '✅ Booked and paid'
    case 'declined':
      return `⛔ ${ownerOf(e)} declined`
    case 'withdrawn':
      return `⛔ ${renterOf(e)} withdrew the enquiry`
    // Takes the kind "closed" and any kind not listed above.
    default:
      return '⛔ Closed'
  }
}

function Happened({ e, entry }: { e: Enquiry; entry: EventEntry }) {
  // A message gets its own line for three kinds only: quoted for requested changes, plain for a
  // closed enquiry, and for a declined one only if the viewer is the owner, since that reason is
  // private.
  const { kind, message, at } = entry
  return (
    <View style={styles.entry}>
      <Prose style={type.tag}>{`${eventText(e, entry)} · ${whenText(at)}`}</Prose>
      {message && kind === 'changes_requested' ? (
        <Text style={styles.said}>{`“${message}”`}</Text>
      ) : message && kind === 'closed' ? (
        <Text style={type.bodyS}>{message}</Text>
      ) : message && kind === 'declined' && e.isOwner ? (
        <Text style={type.bodyS}>{`Your private reason: ${message}`}</Text>
      ) : null}
    </View>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.lg },
  entry: { gap: space.xs },
  quote: { gap: space.xs, padding: space.md, borderWidth: 1, borderRadius: radius.md },
  past: { opacity: 0.75 },
  top: { flexDirection: 'row', alignItems: 'flex-start', gap: space.sm },
  who: { flex: 1 },
  replaced: { textDecorationLine: 'line-through' },
  said: { ...type.bodyS, fontStyle: 'italic' },
  otherTime: { ...type.bodyS, color: colors.amber },
})
