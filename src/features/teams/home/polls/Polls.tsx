import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'
import { useState } from 'react'

import type { Team } from '@/core/api/records/team'
import { openInTabs } from '@/core/nav/openInTabs'
import { Button } from '@/core/ui/Button'
import { LoadState } from '@/core/ui/LoadState'
import { teamPollsQuery } from '@/entities/team/queries'

import { Block, NothingYet } from '../Block'
import { PollCard } from './PollCard'
import { useAnswerPoll } from './useAnswerPoll'

type PollsProps = { team: Team; isManager: boolean; onFailure: (reason: unknown) => void }

/** Who will play in the next games. */
export function Polls({ team, isManager, onFailure }: PollsProps) {
  const { id: teamId, format } = team
  const polls = useQuery(teamPollsQuery(teamId))
  const { answer, answerTo } = useAnswerPoll(teamId, onFailure)
  const [open, setOpen] = useState<string>()
  return (
    <Block
      title="Who’s in?"
      link={isManager && '+ Ask the squad'}
      onPress={() => router.push({ pathname: '/team/poll-new', params: { teamId } })}
    >
      <LoadState
        query={polls}
        empty={
          <NothingYet>
            {isManager
              ? 'Ask your squad who’s available — or book a pitch for the team and we’ll ask for you.'
              : 'No games scheduled yet. Your captain will ask who’s in.'}
          </NothingYet>
        }
      >
        {(known) =>
          known.map((poll) => (
            <PollCard
              key={poll.id}
              poll={{ ...poll, myResponse: answerTo(poll) }}
              format={format}
              isExpanded={poll.id === open}
              onToggle={() => setOpen(poll.id === open ? undefined : poll.id)}
              onAnswer={(response) => answer({ pollId: poll.id, response })}
            />
          ))
        }
      </LoadState>
      {isManager ? (
        <Button
          variant="secondary"
          title="⚽ Book a pitch for the team"
          onPress={() => openInTabs('/')}
        />
      ) : null}
    </Block>
  )
}
