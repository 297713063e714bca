import { useLocalSearchParams } from 'expo-router'
import { useRef } from 'react'
import { ScrollView, StyleSheet, Text } from 'react-native'

import type { Dispute } from '@/core/api/records/dispute'
import type { RefundShare } from '@/core/api/records/payment'
import { dateAndTime } from '@/core/format/dates'
import { joined, unbroken } from '@/core/format/lines'
import { useQueryInFront } from '@/core/nav/useQueryInFront'
import { useAuth } from '@/core/session/AuthProvider'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Divider } from '@/core/ui/Divider'
import { Heading } from '@/core/ui/Heading'
import { LoadState } from '@/core/ui/LoadState'
import { Notice } from '@/core/ui/Notice'
import { Prose } from '@/core/ui/Prose'
import { Row } from '@/core/ui/Row'
import { Screen } from '@/core/ui/Screen'
import { colors, space, type } from '@/core/ui/theme'
import { isPartyTo } from '@/entities/booking/isPartyTo'
import { formatKes } from '@/rules'

import { Bubble } from './Bubble'
import { Composer } from './Composer'
import { EvidencePack } from './EvidencePack'
import { OpsDecision } from './OpsDecision'
import { disputeQuery } from './queries'
import { decisionLabel, disputeStatus, disputeTypeLabel } from './words'

/** One dispute, for both sides and for ZUVO: what is known, said and decided. */
export function DisputeDetail() {
  const { id } = useLocalSearchParams<{ id: string }>()
  const dispute = useQueryInFront(disputeQuery(id))
  return <LoadState query={dispute}>{(found) => <Opened dispute={found} />}</LoadState>
}

function Opened({ dispute }: { dispute: Dispute }) {
  const { me } = useAuth()
  const { status, decision, evidence, messages, booking } = dispute
  const isOpen = status !== 'resolved'
  const isParty = isPartyTo(me, booking)

  const scroll = useRef<ScrollView>(null)
  const newest = messages.at(-1)
  const ownNewest = newest?.authorId === me?.id ? newest?.id : undefined
  const shownOwn = useRef(ownNewest)
  /** People see what they have just sent, below all the evidence. */
  const showOwn = () => {
    if (ownNewest && ownNewest !== shownOwn.current) scroll.current?.scrollToEnd()
    shownOwn.current = ownNewest
  }

  return (
    <Screen scroll={false} padded={false} edges={['bottom']} background={colors.page}>
      {/* The decision stands at the top. */}
      <ScrollView
        key={isOpen ? 'open' : 'decided'}
        ref={scroll}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.page}
        onContentSizeChange={showOwn}
      >
        <Head dispute={dispute} />
        {!isOpen && decision ? <Decision dispute={dispute} decision={decision} /> : null}
        {evidence ? <EvidencePack evidence={evidence} bookingId={booking.id} /> : null}
        <Heading>Conversation</Heading>
        {messages.map((message) => (
          <Bubble key={message.id} message={message} isOwn={message.authorId === me?.id} />
        ))}
        {isOpen && !isParty ? <OpsDecision dispute={dispute} /> : null}
      </ScrollView>
      {isOpen ? <Composer dispute={dispute} isParty={isParty} /> : null}
    </Screen>
  )
}

function Head({ dispute }: { dispute: Dispute }) {
  const { status, slaBreached, slaDeadline, booking, claimedAmount } = dispute
  const isOpen = status !== 'resolved'
  const { label, color } = disputeStatus(status)
  return (
    <Card style={styles.card}>
      <Caption color={color}>{`${label}${slaBreached && isOpen ? ' · OVERDUE' : ''}`}</Caption>
      <Heading size="h2">{disputeTypeLabel(dispute.type)}</Heading>
      <Prose style={type.bodyS}>
        {joined(booking.listing?.title, unbroken(booking.bookingRef))}
      </Prose>
      <Text style={styles.ref}>{dispute.disputeRef}</Text>
      {claimedAmount > 0 || isOpen ? <Divider /> : null}
      {claimedAmount > 0 ? <Row label="Claimed" value={formatKes(claimedAmount)} /> : null}
      {isOpen ? <Row label="Decision expected by" value={dateAndTime(slaDeadline)} /> : null}
    </Card>
  )
}

/** What a company or relative paid may go back to a card, to M-Pesa or off an invoice. */
const isWallets = ({ to }: RefundShare) => to === 'wallet' || to === 'teammates'

type DecisionProps = { dispute: Dispute; decision: NonNullable<Dispute['decision']> }

function Decision({ dispute, decision }: DecisionProps) {
  const { decisionNotes, renterRefund, ownerPayment, depositUsed, poolCost, booking } = dispute
  const amounts: [string, number][] = [
    ['Refund to renter', renterRefund],
    ['Compensation to owner', ownerPayment],
    ['Paid from deposit', depositUsed],
    ['Paid by ZUVO protection', poolCost],
  ]
  return (
    <Notice tone="green" title={decisionLabel(decision)} text={decisionNotes ?? undefined}>
      {amounts
        .filter(([, cents]) => cents > 0)
        .map(([label, cents]) => (
          <Row key={label} label={label} value={formatKes(cents)} />
        ))}
      <Text style={type.caption}>
        {booking.refundedTo?.every(isWallets)
          ? 'Money has been settled to ZUVO wallets.'
          : 'Money has been settled.'}
      </Text>
    </Notice>
  )
}

const styles = StyleSheet.create({
  page: { gap: space.lg, padding: space.lg },
  card: { gap: space.xs },
  ref: { ...type.caption, fontFamily: 'monospace' },
})
