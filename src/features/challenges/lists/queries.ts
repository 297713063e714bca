import { queryOptions } from '@tanstack/react-query'

import { api, at, needReply } from '@/core/api/client'
import type { Challenge, TeamChallenges } from '@/core/api/records/challenge'

export const teamChallengesQuery = (teamId: string) =>
  queryOptions({
    queryKey: ['challenges', teamId],
    queryFn: () => needReply(api<TeamChallenges>('GET', at`/challenges?team_id=${teamId}`)),
  })

export const openChallengesQuery = (sport: string, format: string | null) =>
  queryOptions({
    queryKey: ['challenges', 'open', sport, format],
    queryFn: () =>
      needReply(
        api<Challenge[]>(
          'GET',
          format
            ? at`/challenges/open?sport=${sport}&format=${format}`
            : at`/challenges/open?sport=${sport}`,
        ),
      ),
  })
