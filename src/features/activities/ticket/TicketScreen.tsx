import { useQuery, useQueryClient } from '@tanstack/react-query'
import { router, useLocalSearchParams } from 'expo-router'
import { useEffect } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import type { AdventureTicket } from '@/core/api/records/ticket'
import { refresh } from '@/core/cache/refresh'
import { formatTime, rangeText, whenText } from '@/core/format/dates'
import { unbroken } from '@/core/format/lines'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { ErrorText } from '@/core/ui/ErrorText'
import { Heading } from '@/core/ui/Heading'
import { Live } from '@/core/ui/Live'
import { LoadState } from '@/core/ui/LoadState'
import { Prose } from '@/core/ui/Prose'
import { QrCode } from '@/core/ui/QrCode'
import { Screen } from '@/core/ui/Screen'
import { colors, emoji, space, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { spotNoun, ticketStatus, typeIcon } from '@/entities/activity/looks'
import { adventureQuery, myTicketsQuery, ticketQuery } from '@/entities/activity/queries'
import { addToCalendar, shareAdventure } from '@/entities/activity/sharing'
import { ChatButton } from '@/entities/chat/ChatButton'
import { WaitsForApproval } from '@/entities/payment/WaitsForApproval'
import { WalletButton } from '@/entities/payment/WalletButton'

import { useActivityPayers } from '../pay/useActivityPayment'
import { CancelTicket } from './CancelTicket'
import { PayTicket } from './PayTicket'
import { placesText } from './placesText'
import { RateAdventure } from './RateAdventure'
import { Money, Place } from './TicketFacts'
import { isHeld, useTicketPayment } from './useTicketPayment'
import { WhyNotGoing } from './WhyNotGoing'

const CLOCK_MS = 30_000

/** One person's place on a date of an activity, for them and their group. */
export function TicketScreen() {
  const { id } = useLocalSearchParams<{ id: string }>()
  const client = useQueryClient()
  const ticket = useQuery({
    ...ticketQuery(id),
    // On a new phone it has never been open, and at the door there may be no connection.
    initialData: () => client.getQueryData(myTicketsQuery.queryKey)?.find((one) => one.id === id),
    initialDataUpdatedAt: 0,
  })
  useReloadOnFocus(ticket)
  return (
    <Screen edges={['bottom']} background={colors.page} onRefresh={ticket.refetch}>
      <LoadState query={ticket}>{(found) => <Ticket ticket={found} />}</LoadState>
    </Screen>
  )
}

function Ticket({ ticket }: { ticket: AdventureTicket }) {
  const now = useNow(CLOCK_MS)
  const { id, status, adventure, session, checkedInAt, review, canReview } = ticket
  const { inChat = status === 'confirmed' || session.sessionStatus === 'cancelled' } = ticket
  const isAhead = Date.parse(session.startAt) > now && session.sessionStatus === 'scheduled'
  // Nobody is let in any more: what is left is to say how it was.
  const isOver = canReview || review !== null || Date.parse(session.endAt) <= now
  const isHeldNow = isHeld(ticket, now)
  const hasRunOut = !isHeldNow && (status === 'pending_payment' || status === 'offered')
  const client = useQueryClient()
  useEffect(() => {
    // It has gone back by now, or its money came at the last moment.
    if (hasRunOut) void refresh(client, 'activity')
  }, [hasRunOut, client])
  // Then it is the link that people come for.
  const isOnline = adventure.attendance === 'online'
  return (
    <View style={styles.page}>
      <Head ticket={ticket} />
      {isOnline ? <Place ticket={ticket} /> : null}
      {ticket.qr && !isOver ? <Code ticket={ticket} qr={ticket.qr} /> : null}
      {status === 'confirmed' && isAhead ? <Plans ticket={ticket} /> : null}
      {canReview && !review ? <RateAdventure ticketId={id} /> : null}
      {review ? (
        <Card>
          <Text style={type.title}>{`Your review · ${'★'.repeat(review.rating)}`}</Text>
          {review.comment ? <Text style={type.body}>{review.comment}</Text> : null}
        </Card>
      ) : null}
      {ticket.withPass ? <PassLine ticket={ticket} /> : null}
      <WhyNotGoing ticket={ticket} isAhead={isAhead} />
      {!isHeldNow ? null : ticket.waitsForApproval ? (
        <WaitsForApproval what="Your place" until={ticket.holdExpiresAt} />
      ) : (
        <Payment ticket={ticket} />
      )}
      {isOnline ? null : <Place ticket={ticket} />}
      <Money ticket={ticket} />
      {inChat ? (
        <ChatButton
          kind="adventure_session"
          id={session.sessionId}
          title="Group chat — host & everyone going"
        />
      ) : null}
      <Button
        variant="secondary"
        title={adventure.kind === 'event' ? 'See the event' : 'See the adventure'}
        onPress={() => router.push({ pathname: '/adventure/[id]', params: { id: adventure.id } })}
      />
      {isAhead && !checkedInAt && status !== 'cancelled' && status !== 'expired' ? (
        <CancelTicket ticket={ticket} />
      ) : null}
    </View>
  )
}

/** What has let somebody in without paying. */
function PassLine({ ticket: { packClass, status } }: { ticket: AdventureTicket }) {
  if (packClass === 'used' && status === 'cancelled') {
    return (
      <Text style={type.body}>You gave this class up too late for it to go back on your pack.</Text>
    )
  }
  const words = !packClass
    ? '🎟️ Joined with your monthly pass'
    : packClass === 'used'
      ? '🎫 Joined with your class pack'
      : '🎫 This class is back on your pack'
  return <Text style={styles.good}>{words}</Text>
}

function Head({ ticket }: { ticket: AdventureTicket }) {
  const { status, checkedInAt, adventure, session, ticketRef } = ticket
  const { label, color } = ticketStatus(status)
  return (
    <Card style={styles.card}>
      <Live>
        <Text style={[type.tag, { color }]}>{`${label}${checkedInAt ? ' · CHECKED IN' : ''}`}</Text>
      </Live>
      <View style={styles.title}>
        <Text style={emoji(24)}>{typeIcon(adventure.type)}</Text>
        <Heading size="h2" style={styles.wide}>
          {adventure.title}
        </Heading>
      </View>
      <Prose style={type.bodyS}>
        {`${rangeText(session.startAt, session.endAt)} · ${placesText(ticket)} · ${unbroken(ticketRef)}`}
      </Prose>
      {session.sessionStatus === 'cancelled' ? (
        <ErrorText>
          {`This date was cancelled${session.cancelReason ? `: ${session.cancelReason}` : ''}.`}
        </ErrorText>
      ) : null}
    </Card>
  )
}

function Code({ ticket: { id, adventure, spots }, qr }: { ticket: AdventureTicket; qr: string }) {
  const where =
    adventure.attendance === 'online'
      ? 'Your ticket, should anybody ask for it.'
      : adventure.kind === 'event'
        ? `Show this at the entrance${spots > 1 ? ' — it covers your whole group' : ''}.`
        : 'Show this to the host at the meeting point.'
  return (
    <Card style={styles.code}>
      <QrCode value={qr} label="Ticket code" />
      <WalletButton kind="ticket" id={id} />
      <Text style={styles.centred}>{where}</Text>
    </Card>
  )
}

function Plans({ ticket: { adventure, session, ticketRef } }: { ticket: AdventureTicket }) {
  return (
    <View style={styles.pair}>
      <Button
        variant="secondary"
        title="📅 Add to calendar"
        style={styles.wide}
        onPress={() =>
          void addToCalendar({
            title: adventure.title,
            startAt: session.startAt,
            endAt: session.endAt,
            where: adventure.latitude === null ? 'Online' : adventure.meetingPoint,
            details: `Ticket ${ticketRef} — your QR is in the ZUVO app.`,
          })
        }
      />
      <Button
        variant="secondary"
        title="Share"
        onPress={() => void shareAdventure(adventure, whenText(session.startAt))}
      />
    </View>
  )
}

function Payment({ ticket }: { ticket: AdventureTicket }) {
  const client = useQueryClient()
  const { data: activity } = useQuery(adventureQuery(ticket.adventure.id))
  const onSettled = () => void refresh(client, 'activity')
  const payers = useActivityPayers(ticket.adventure.kind)
  const payment = useTicketPayment({ ticket, payers, noun: 'this ticket', onSettled })
  return (
    <Card style={styles.card}>
      <Heading>
        {ticket.status === 'offered'
          ? `A ${spotNoun(ticket.adventure.kind)} opened for you 🎉`
          : 'Finish paying'}
      </Heading>
      {ticket.holdExpiresAt ? (
        <Prose style={type.bodyS}>{`Held until ${formatTime(ticket.holdExpiresAt)}.`}</Prose>
      ) : null}
      <PayTicket
        ticket={ticket}
        payment={payment}
        minorsWelcome={activity?.minorsWelcome ?? false}
        onSettled={onSettled}
      />
    </Card>
  )
}

const styles = StyleSheet.create({
  page: { gap: space.lg },
  card: { gap: space.sm },
  title: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  wide: { flex: 1 },
  code: { alignItems: 'center', gap: space.md },
  centred: { ...type.caption, textAlign: 'center' },
  pair: { flexDirection: 'row', gap: space.md },
  good: { ...type.body, color: colors.good },
})
