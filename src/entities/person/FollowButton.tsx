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
  /** On the dark card of a profile. */
  onDark?: boolean
  /** They follow the person already. */
  back?: boolean
  name?: string
  /** Asks before the person no longer follows them. */
  mayEnd?: () => Promise<boolean>
  style?: StyleProp<ViewStyle>
}

/** Follows somebody, a team or a company, or no longer does. It shows what was pressed at once. */
export function FollowButton({
  kind,
  id,
  following,
  onDone,
  onDark = false,
  back = false,
  name = '',
  mayEnd,
  style,
}: FollowButtonProps) {
  const client = useQueryClient()
  const { run, busy } = useAction()
  /** What was pressed, until the server's word is there to be seen. */
  const [wanted, setWanted] = useState<boolean>()
  const on = wanted ?? following

  const toggle = () =>
    run(async () => {
      const next = !on
      if (!next && mayEnd && !(await mayEnd())) return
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
  const title = on ? `${onDark ? '✓ ' : ''}Following` : back ? 'Follow back' : 'Follow'
  return (
    <Button
      variant={on ? (onDark ? 'onDark' : 'secondary') : onDark ? 'accent' : 'primary'}
      title={title}
      accessibilityLabel={`${title} ${name}`.trim()}
      disabled={busy}
      onPress={() => void toggle()}
      style={style}
    />
  )
}
