import { router, Stack, useLocalSearchParams } from 'expo-router'
import { useRef } from 'react'
import { ScrollView, StyleSheet, Text, View } from 'react-native'

import { api, at } from '@/core/api/client'
import type { Match } from '@/core/api/records/match'
import { safeBack } from '@/core/nav/returnTrips'
import { useQueryInFront } from '@/core/nav/useQueryInFront'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { isSure } from '@/core/ui/dialog'
import { ErrorText } from '@/core/ui/ErrorText'
import { LoadState } from '@/core/ui/LoadState'
import { PullToRefresh } from '@/core/ui/PullToRefresh'
import { colors, space, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { scoreText } from '@/entities/match/looks'
import { matchQuery } from '@/entities/match/queries'

import { useSteps, type Steps } from '../useSteps'
import { BestPlayer, BestPlayerVote } from './BestPlayer'
import { CheckIn } from './CheckIn'
import { LogChips, MatchLog } from './MatchLog'
import { minuteOf } from './minute'
import { Confirmed, Dispute, EnterResult } from './Result'
import { Scoreboard } from './Scoreboard'
import { StandInCard } from './StandInCard'

/** Both sides change it. */
const POLL_MS = 5000

const isGoingOn = ({ status, notPlayed }: Match) =>
  !notPlayed && ['scheduled', 'live', 'ended'].includes(status)

/** One match, from check-in to the result that both sides stand by. */
export function MatchDay() {
  const { id } = useLocalSearchParams<{ id: string }>()
  const query = useQueryInFront({
    ...matchQuery(id),
    refetchInterval: ({ state: { data } }) => data && isGoingOn(data) && POLL_MS,
  })
  return (
    <>
      <Stack.Screen options={{ title: query.data?.status === 'live' ? 'Live' : 'Match day' }} />
      <LoadState query={query}>
        {(match) => <Day key={match.id} match={match} onRefresh={query.refetch} />}
      </LoadState>
    </>
  )
}

function Day({ match, onRefresh }: { match: Match; onRefresh: () => Promise<unknown> }) {
  const steps = useSteps(match.id)
  const now = useNow(1000)
  const minute = minuteOf(match, now)
  const page = useRef<ScrollView>(null)
  return (
    <ScrollView
      ref={page}
      // What went wrong stays in sight beside the button that was pressed.
      stickyHeaderIndices={[1]}
      style={styles.page}
      refreshControl={<PullToRefresh onRefresh={onRefresh} />}
    >
      <Scoreboard match={match} minute={minute} />
      <View>
        {steps.error ? (
          <View style={styles.error}>
            <ErrorText>{steps.error}</ErrorText>
          </View>
        ) : null}
      </View>
      <Cards
        match={match}
        isOpen={now >= Date.parse(match.matchDayOpensAt)}
        minute={minute}
        steps={steps}
        onEnded={() => page.current?.scrollTo({ y: 0 })}
      />
    </ScrollView>
  )
}

type CardsProps = {
  match: Match
  isOpen: boolean
  minute: number | null
  steps: Steps
  onEnded: () => void
}

function Cards({ match, isOpen, minute, steps, onEnded }: CardsProps) {
  const { id, status, notPlayed, mySide, canManage, events, result, mvp } = match
  const hasReport = result.homeReport !== null || result.awayReport !== null
  const isLogOpen = canManage && !hasReport && (status === 'live' || status === 'ended')
  const isToCome = status === 'scheduled' && !notPlayed
  const whenInFront = useWhenInFront()
  return (
    <View style={styles.cards}>
      <Outcome match={match} steps={steps} />
      {mySide && (isToCome || status === 'live') ? (
        <CheckIn match={match} squad={match.squads[mySide]} isOpen={isOpen} steps={steps} />
      ) : null}
      {isToCome && canManage ? (
        <KickOff
          match={match}
          isOpen={isOpen}
          steps={steps}
          onCancelled={() => whenInFront(() => safeBack('/teams'))}
        />
      ) : null}
      {isGoingOn(match) ? <StandInCard match={match} /> : null}
      {isLogOpen ? <LogChips matchId={id} minute={minute} /> : null}
      {events.length > 0 ? <MatchLog match={match} canRemove={isLogOpen} steps={steps} /> : null}
      {status === 'live' && canManage ? (
        <EndMatch match={match} steps={steps} onEnded={onEnded} />
      ) : null}
      {isToCome && mySide ? (
        <Button
          variant="secondary"
          title="📣 Share match poster"
          onPress={() => router.push({ pathname: '/match/cards', params: { id, fixture: '1' } })}
        />
      ) : null}
      {mvp.winners.length > 0 ? (
        <BestPlayer match={match} />
      ) : mvp.votingOpen && mySide ? (
        <BestPlayerVote match={match} steps={steps} />
      ) : null}
    </View>
  )
}

type StepProps = { match: Match; steps: Steps }

/** After full time, everybody has come for this. */
function Outcome({ match, steps }: StepProps) {
  const { status, canManage, notPlayed, result } = match
  if (status === 'disputed') return <Dispute match={match} />
  if (status === 'confirmed' && result.final) {
    return <Confirmed match={match} final={result.final} />
  }
  if (status !== 'ended') return null
  if (canManage) return <EnterResult match={match} steps={steps} />
  return notPlayed ? null : (
    <Card>
      <Text style={type.body}>Full time. Your captain will confirm the result.</Text>
    </Card>
  )
}

/** Matches of these kinds end with what they belong to. */
const CANCELLED_ELSEWHERE = ['challenge', 'league']

type KickOffProps = StepProps & { isOpen: boolean; onCancelled: () => void }

function KickOff({ match: { id, mySide, kind }, isOpen, steps, onCancelled }: KickOffProps) {
  const kickOff = () =>
    void steps.run('kick', {
      send: () => api('POST', at`/matches/${id}/kick-off`),
      isDone: ({ startedAt }) => startedAt !== null,
    })
  const cancel = async () => {
    const sure = await isSure({ title: 'Cancel this match?', yes: 'Cancel match', no: 'Keep' })
    if (!sure) return
    const step = {
      send: () => api('POST', at`/matches/${id}/cancel`),
      isDone: ({ status }: Match) => status === 'cancelled',
    }
    await steps.run('cancel', step, onCancelled)
  }
  return (
    <>
      <Button
        title="⚽ Kick off"
        disabled={!isOpen}
        loading={steps.isRunning('kick')}
        onPress={kickOff}
      />
      {mySide === 'home' && !CANCELLED_ELSEWHERE.includes(kind) ? (
        <Button
          variant="text"
          title="Cancel match"
          loading={steps.isRunning('cancel')}
          onPress={() => void cancel()}
        />
      ) : null}
    </>
  )
}

function EndMatch({ match, steps, onEnded }: StepProps & { onEnded: () => void }) {
  const end = async () => {
    const sure = await isSure({
      title: 'End the match?',
      message: `Final whistle at ${scoreText(match)}. You can still fix the score when entering the result.`,
      yes: 'End match',
      no: 'Not yet',
      harmless: true,
    })
    if (!sure) return
    const step = {
      send: () => api('POST', at`/matches/${match.id}/end`),
      isDone: ({ status }: Match) => status !== 'live',
    }
    await steps.run('end', step, onEnded)
  }
  return (
    <Button
      variant="secondary"
      title="End match"
      loading={steps.isRunning('end')}
      onPress={() => void end()}
    />
  )
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.page },
  cards: { gap: space.lg, padding: space.lg },
  error: {
    paddingHorizontal: space.lg,
    paddingBottom: space.sm,
    backgroundColor: colors.errorTint,
  },
})
