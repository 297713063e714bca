import { router } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import { api, at } from '@/core/api/client'
import type { Match, MatchPlayer } from '@/core/api/records/match'
import { formatDate, formatTime } from '@/core/format/dates'
import { countOf, inHours } from '@/core/format/figures'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Chip } from '@/core/ui/Chip'
import { isSure } from '@/core/ui/dialog'
import { Heading } from '@/core/ui/Heading'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'
import { MVP_VOTING_MS } from '@/rules'

import type { Steps } from '../useSteps'

/** Whom the players hold for the best, once the vote has closed. */
export function BestPlayer({ match: { id, status, mvp } }: { match: Match }) {
  const { winners, votes } = mvp
  return (
    <Card style={[styles.card, styles.gold]}>
      <Caption color={colors.goldInk}>🌟 MAN OF THE MATCH</Caption>
      <Text style={type.h2}>{winners.map(({ name }) => name).join(' & ')}</Text>
      <Prose style={type.bodyS}>
        {countOf(votes, 'vote') + (winners.length > 1 ? ' each (shared)' : '')}
      </Prose>
      {status === 'confirmed' ? (
        <Button
          variant="secondary"
          title="Share MVP card"
          onPress={() => router.push({ pathname: '/match/cards', params: { id, first: 'mvp' } })}
        />
      ) : null}
    </Card>
  )
}

/** Whoever played elects somebody of either side, but not themselves. */
export function BestPlayerVote({ match, steps }: { match: Match; steps: Steps }) {
  const { id, squads, myMemberId, mvp } = match
  const choices = [...squads.home, ...squads.away].filter(
    ({ checkedIn, memberId }) => checkedIn && memberId !== myMemberId,
  )
  const vote = async ({ memberId, name }: MatchPlayer) => {
    const sure = await isSure({
      title: `Vote ${name} as MVP?`,
      message: `One vote each. Voting closes ${inHours(MVP_VOTING_MS)} after the match.`,
      yes: 'Vote',
      harmless: true,
    })
    if (!sure) return
    await steps.run('vote', {
      send: () => api('POST', at`/matches/${id}/mvp-vote`, { member_id: memberId }),
      isDone: (now) => now.mvp.myVote === memberId,
    })
  }

  const mine = mvp.myVote && choices.find(({ memberId }) => memberId === mvp.myVote)
  const closes = `${formatTime(mvp.votingClosesAt)} ${formatDate(mvp.votingClosesAt)}`
  return (
    <Card style={styles.card}>
      <Heading>🌟 Vote for MVP</Heading>
      {mvp.myVote ? (
        <Prose style={type.body}>
          {`You voted for ${mine ? mine.name : 'a player'}. ${countOf(mvp.totalVotes, 'vote')} so far · closes ${closes}.`}
        </Prose>
      ) : mvp.canVote ? (
        <>
          <Text style={type.bodyS}>
            {choices.length > 0
              ? 'Who was the best player on the pitch? Either team.'
              : 'Nobody else checked in.'}
          </Text>
          <View style={styles.chips}>
            {choices.map((player) => (
              <Chip
                key={player.memberId}
                label={player.name}
                disabled={steps.isRunning('vote')}
                onPress={() => void vote(player)}
              />
            ))}
          </View>
        </>
      ) : (
        <Text style={type.bodyS}>Only players who checked in can vote.</Text>
      )}
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.md },
  gold: { borderWidth: 2, borderColor: colors.gold },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
})
