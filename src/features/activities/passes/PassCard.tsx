import { StyleSheet } from 'react-native'

import type { Adventure } from '@/core/api/records/activity'
import { formatDate } from '@/core/format/dates'
import { countOf, inDays, shortHours } from '@/core/format/figures'
import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'
import { ADVENTURE_RELEASE_AFTER_MS, PASS_PERIOD_MS, PASS_REMINDER_MS, formatKes } from '@/rules'

import { BuyBundle } from './BuyBundle'
import { ChangedMind } from './ChangedMind'

/** Every date of a weekly activity for 30 days. */
export function PassCard({ a }: { a: Adventure }) {
  const { pass, isHost, status } = a
  if (!pass) return null
  const own = pass.mine.filter((one) => one.status === 'active')
  const current = own.find((one) => one.current)
  const renewal = own.find((one) => !one.current)
  const { baseCents, totalCents } = pass.price
  return (
    <Card style={styles.card}>
      <Heading>{`🎟️ Monthly pass · ${formatKes(baseCents)}`}</Heading>
      <Prose style={type.bodyS}>
        {`Every date for ${inDays(PASS_PERIOD_MS)} — join each one free with a tap. You pay ${formatKes(totalCents)} — no fees added.`}
      </Prose>
      {isHost ? (
        <Prose style={type.caption}>
          {`${countOf(pass.holders ?? 0, 'active pass holder')} · you’re paid each pass ${shortHours(ADVENTURE_RELEASE_AFTER_MS)} after its ${inDays(PASS_PERIOD_MS)}.`}
        </Prose>
      ) : null}
      {current ? (
        <Prose style={styles.own}>{`✓ Your pass runs until ${formatDate(current.endsAt)}`}</Prose>
      ) : null}
      {renewal ? (
        <Prose style={type.bodyS}>
          {`Renewed — next ${inDays(PASS_PERIOD_MS)} start ${formatDate(renewal.startsAt)}.`}
        </Prose>
      ) : null}
      {!isHost && status === 'active' && !renewal ? (
        <BuyBundle
          // What the last one was paid with doesn't count for the next.
          key={own.length}
          a={a}
          bundle="pass"
          totalCents={totalCents}
          title={current ? 'Renew for' : 'Get the pass ·'}
        />
      ) : null}
      {isHost ? null : (
        <ChangedMind
          a={a}
          name="monthly pass"
          first="date"
          own={own}
          more={`M-Pesa can’t auto-renew — we’ll remind you ${inDays(PASS_REMINDER_MS)} before it ends.`}
        />
      )}
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.sm },
  own: { ...type.title, color: colors.good },
})
