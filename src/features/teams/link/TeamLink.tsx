import { useQuery } from '@tanstack/react-query'
import { Redirect, useLocalSearchParams } from 'expo-router'

import { isRefusal } from '@/core/api/refusal'
import { Empty } from '@/core/ui/Empty'
import { LoadState } from '@/core/ui/LoadState'
import { readHandle } from '@/entities/person/openHandle'

/** Where a link to a team leads, from a text message or a share card: to its page. */
export function TeamLink() {
  const { handle } = useLocalSearchParams<{ handle: string }>()
  const named = useQuery({
    queryKey: ['handle', handle],
    queryFn: () => readHandle(handle),
    retry: false,
  })
  if (isRefusal(named.error)) return <Empty title="Team not found." />
  return (
    <LoadState query={named}>
      {({ kind, id }) =>
        kind === 'team' && id ? (
          <Redirect href={{ pathname: '/team/[id]', params: { id } }} />
        ) : (
          <Empty title="Team not found." />
        )
      }
    </LoadState>
  )
}
