import { keepPreviousData, queryOptions, useQuery } from '@tanstack/react-query'

import { api } from '@/core/api/client'
import type { Suggestions } from '@/core/api/records/suggestion'
import { useRested } from '@/core/ui/useRested'

export type SuggestionKind = 'all' | 'user' | 'team'

/** Somebody to pick: a person, a team or a company. */
export type HandleSuggestion = {
  kind: 'user' | 'team' | 'company'
  id: string
  name: string
  handle: string
  /** How trusted a person is, or what a team plays. */
  sub?: string
}

const listed = ({ users, teams, companies = [] }: Suggestions): HandleSuggestion[] => [
  ...users.map(({ band, ...user }) => ({ ...user, kind: 'user' as const, sub: band })),
  ...teams.map(({ sport, format, ...team }) => ({
    ...team,
    kind: 'team' as const,
    sub: format ? `${format} ${sport}` : sport,
  })),
  ...companies.map((company) => ({ ...company, kind: 'company' as const })),
]

const suggestQuery = (text: string, kind: SuggestionKind) =>
  queryOptions({
    queryKey: ['suggest', kind, text],
    queryFn: () =>
      api<Suggestions>('GET', `/wall/suggest?q=${encodeURIComponent(text)}&kind=${kind}`),
    placeholderData: keepPreviousData,
  })

const REST_MS = 150

/** Who fits a name or a handle, as it is typed; nobody while there is no text. */
export function useHandleSuggestions(
  text: string | null | undefined,
  kind: SuggestionKind = 'all',
): HandleSuggestion[] {
  const rested = useRested(text ?? '', REST_MS)
  const { data } = useQuery({ ...suggestQuery(rested, kind), enabled: rested !== '' })
  return rested !== '' && data ? listed(data) : []
}
