import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'

import { Button } from '@/core/ui/Button'
import { LoadState } from '@/core/ui/LoadState'
import { MatchCard } from '@/entities/match/MatchCard'
import { teamMatchesQuery } from '@/entities/team/queries'

import { Block, NothingYet } from './Block'

const MOST = 5

/** What they play next, and how it went before. */
export function TeamMatches({ teamId, isManager }: { teamId: string; isManager: boolean }) {
  const matches = useQuery(teamMatchesQuery(teamId))
  return (
    <Block
      title="Matches"
      link={isManager && '+ New match'}
      onPress={() => router.push({ pathname: '/match/new', params: { teamId } })}
    >
      <Button
        variant="secondary"
        title="⚔️ Challenges"
        onPress={() => router.push({ pathname: '/challenges', params: { teamId } })}
      />
      <LoadState
        query={matches}
        empty={
          <NothingYet>
            {isManager
              ? 'No matches yet. Set one up to use Match Day: check-in, live score and MVP.'
              : 'No matches yet. '}
          </NothingYet>
        }
      >
        {(known) => known.slice(0, MOST).map((match) => <MatchCard key={match.id} m={match} />)}
      </LoadState>
    </Block>
  )
}
