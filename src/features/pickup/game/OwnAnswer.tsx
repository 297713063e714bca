import { StyleSheet, Text, View } from 'react-native'

import type { PickupApplication, PickupPost } from '@/core/api/records/pickup'
import { possessive } from '@/core/format/names'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { Notice } from '@/core/ui/Notice'
import { Prose } from '@/core/ui/Prose'
import { colors, font, space, type } from '@/core/ui/theme'
import { ChatButton } from '@/entities/chat/ChatButton'
import { isCalledOff, whenText } from '@/entities/pickup/words'
import { openTeam } from '@/entities/team/openTeam'
import { formatKes } from '@/rules'

import { browseGames, isForTeam, isPaidByMpesa, openPitch, placeText } from './looks'
import type { PickupMoves } from './usePickupMoves'

type OwnAnswerProps = { p: PickupPost; answer: PickupApplication; moves: PickupMoves }

/** What has become of somebody’s request, or of a captain’s invitation. */
export function OwnAnswer({ p, answer, moves }: OwnAnswerProps) {
  const { status } = answer
  if (status === 'accepted' && isCalledOff(p)) return <CalledOff answer={answer} />
  if (status === 'pending' || status === 'accepted') {
    return (
      <Card style={styles.card}>
        <Steps first={isForTeam(p) ? 'Request sent' : 'Invite sent'} done={STAGE[status]} />
        {status === 'pending' ? (
          <Waiting p={p} moves={moves} />
        ) : (
          <Accepted p={p} answer={answer} />
        )}
      </Card>
    )
  }
  return (
    <Card style={styles.card}>
      <Heading>{status === 'declined' ? 'Not this time' : 'Request withdrawn'}</Heading>
      <Text style={type.body}>There are other games looking for players.</Text>
      <Button variant="secondary" title="Browse games" onPress={browseGames} />
    </Card>
  )
}

const STAGE = { pending: 1, accepted: 2 } as const

function Steps({ first, done }: { first: string; done: number }) {
  return (
    <View style={styles.steps}>
      {[first, 'Accepted', 'Game day'].map((label, index) => (
        <View key={label} style={styles.step}>
          <View style={[styles.dot, index < done && styles.filled]}>
            <Text allowFontScaling={false} style={[styles.number, index < done && styles.tick]}>
              {index < done ? '✓' : index + 1}
            </Text>
          </View>
          <Text style={[styles.label, index <= done && styles.reached]}>{label}</Text>
        </View>
      ))}
    </View>
  )
}

const Waiting = ({ p, moves }: Pick<OwnAnswerProps, 'p' | 'moves'>) => (
  <>
    <Heading>{`⏳ Waiting for the ${isForTeam(p) ? 'captain' : 'player'}`}</Heading>
    <Text style={type.body}>
      We’ll notify you as soon as they decide. You can keep looking at other games meanwhile.
    </Text>
    <Button
      variant="text"
      title="Withdraw"
      loading={moves.busy}
      onPress={() => void moves.withdraw()}
    />
  </>
)

function Accepted({ p, answer: { joinedTeam, feePaid } }: Pick<OwnAnswerProps, 'p' | 'answer'>) {
  const squad = joinedTeam ? `${possessive(joinedTeam.name)} squad as a guest` : 'the squad'
  return (
    <>
      <Heading style={styles.in}>
        {isForTeam(p) ? '✅ You’re in!' : `✅ ${p.poster.name} is in!`}
      </Heading>
      <Prose style={type.body}>
        {isForTeam(p)
          ? `You’re in ${squad}. ${whenText(p)}${placeText(p)}.`
          : `${p.poster.name} has joined ${squad}.`}
      </Prose>
      <Fee p={p} isPaid={feePaid} />
      {joinedTeam ? (
        <ChatButton kind="team_general" id={joinedTeam.id} title="Say hi in the team chat" />
      ) : null}
      <View style={styles.row}>
        {joinedTeam ? (
          <Button
            variant="secondary"
            title="Team page"
            style={styles.button}
            onPress={() => openTeam(joinedTeam.id)}
          />
        ) : null}
        {p.booking ? (
          <Button
            variant="secondary"
            title="📍 Directions"
            style={styles.button}
            onPress={() => void openPitch(p)}
          />
        ) : null}
      </View>
    </>
  )
}

function CalledOff({ answer: { joinedTeam, feePaid } }: Pick<OwnAnswerProps, 'answer'>) {
  const back = feePaid ? ' What you have paid for your place is back in your wallet.' : ''
  return (
    <Card style={styles.card}>
      <Heading>Game called off</Heading>
      <Notice inset tone="red" text={`The pitch was cancelled, and the game with it.${back}`} />
      {joinedTeam ? (
        <ChatButton kind="team_general" id={joinedTeam.id} title="Ask in the team chat" />
      ) : null}
      <Button variant="secondary" title="Browse games" onPress={browseGames} />
    </Card>
  )
}

function Fee({ p, isPaid }: { p: PickupPost; isPaid: boolean }) {
  if (!p.feePerPlayer) return null
  const fee = formatKes(p.feePerPlayer)
  if (isPaid) {
    return <Notice inset tone="green" text={`💳 You’ve paid ${fee} to ${p.poster.name}.`} />
  }
  return (
    <Notice
      inset
      tone="amber"
      text={
        isPaidByMpesa(p)
          ? `💳 Check your phone for the M-Pesa prompt: ${fee}. You can also pay from Teams → shares you owe.`
          : `💳 Bring ${fee} — paid at the pitch.`
      }
    />
  )
}

const DOT = 26

const styles = StyleSheet.create({
  card: { gap: space.md },
  steps: { flexDirection: 'row', gap: space.sm },
  step: { flex: 1, alignItems: 'center', gap: space.xs },
  dot: {
    width: DOT,
    height: DOT,
    borderRadius: DOT / 2,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderColor: colors.border,
  },
  filled: { borderColor: colors.forest, backgroundColor: colors.forest },
  number: { ...type.tiny, color: colors.muted },
  tick: { color: colors.lime, fontFamily: font.bold },
  label: { ...type.caption, textAlign: 'center' },
  reached: { color: colors.ink },
  in: { color: colors.success },
  row: { flexDirection: 'row', gap: space.sm },
  button: { flex: 1, paddingHorizontal: space.sm },
})
