import { StyleSheet, Text, View } from 'react-native'

import type { League, LeaguePrize } from '@/core/api/records/league'
import { percentOf } from '@/core/format/figures'
import { joined } from '@/core/format/lines'
import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { Prose } from '@/core/ui/Prose'
import { emoji, space, type } from '@/core/ui/theme'
import { formatKes } from '@/rules'

import { paidTeamsOf, placeLabel, prizesText } from '../looks'

/** What there is to win, or who has won it. */
export function PrizeCard({ league }: { league: League }) {
  const { entryFee, prize } = league
  if (entryFee === 0 && !prize?.amount) return null
  const isPaidOut = prize?.paidAt && prize.payouts.length > 0
  return (
    <Card style={styles.card}>
      <Text aria-hidden style={emoji(32)}>
        🏆
      </Text>
      <View style={styles.lines}>
        {isPaidOut ? <Winners prize={prize} /> : <Pot league={league} />}
      </View>
    </Card>
  )
}

function Winners({ prize: { payouts } }: { prize: LeaguePrize }) {
  const [winner, ...others] = payouts
  return (
    <>
      {winner ? <Heading>{`${winner.teamName} won ${formatKes(winner.amount)}`}</Heading> : null}
      {others.map(({ place, teamName, amount }) => (
        <Prose key={place} style={type.label}>
          {joined(placeLabel(place), teamName, formatKes(amount))}
        </Prose>
      ))}
      <Text style={type.caption}>Paid to each captain’s ZUVO wallet.</Text>
    </>
  )
}

function Pot({ league }: { league: League }) {
  const { status, entryFee, maxTeams, prize } = league
  const pot = prize?.amount ?? 0
  const isOver = status === 'cancelled' || status === 'completed'
  return (
    <>
      <Heading>{`Prize pot ${formatKes(pot)}`}</Heading>
      <Prose style={type.caption}>
        {joined(
          `${formatKes(entryFee)} per team`,
          `${paidTeamsOf(league)} paid`,
          status === 'registration' && `up to ${formatKes(entryFee * maxTeams)} if full`,
        )}
      </Prose>
      {prize && pot > 0 ? (
        <Prose style={type.caption}>
          {`Now: ${joined(
            prizesText(prize.preview?.places ?? [], formatKes),
            `ZUVO ${percentOf(prize.commissionBps)}`,
          )}`}
        </Prose>
      ) : null}
      {isOver && pot === 0 ? (
        <Text style={type.caption}>
          Every entry fee went back to the ZUVO wallet of whoever paid it.
        </Text>
      ) : null}
    </>
  )
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', gap: space.md },
  lines: { flex: 1, gap: space.xs },
})
