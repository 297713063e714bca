import { useQuery } from '@tanstack/react-query'
import { router, Stack, useLocalSearchParams } from 'expo-router'
import { useRef } from 'react'
import { StyleSheet, Text, View, type ScrollView } from 'react-native'

import type { Challenge } from '@/core/api/records/challenge'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { LoadState } from '@/core/ui/LoadState'
import { Screen } from '@/core/ui/Screen'
import { colors, space, type } from '@/core/ui/theme'
import { challengeQuery } from '@/entities/team/queries'

import { useMove, type Moves } from '../useMove'
import { AgreedTime } from './AgreedTime'
import { callOff } from './callOff'
import { Decline } from './Decline'
import { HeadToHead, Negotiation } from './history'
import { InterestedTeams } from './InterestedTeams'
import { ProposedTimes } from './ProposedTimes'
import { ShowInterest } from './ShowInterest'
import { Versus } from './Versus'

/** A challenge, with the moves that somebody has in it. */
export function ChallengeScreen() {
  const { id } = useLocalSearchParams<{ id: string }>()
  const challenge = useQuery(challengeQuery(id))
  const moves = useMove(id)
  const page = useRef<ScrollView>(null)
  useReloadOnFocus(challenge)
  return (
    <LoadState query={challenge}>
      {(known) => (
        <>
          <Stack.Screen
            options={{ title: known.type === 'open' ? 'Open challenge' : 'Challenge' }}
          />
          <Screen
            edges={['bottom']}
            background={colors.page}
            page={page}
            onRefresh={challenge.refetch}
          >
            <View style={styles.blocks}>
              <Versus challenge={known} />
              <ErrorText page={page}>{moves.error}</ErrorText>
              <Blocks challenge={known} moves={moves} />
            </View>
          </Screen>
        </>
      )}
    </LoadState>
  )
}

export type BlockProps = { challenge: Challenge; moves: Moves }

function Blocks({ challenge, moves }: BlockProps) {
  const { id, status, challenger, myTeamId, myTurn, canAct, countersLeft } = challenge
  const isChallenger = myTeamId === challenger.id
  const isMyMove = myTurn && canAct && status === 'pending'
  const isWaiting = status === 'pending' || status === 'open'
  const isOn = status === 'accepted' || status === 'booked'
  return (
    <>
      <HeadToHead challenge={challenge} />
      <AgreedTime challenge={challenge} />
      {isWaiting ? <ProposedTimes challenge={challenge} moves={moves} isMyMove={isMyMove} /> : null}
      {isMyMove ? (
        <>
          {countersLeft > 0 ? (
            <Button
              variant="secondary"
              title={`Suggest other times (${countersLeft} left)`}
              onPress={() =>
                router.push({ pathname: '/challenge/new', params: { mode: 'counter', id } })
              }
            />
          ) : null}
          <Decline challengeId={id} moves={moves} />
        </>
      ) : null}
      <ShowInterest challenge={challenge} moves={moves} />
      {status === 'open' && isChallenger && canAct ? (
        <InterestedTeams challenge={challenge} moves={moves} />
      ) : null}
      {status === 'declined' && challenge.declineReason ? (
        <Text style={type.caption}>{`Your private reason: ${challenge.declineReason}`}</Text>
      ) : null}
      <Negotiation challenge={challenge} />
      {canAct && (isOn || (isWaiting && isChallenger)) ? (
        <Button
          variant="text"
          title="Cancel challenge"
          disabled={moves.busy}
          onPress={() => void callOff(challenge, moves)}
        />
      ) : null}
    </>
  )
}

const styles = StyleSheet.create({ blocks: { gap: space.lg } })
