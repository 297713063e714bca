import { StyleSheet } from 'react-native'

import type { Challenge } from '@/core/api/records/challenge'
import { formatDate, formatTime } from '@/core/format/dates'
import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'

/** How the two have done against each other so far. */
export function HeadToHead({ challenge }: { challenge: Challenge }) {
  const { headToHead, challenger, challenged, myTeamId } = challenge
  const record = headToHead?.fromChallenger
  const hasOpponent = challenged !== null || myTeamId !== challenger.id
  if (!record?.played || !hasOpponent) return null
  const { played, won, drawn, lost, goalsFor, goalsAgainst } = record
  return (
    <Card style={styles.card}>
      <Heading>Head-to-head</Heading>
      <Prose style={type.body}>
        {`${challenger.name}: P${played} · W${won} D${drawn} L${lost} · goals ${goalsFor}–${goalsAgainst}`}
      </Prose>
    </Card>
  )
}

type Step = Challenge['history'][number]

/** What both have done so far. */
export function Negotiation({ challenge }: { challenge: Challenge }) {
  const { history, challenger, challenged } = challenge
  if (history.length < 2) return null
  const lineOf = ({ at, byTeamId, action, slots = [] }: Step) => {
    const team = byTeamId === challenger.id ? challenger : challenged
    const times = slots.map(({ start }) => `${formatDate(start)} ${formatTime(start)}`).join(', ')
    return `${formatDate(at)} · ${team?.name ?? 'Team'} ${action}${times && ` (${times})`}`
  }
  return (
    <Card style={styles.card}>
      <Heading>Negotiation</Heading>
      {history.map((step, index) => (
        <Prose key={index} style={type.bodyS}>
          {lineOf(step)}
        </Prose>
      ))}
    </Card>
  )
}

const styles = StyleSheet.create({ card: { gap: space.sm } })
