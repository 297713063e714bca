import { useQuery } from '@tanstack/react-query'
import { Stack, useLocalSearchParams } from 'expo-router'
import { useRef } from 'react'
import { ScrollView, StyleSheet, Text, View } from 'react-native'

import { errorMessage } from '@/core/api/errorMessage'
import type { SupportTicket } from '@/core/api/records/support'
import { formatDate, formatTime } from '@/core/format/dates'
import { unbroken } from '@/core/format/lines'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { isSure } from '@/core/ui/dialog'
import { Heading } from '@/core/ui/Heading'
import { LoadState } from '@/core/ui/LoadState'
import { Prose } from '@/core/ui/Prose'
import { Screen } from '@/core/ui/Screen'
import { colors, space, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { openBooking } from '@/entities/booking/openBooking'

import { ticketQuery } from '../queries'
import { Message } from './Message'
import { Reply } from './Reply'
import { useTicketChange } from './useTicketChange'

/** What somebody has asked ZUVO, and what was said since. */
export function Ticket() {
  const { id } = useLocalSearchParams<{ id: string }>()
  const ticket = useQuery(ticketQuery(id))
  useReloadOnFocus(ticket)
  return (
    <Screen scroll={false} padded={false} edges={['bottom']}>
      <LoadState query={ticket}>
        {(found) => <Thread key={found.id} ticket={found} failure={ticket.error} />}
      </LoadState>
    </Screen>
  )
}

/** The keyboard has come up by then. */
const KEYBOARD_MS = 250

/** `failure` is why there may be newer messages than these. */
function Thread({ ticket, failure }: { ticket: SupportTicket; failure: Error | null }) {
  const { ref, subject, topicLabel, status, booking, messages } = ticket
  const change = useTicketChange(ticket)
  const scroll = useRef<ScrollView>(null)

  const solve = async () => {
    const isSolved = await isSure({
      title: 'Mark as solved?',
      message: 'You can still reply later if you need more help.',
      yes: 'Solved',
      harmless: true,
    })
    if (isSolved) await change.resolve()
  }

  return (
    <>
      <Stack.Screen options={{ title: ref }} />
      <ScrollView
        ref={scroll}
        keyboardShouldPersistTaps="handled"
        onContentSizeChange={() => scroll.current?.scrollToEnd({ animated: false })}
        style={styles.thread}
        contentContainerStyle={styles.content}
      >
        <Heading size="h2">{subject}</Heading>
        <Text style={type.caption}>{`${topicLabel} · ${unbroken(ref)}`}</Text>
        {booking ? (
          <Card style={styles.booking} onPress={() => openBooking(booking.id)}>
            <Caption>{`BOOKING ${unbroken(booking.ref)}`}</Caption>
            <Text numberOfLines={2} style={type.title}>{`${booking.title} ›`}</Text>
          </Card>
        ) : null}
        {messages.map((message) => (
          <Message key={message.id} message={message} />
        ))}
        <ReplyDue ticket={ticket} />
        {status === 'resolved' ? null : (
          <View style={styles.solved}>
            <Button
              variant="text"
              title="✅ My problem is solved"
              disabled={change.busy}
              onPress={() => void solve()}
            />
          </View>
        )}
      </ScrollView>
      <Reply
        ticket={ticket}
        change={change}
        error={change.error ?? (failure && errorMessage(failure))}
        onFocus={() => setTimeout(() => scroll.current?.scrollToEnd(), KEYBOARD_MS)}
      />
    </>
  )
}

function ReplyDue({ ticket: { status, replyDueAt } }: { ticket: SupportTicket }) {
  const now = useNow(60_000)
  if (status !== 'open' || !replyDueAt) return null
  const date = formatDate(replyDueAt)
  const day = date === formatDate(now) ? '' : ` on ${date}`
  return (
    <Prose style={styles.due}>
      {Date.parse(replyDueAt) > now
        ? `⏳ A person will reply by ${formatTime(replyDueAt)}${day}. We’ll notify you.`
        : '⏳ This takes us longer than usual. A person will reply, and we’ll notify you.'}
    </Prose>
  )
}

const styles = StyleSheet.create({
  thread: { flex: 1, backgroundColor: colors.page },
  content: { padding: space.lg },
  booking: { gap: space.xs, marginTop: space.md, padding: space.md },
  due: { ...type.caption, marginTop: space.lg, textAlign: 'center' },
  solved: { marginTop: space.lg, alignItems: 'center' },
})
