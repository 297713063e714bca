import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { api, at } from '@/core/api/client'
import type { Match } from '@/core/api/records/match'
import { inHours } from '@/core/format/figures'
import { possessive } from '@/core/format/names'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { Notice } from '@/core/ui/Notice'
import { Prose } from '@/core/ui/Prose'
import { Stepper } from '@/core/ui/Stepper'
import { space, type } from '@/core/ui/theme'
import { opponentOf, scoreText } from '@/entities/match/looks'
import { MATCH_DISPUTE_REVIEW_MS, RESULT_AUTO_CONFIRM_MS, type MatchScore } from '@/rules'

import { headToHeadQuery } from '../queries'
import type { Steps } from '../useSteps'

const shortScore = ({ home, away }: MatchScore) => `${home}–${away}`

/** Both sides say how it ended, each once. */
export function EnterResult({ match, steps }: { match: Match; steps: Steps }) {
  const { id, mySide, home, away, result, score } = match
  const [edited, setEdited] = useState<MatchScore>()
  const [mine, theirs] =
    mySide === 'away'
      ? [result.awayReport, result.homeReport]
      : [result.homeReport, result.awayReport]
  const other = mySide === 'home' ? opponentOf(match) : home.name
  const shown = mine ?? edited ?? score

  const confirm = () =>
    void steps.run('result', {
      send: () => api('POST', at`/matches/${id}/result`, shown),
      isDone: ({ result: now }) => {
        const said = mySide === 'away' ? now.awayReport : now.homeReport
        return said !== null && shortScore(said) === shortScore(shown)
      },
    })

  return (
    <Card style={styles.card}>
      <Heading>{mine ? 'Your result' : 'Enter the result'}</Heading>
      {theirs && !mine ? (
        <Prose style={type.body}>
          {`${other} says ${shortScore(theirs)}. If you don’t answer within ${inHours(RESULT_AUTO_CONFIRM_MS)}, that stands.`}
        </Prose>
      ) : null}
      <View style={styles.score}>
        <ScoreStepper
          label={home.name}
          value={shown.home}
          isOff={Boolean(mine)}
          onChange={(goals) => setEdited({ ...shown, home: goals })}
        />
        <Text style={type.amount}>–</Text>
        <ScoreStepper
          label={opponentOf(match)}
          value={shown.away}
          isOff={Boolean(mine)}
          onChange={(goals) => setEdited({ ...shown, away: goals })}
        />
      </View>
      {mine && away ? (
        <Prose style={type.bodyS}>
          {`Waiting for ${other} to confirm. If they don’t answer within ${inHours(RESULT_AUTO_CONFIRM_MS)}, your result stands.`}
        </Prose>
      ) : null}
      {mine ? null : (
        <>
          <Prose style={type.bodyS}>
            {away
              ? `${possessive(other)} captain also confirms. If the scores differ, ZUVO reviews within ${inHours(MATCH_DISPUTE_REVIEW_MS)}.`
              : 'Pre-filled from the match log.'}
          </Prose>
          <Button
            title={`✅ Confirm ${shortScore(shown)} result`}
            loading={steps.isRunning('result')}
            onPress={confirm}
          />
        </>
      )}
    </Card>
  )
}

type ScoreStepperProps = {
  label: string
  value: number
  isOff: boolean
  onChange: (goals: number) => void
}

const ScoreStepper = ({ label, value, isOff, onChange }: ScoreStepperProps) => (
  <View style={styles.side}>
    <Text numberOfLines={1} style={type.caption}>
      {label}
    </Text>
    <Stepper
      compact
      large
      value={value}
      min={isOff ? value : 0}
      max={isOff ? value : 99}
      less={`${label}: one goal less`}
      more={`${label}: one goal more`}
      onChange={onChange}
    />
  </View>
)

/** Both sides read what the other has said, and what happens next. */
export const Dispute = ({ match }: { match: Match }) => {
  const { homeReport, awayReport } = match.result
  return (
    <Notice tone="red" title="⚠️ Scores don’t match">
      {homeReport ? (
        <Text style={type.body}>{`${match.home.name} says ${shortScore(homeReport)}`}</Text>
      ) : null}
      {awayReport ? (
        <Text style={type.body}>{`${opponentOf(match)} says ${shortScore(awayReport)}`}</Text>
      ) : null}
      <Prose style={type.bodyS}>
        {`ZUVO will review within ${inHours(MATCH_DISPUTE_REVIEW_MS)} using the match log.`}
      </Prose>
    </Notice>
  )
}

/** The result that stands, and the way to share it. */
export function Confirmed({ match, final }: { match: Match; final: MatchScore }) {
  const { id, home, away } = match
  const { data } = useQuery({
    ...headToHeadQuery(home.id, away?.id ?? ''),
    enabled: away !== null,
  })
  const { played = 0, won, drawn, lost } = data?.record ?? {}
  return (
    <Notice tone="green" title="🎉 Result confirmed">
      <Text style={type.title}>
        {`${home.name} ${scoreText({ score: final })} ${opponentOf(match)}`}
      </Text>
      {played > 0 ? (
        <Text style={type.bodyS}>
          {`Head-to-head (${home.name}): P${played} · W${won} D${drawn} L${lost}`}
        </Text>
      ) : null}
      <Button
        title="📤 Share result cards"
        onPress={() => router.push({ pathname: '/match/cards', params: { id } })}
      />
    </Notice>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.md },
  score: { flexDirection: 'row', alignItems: 'flex-end', justifyContent: 'center', gap: space.sm },
  side: { flex: 1, alignItems: 'center', gap: space.xs },
})
