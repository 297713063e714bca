/*
 * Draws the card of a session that has started and lets its viewer end it or, as a paying renter,
 * buy more time. The polled session, the booking and a clock that ticks each second go into
 * `sessionState`, and the resulting state picks the heading, the big figure, the facts, the
 * colours and the words of the question. Ending and extending each have a hook of their own, and
 * their errors share one place on the card. The hooks must all run before the early return for a
 * booking that hasn't started.
 */
import { useState } from 'react'
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native'

import type { Booking } from '@/core/api/records/booking'
import { endText, formatTime } from '@/core/format/dates'
import { useQueryInFront } from '@/core/nav/useQueryInFront'
import { useAuth } from '@/core/session/AuthProvider'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { isSure } from '@/core/ui/dialog'
import { Live } from '@/core/ui/Live'
import { Meter } from '@/core/ui/Meter'
import { Prose } from '@/core/ui/Prose'
import { colors, font, space, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { useSayChanges } from '@/core/ui/useSay'
import { sessionQuery } from '@/entities/booking/queries'
import { MINUTE_MS, onlyGuestChecksOut, formatKes } from '@/rules'

import { ExtensionOffers } from './ExtensionOffers'
import { endWords, isExtended, sessionState, timeLeft, type SessionState } from './sessionState'
import { useEnding } from './useEnding'
import { useExtension } from './useExtension'

/**
 * The countdown goes on between reads, so this only bounds how late a new end, an extension window
 * or a rate from the server shows.
 */
const POLL_MS = 15_000

/** The running session as both sides see it: the time left, what more of it costs, and the end. */
export function RunningSession({ booking, isRenter }: { booking: Booking; isRenter: boolean }) {
  const query = useQueryInFront({ ...sessionQuery(booking.id), refetchInterval: POLL_MS })
  const { data: session } = query
  // What was on offer at an earlier look may have been bought since.
  const [isNew, setNew] = useState(false)
  // Teens don't pay: their family does, for a booking of its own.
  const mayExtend = !useAuth().me?.teen && isRenter
  // Set while rendering, so React renders again before stale offers can be seen. `!isNew` keeps
  // this from looping, and a read from before mounting doesn't count.
  if (!isNew && query.isSuccess && query.isFetchedAfterMount) setNew(true)
  const extension = useExtension(booking, session)
  // Also empty while a purchase is still to show, or the same minutes could be bought twice.
  const options = (isNew && !extension.isToCome && session?.extension_options) || []
  const ending = useEnding(booking.id)
  // Its minutes can cost money, so a phone's wrong clock doesn't count.
  const now = useNow(1000)
  // Stands below the hooks because their order has to stay the same when the start arrives later.
  if (!booking.timer?.actualStart) return null

  const state = sessionState(booking, session, now)
  // Money that comes when the time is no longer free goes to the wallet, and extends nothing.
  const extended = isExtended(booking, session)
  const words = endWords(booking, state, isRenter)
  // Holds for the host and only while the time is running: in `timeUp` and `late` the host gets
  // the button back.
  const isGuestsToEnd =
    !isRenter &&
    state.kind === 'running' &&
    onlyGuestChecksOut(booking.listing?.category, state.end, now)
  // An ending that failed hides a problem with the extension, which is why `buy` clears it first.
  const problem = ending.error ?? extension.problem

  // The question keeps the words of the moment it was opened, so a cost in it doesn't grow while
  // it is being read.
  const end = async () => {
    if (
      await isSure({ title: words.title, message: words.message, yes: words.end, no: words.keep })
    )
      await ending.end()
  }
  const buy = (minutes: number) => {
    ending.clearError()
    extension.buy(minutes)
  }

  return (
    <Card style={[styles.card, state.kind === 'late' && styles.late]}>
      <View>
        <Caption color={colors.white}>{headingOf(state, extended)}</Caption>
        <Clock state={state} />
        <Prose style={styles.facts}>
          {factsOf(state, { booking, isRenter, hasPaid: extended && extension.isPaid })}
        </Prose>
      </View>
      {state.kind === 'running' ? <ProgressBar {...state} /> : null}

      {mayExtend && (extension.isToCome || (!isNew && !query.error)) ? (
        // The offers' room: the button below mustn't slide under a finger.
        <View style={styles.toCome}>
          <ActivityIndicator aria-label="Loading" color={colors.white} />
        </View>
      ) : null}
      {mayExtend && options.length > 0 ? (
        <ExtensionOffers options={options} extension={{ ...extension, buy }} />
      ) : null}
      {problem ? (
        <Live>
          <Text style={styles.problem}>{problem}</Text>
        </Live>
      ) : null}
      {isGuestsToEnd ? (
        <Text style={styles.facts}>Until then, only the guest can check out.</Text>
      ) : (
        <Button
          variant="onDark"
          title={words.button}
          loading={ending.busy}
          onPress={() => void end()}
        />
      )}
    </Card>
  )
}

/**
 * The label stands in for the ticking digits, so a screen reader gets the slower wording that is
 * also announced.
 */
function Clock({ state }: { state: SessionState }) {
  const { text, spoken } = figureOf(state)
  useSayChanges(spoken)
  return (
    <Text aria-label={spoken} style={styles.figure}>
      {text}
    </Text>
  )
}

/**
 * Being late or out of paid time outranks an extension: `extended` only matters while time is
 * left.
 */
function headingOf(state: SessionState, extended: boolean): string {
  if (state.kind === 'late') return '⚠️ LATE RETURN'
  if (state.kind === 'timeUp') return '⏱️ PAID TIME UP'
  return extended ? '● SESSION EXTENDED' : '● SESSION ACTIVE'
}

function figureOf(state: SessionState): { text: string; spoken: string } {
  if (state.kind === 'late') {
    const text = formatKes(state.costCents)
    return { text, spoken: `Late return ${state.minutes} minutes, ${text}` }
  }
  // In whole minutes: it is said at every change, which mustn't be every second.
  const left = timeLeft(Math.ceil(state.leftMs / MINUTE_MS) * MINUTE_MS)
  // With 59 min 30 s left the figure reads "59:30", but the spoken text is rounded up to "1h 00m
  // remaining" and stays so until 59:00.
  return {
    text: timeLeft(state.leftMs),
    spoken: state.kind === 'timeUp' ? `Paid time up. ${left} left to extend` : `${left} remaining`,
  }
}

type Seen = { booking: Booking; isRenter: boolean; hasPaid: boolean }

function factsOf(state: SessionState, { booking, isRenter, hasPaid }: Seen): string {
  if (state.kind === 'late') {
    const rate = formatKes(state.rateCents)
    return `${rate} per minute since ${formatTime(state.end)} · ${state.minutes} min so far`
  }
  if (state.kind === 'timeUp') {
    const paidEnd = formatTime(state.paidEnd)
    // The window can be shut before `closesAt` has passed, so its own flag decides whether
    // extending is still mentioned.
    if (!state.open) return `Paid time ended at ${paidEnd}: closing now, nothing extra to pay.`
    const who = isRenter ? 'Extend' : 'The renter can extend'
    return `Paid time ended at ${paidEnd}. ${who} until ${formatTime(state.closesAt)} (counted from ${paidEnd}); otherwise it closes then, with nothing extra to pay.`
  }
  // There is a start here, as `RunningSession` draws nothing without one.
  const started = booking.timer?.actualStart ?? ''
  // The tick asks for more than the heading does: a later end and a payment that `useExtension`
  // has seen succeed.
  return `Started ${formatTime(started)} · ends ${endText(started, state.end)}${hasPaid ? ' · extended ✓' : ''}`
}

function ProgressBar({ progress, leftMs }: { progress: number; leftMs: number }) {
  // Goes by the minutes left, not the share: exactly 10 minutes is still a warning, and a session
  // of 20 minutes starts out as one.
  const color =
    leftMs < 10 * MINUTE_MS
      ? colors.error
      : leftMs < 30 * MINUTE_MS
        ? colors.warning
        : colors.success
  // `sessionState` keeps the progress between 0 and 1, so the bar fills up as time passes and
  // can't overrun.
  return <Meter value={progress} of={1} color={color} ground={colors.glass} height={8} />
}

/**
 * `late` follows `card` in the style list, so its background wins.
 */
const styles = StyleSheet.create({
  card: { gap: space.lg, padding: space.xl, backgroundColor: colors.forest },
  late: { backgroundColor: colors.error },
  figure: { ...type.clock, color: colors.white, fontVariant: ['tabular-nums'] },
  facts: { ...type.bodyS, color: colors.white },
  toCome: { height: 48, justifyContent: 'center' },
  problem: { ...type.body, fontFamily: font.semibold, color: colors.white },
})
