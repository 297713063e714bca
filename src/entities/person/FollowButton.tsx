import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { api, at } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import type { FollowResult } from '@/core/api/records/people'
import { refresh } from '@/core/cache/refresh'
import { Button } from '@/core/ui/Button'
import { showProblem } from '@/core/ui/toast'

const PATHS = { user: 'users', team: 'teams', company: 'companies' } as const

type FollowButtonProps = {
  kind: keyof typeof PATHS
  id: string
  /** As the server has last said. */
  following: boolean
  /** Runs with the server's answer, which also counts the followers. */
  onDone?: (result: FollowResult) => void
  style?: StyleProp<ViewStyle>
}

/** Follows somebody, a team or a company, or no longer does. It shows what was pressed at once. */
export function FollowButton({ kind, id, following, onDone, style }: FollowButtonProps) {
  const client = useQueryClient()
  const { run, busy } = useAction()
  /** What was pressed, until the server's word is there to be seen. */
  const [wanted, setWanted] = useState<boolean>()
  const on = wanted ?? following

  const toggle = () =>
    run(async () => {
      const next = !on
      setWanted(next)
      try {
        const result = await api<FollowResult>(
          next ? 'POST' : 'DELETE',
          at`/wall/follow/${PATHS[kind]}/${id}`,
        )
        if (result) onDone?.(result)
      } catch (failure) {
        showProblem(errorMessage(failure))
      }
      await refresh(client, 'person')
      setWanted(undefined)
    })
  return (
    <Button
      variant={on ? 'secondary' : 'primary'}
      title={on ? 'Following' : 'Follow'}
      disabled={busy}
      onPress={() => void toggle()}
      style={style}
    />
  )
}
