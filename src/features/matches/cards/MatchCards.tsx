import { queryOptions, useQuery } from '@tanstack/react-query'
import { Stack, useLocalSearchParams } from 'expo-router'
import type { ComponentProps } from 'react'

import { api, at, needReply } from '@/core/api/client'
import type { Match } from '@/core/api/records/match'
import type { ShareCards } from '@/core/api/records/shareCard'
import { Empty } from '@/core/ui/Empty'
import { LoadState } from '@/core/ui/LoadState'
import { Screen } from '@/core/ui/Screen'
import { matchQuery } from '@/entities/match/queries'

import { fixtureCard } from './fixtureCard'
import { SharePage } from './SharePage'

const cardsQuery = (id: string) =>
  queryOptions({
    queryKey: ['match', id, 'cards'],
    queryFn: () => needReply(api<ShareCards>('GET', at`/matches/${id}/cards`)),
  })

const posterOf = (match: Match): ShareCards => ({ cards: [fixtureCard(match)], smsSent: false })

/**
 * A match as pictures to share: its result, beginning with the card of the type `first`, or the
 * poster while it is yet to be played.
 */
export function MatchCards() {
  const { id, fixture } = useLocalSearchParams<{ id: string; fixture?: string }>()
  return fixture === '1' ? <Poster id={id} /> : <ResultCards id={id} />
}

const ResultCards = ({ id }: { id: string }) => <Cards query={useQuery(cardsQuery(id))} />

const Poster = ({ id }: { id: string }) => (
  <>
    <Stack.Screen options={{ title: 'Share match' }} />
    <Cards query={useQuery({ ...matchQuery(id), select: posterOf })} />
  </>
)

const Cards = ({ query }: Pick<ComponentProps<typeof LoadState<ShareCards>>, 'query'>) => (
  <Screen edges={['bottom']}>
    <LoadState
      query={query}
      isEmpty={({ cards }) => cards.length === 0}
      empty={
        <Empty
          title="No cards yet"
          body="Cards are made when the result is confirmed by both captains."
        />
      }
    >
      {(shareCards) => <SharePage {...shareCards} />}
    </LoadState>
  </Screen>
)
