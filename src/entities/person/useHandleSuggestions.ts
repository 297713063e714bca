import { keepPreviousData, queryOptions, useQuery } from '@tanstack/react-query'

import { api, at } from '@/core/api/client'
import type { Suggestions } from '@/core/api/records/suggestion'
import { useRested } from '@/core/ui/useRested'

type SuggestionKind = 'all' | 'user' | 'team'

/** Somebody to pick: a person, a team or a company. */
export type HandleSuggestion = {
  kind: 'user' | 'team' | 'company'
  id: string
  name: string
  handle: string
  /** How trusted a person is, or what a team plays. */
  sub?: string
}

const listed = ({ users, teams, companies }: Suggestions): HandleSuggestion[] => [
  ...users.map(({ band, ...user }) => ({ ...user, kind: 'user' as const, sub: band })),
  ...teams.map(({ sport, format, ...team }) => ({
    ...team,
    kind: 'team' as const,
    // Of a team that plays none of the sports, both say "other".
    sub: format && format !== sport ? `${format} ${sport}` : sport,
  })),
  ...(companies ?? []).map((company) => ({ ...company, kind: 'company' as const })),
]

/** Only teams that play this. */
export type TeamFilter = { sport?: string; format?: string }

const suggestQuery = (text: string, kind: SuggestionKind, { sport, format }: TeamFilter) =>
  queryOptions({
    queryKey: ['suggest', kind, text, sport ?? '', format ?? ''],
    queryFn: () => api<Suggestions>('GET', at`/wall/suggest${{ q: text, kind, sport, format }}`),
    placeholderData: keepPreviousData,
  })

/** So long typing has to rest. */
const REST_MS = 150
const ANY: TeamFilter = {}

/**
 * Who fits a name or a handle, as it is typed, and how far the answer is. Nobody is looked up while
 * there is no text.
 */
export function useHandleSuggestionsState(
  text: string | null | undefined,
  kind: SuggestionKind = 'all',
  filter = ANY,
  restMs = REST_MS,
) {
  const rested = useRested(text ?? '', restMs)
  const isWanted = rested !== ''
  const query = useQuery({ ...suggestQuery(rested, kind, filter), enabled: isWanted })
  const { data, isFetching, refetch } = query
  const error = isWanted ? query.error : null
  /** The last answer, or failure, is about the text as it stands. */
  const settled = isWanted && rested === text && !isFetching
  return {
    items: isWanted && data ? listed(data) : [],
    loading: isWanted && !settled && !error,
    error,
    settled,
    refetch,
  }
}

/** The same where a failure needs no words. */
export const useHandleSuggestions = (
  text: string | null | undefined,
  kind?: SuggestionKind,
): HandleSuggestion[] => useHandleSuggestionsState(text, kind).items
