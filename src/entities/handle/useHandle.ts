import { queryOptions, useQuery } from '@tanstack/react-query'

import { api, at, needReply } from '@/core/api/client'
import { useRested } from '@/core/ui/useRested'
import { HANDLE_LENGTH, normalizeTeamHandle } from '@/rules'

const [, MAX] = HANDLE_LENGTH

export const HANDLE_FORM = `${HANDLE_LENGTH.join('–')} characters: letters, numbers and _. Starts with a letter.`

/** "12 Stars FC!" is stars_fc. Empty for a name without letters. */
const handleFromName = (name: string): string =>
  name
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, '_')
    .replace(/^[^a-z]+/, '')
    .replace(/_+$/, '')
    .slice(0, MAX)

const availableQuery = (path: string, handle: string) =>
  queryOptions({
    queryKey: ['handle', handle, path],
    queryFn: () => needReply(api<{ available: boolean }>('GET', at`${path}${{ handle }}`)),
  })

type HandleOptions = {
  /** As somebody has typed it. Null while it follows the name. */
  typed: string | null
  name?: string
  /** How it is stored, or null when it can’t be one. */
  normalize?: (typed: string) => string | null
  /** Where the server tells whether it is free. Without it, that turns out when it is sent. */
  checkedAt?: string
  /** Their own already: nobody has to ask for it. */
  own?: string | null
  restMs?: number
}

/** Half a second’s rest and less is no pause for whoever thinks of a name. */
const REST_MS = 400

/** A handle that somebody gives to what is theirs, as far as it is known whether they can have it. */
export function useHandle({
  typed,
  name = '',
  normalize = normalizeTeamHandle,
  checkedAt = '',
  own = null,
  restMs = REST_MS,
}: HandleOptions) {
  const text = typed ?? handleFromName(name)
  const handle = normalize(text)
  const isNew = handle !== null && handle !== own
  const isRested = useRested(handle ?? '', restMs) === handle
  const isAsked = isNew && checkedAt !== ''
  const { data, isFetching, isError, refetch } = useQuery({
    ...availableQuery(checkedAt, handle ?? ''),
    enabled: isAsked && isRested,
  })
  const answer = isAsked && isRested ? data : undefined
  const isChecking = isAsked && (!isRested || isFetching)
  return {
    text,
    /** As it is stored; null while the text can’t be one. */
    handle,
    isNew,
    isFree: answer?.available === true,
    isTaken: answer?.available === false,
    isChecking,
    /** Where nobody could tell whether it is free. */
    checkAgain: isError && !answer && !isChecking ? () => void refetch() : undefined,
  }
}

export type Handle = ReturnType<typeof useHandle>
