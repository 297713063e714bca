import { useQueryClient, type Query, type QueryClient } from '@tanstack/react-query'
import { useState } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { api, at, needReply } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import type { FollowResult } from '@/core/api/records/people'
import { refresh } from '@/core/cache/refresh'
import { Button } from '@/core/ui/Button'
import { tell } from '@/core/ui/dialog'

const PATHS = { user: 'users', team: 'teams', company: 'companies' } as const

type FollowButtonProps = {
  kind: keyof typeof PATHS
  id: string
  /** As the server has last said. */
  following: boolean
  /** Shows the server's answer, which also counts the followers. */
  onDone: (result: FollowResult) => void
  /** On the dark card of a profile. */
  onDark?: boolean
  /** They follow the person already. */
  back?: boolean
  name?: string
  /** Asks before the person no longer follows them. */
  mayEnd?: () => Promise<boolean>
  style?: StyleProp<ViewStyle>
}

/**
 * What follows from it, all over the wall. Only lists of who follows whom wait until people come back
 * to them: whoever was just let go there can be followed again.
 */
async function showElsewhere(client: QueryClient) {
  const isNoList = ({ queryKey: [, what] }: Query) => what !== 'follows'
  await client.invalidateQueries({ queryKey: ['wall'], refetchType: 'none' })
  await client.refetchQueries({ queryKey: ['wall'], type: 'active', predicate: isNoList })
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
        const path = at`/wall/follow/${PATHS[kind]}/${id}`
        onDone(await needReply(api<FollowResult>(next ? 'POST' : 'DELETE', path)))
        await showElsewhere(client)
      } catch (failure) {
        // Perhaps only the answer got lost.
        void refresh(client, 'person')
        void tell('Couldn’t update', errorMessage(failure))
      }
      setWanted(undefined)
    })
  const title = on ? `${onDark ? '✓ ' : ''}Following` : back ? 'Follow back' : 'Follow'
  return (
    <Button
      variant={on ? (onDark ? 'onDark' : 'secondary') : onDark ? 'accent' : 'primary'}
      title={title}
      aria-label={`${title} ${name}`.trim()}
      disabled={busy}
      onPress={() => void toggle()}
      style={style}
    />
  )
}
