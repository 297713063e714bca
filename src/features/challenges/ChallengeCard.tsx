import { router } from 'expo-router'
import { StyleSheet, Text } from 'react-native'

import type { Challenge } from '@/core/api/records/challenge'
import { countOf } from '@/core/format/figures'
import { joined } from '@/core/format/lines'
import { Card } from '@/core/ui/Card'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { BAND_LABEL, MINUTE_MS } from '@/rules'

import { challengeStatus, costText, slotLabel, timeLeft } from './looks'

type ChallengeCardProps = {
  challenge: Challenge
  /** The team from whose side it is seen. Left out: any of the person's own. */
  teamId?: string
}

/** A challenge in a list. */
export function ChallengeCard({ challenge, teamId }: ChallengeCardProps) {
  const now = useNow(MINUTE_MS)
  const { id, status, myTurn, challengerBand, format, agreedStart, agreedEnd, slots } = challenge
  const { label, color } = challengeStatus(status)
  const when =
    agreedStart && agreedEnd
      ? slotLabel({ start: agreedStart, end: agreedEnd })
      : countOf(slots.length, 'time option')
  return (
    <Card
      onPress={() => router.push({ pathname: '/challenge/[id]', params: { id } })}
      style={styles.card}
    >
      <Text numberOfLines={2} style={type.title}>
        {`⚽ ${titleOf(challenge, teamId)}`}
      </Text>
      <Prose style={[type.tag, { color }]}>
        {joined(label, status === 'pending' && myTurn && 'YOUR MOVE')}
      </Prose>
      {challengerBand ? (
        <Text
          style={type.caption}
        >{`Team score ⭐ ${BAND_LABEL[challengerBand] ?? challengerBand}`}</Text>
      ) : null}
      <Prose style={type.bodyS}>{joined(format, when)}</Prose>
      <Text style={type.caption}>{detailsOf(challenge, teamId, now)}</Text>
    </Card>
  )
}

const isOurs = ({ challenger, isMine }: Challenge, teamId?: string) =>
  teamId === undefined ? isMine : challenger.id === teamId

function titleOf(challenge: Challenge, teamId?: string): string {
  const { type: kind, challenger, challenged } = challenge
  const ours = isOurs(challenge, teamId)
  if (kind === 'open' && !challenged) return ours ? 'Your open challenge' : challenger.name
  return ours ? `vs ${challenged?.name ?? '—'}` : `${challenger.name} challenged you`
}

/** "W 3–1", from one team's side. */
function resultText({ result, challenger, challenged, isMine }: Challenge, teamId?: string) {
  if (!result) return null
  const side = teamId ?? (isMine ? challenger.id : challenged?.id)
  const isHome = result.homeTeamId === side
  const [ours, theirs] = isHome ? [result.home, result.away] : [result.away, result.home]
  const letter = ours > theirs ? 'W' : ours < theirs ? 'L' : 'D'
  return `${letter} ${ours}–${theirs}`
}

function detailsOf(challenge: Challenge, teamId: string | undefined, now: number): string {
  const { status, preferredArea, interestCount, expiresAt } = challenge
  const left = timeLeft(expiresAt, now)
  return joined(
    resultText(challenge, teamId),
    costText(challenge, teamId),
    preferredArea && `📍 ${preferredArea}`,
    status === 'open' && `${interestCount} interested`,
    (status === 'open' || status === 'pending') && (left ? `expires in ${left}` : 'expired'),
  )
}

const styles = StyleSheet.create({ card: { gap: space.xs } })
