import { useQuery } from '@tanstack/react-query'
import { Stack, useLocalSearchParams } from 'expo-router'
import { useRef } from 'react'
import { StyleSheet, View, type ScrollView } from 'react-native'

import type { PickupPost } from '@/core/api/records/pickup'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { ErrorText } from '@/core/ui/ErrorText'
import { LoadState } from '@/core/ui/LoadState'
import { Notice } from '@/core/ui/Notice'
import { Screen } from '@/core/ui/Screen'
import { colors, space } from '@/core/ui/theme'
import { ShareGame } from '@/entities/pickup/ShareGame'
import { myTeamsQuery } from '@/entities/team/queries'

import { pickupQuery } from '../queries'
import { AnswerPost } from './AnswerPost'
import { Answers } from './Answers'
import { isForTeam, isOpen } from './looks'
import { OwnAnswer } from './OwnAnswer'
import { PostDetails } from './PostDetails'
import { ownAnswer, usePickupMoves } from './usePickupMoves'

/** A game that needs players, or a player who needs a game: to answer it, or to follow the answers. */
export function PickupScreen() {
  const { id, created } = useLocalSearchParams<{ id: string; created?: string }>()
  const post = useQuery(pickupQuery(id))
  const moves = usePickupMoves(id)
  const page = useRef<ScrollView>(null)
  useReloadOnFocus(post)
  return (
    <LoadState query={post}>
      {(p) => {
        const answer = ownAnswer(p)
        const isNew = created === '1' && p.isOwner && isOpen(p)
        return (
          <>
            <Stack.Screen options={{ title: isForTeam(p) ? 'Game' : 'Player' }} />
            <Screen
              edges={['bottom']}
              background={colors.page}
              page={page}
              onRefresh={post.refetch}
            >
              <View style={styles.blocks}>
                {isNew ? <Posted p={p} /> : null}
                <PostDetails p={p} />
                <ErrorText page={page}>{moves.error}</ErrorText>
                {p.isOwner ? (
                  <>
                    {isOpen(p) && !isNew ? <Share p={p} /> : null}
                    <Answers p={p} moves={moves} />
                  </>
                ) : answer ? (
                  <OwnAnswer p={p} answer={answer} moves={moves} />
                ) : (
                  <AnswerPost p={p} moves={moves} />
                )}
              </View>
            </Screen>
          </>
        )
      }}
    </LoadState>
  )
}

/** A team calls for players itself; a private one has no wall. */
function Share({ p }: { p: PickupPost }) {
  const { data } = useQuery(myTeamsQuery)
  const team = data?.teams.find(({ id }) => id === p.team?.id)
  const isPrivate = team?.visibility === 'private'
  return <ShareGame p={p} asTeamId={isPrivate ? null : (p.team?.id ?? null)} />
}

const Posted = ({ p }: { p: PickupPost }) => (
  <Notice
    tone="green"
    title="✅ Posted!"
    text={
      isForTeam(p)
        ? 'Players can find it under Games. Share it so more people see it — you’ll get a notification for every request.'
        : 'Captains can find you under Players. Share it — you’ll get a notification when a team invites you.'
    }
  >
    <Share p={p} />
  </Notice>
)

const styles = StyleSheet.create({ blocks: { gap: space.lg } })
