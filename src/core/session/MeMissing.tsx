import { useEffect, useEffectEvent } from 'react'

import { useAction } from '@/core/actions/useAction'
import { LoadState } from '@/core/ui/LoadState'

import { useAuth } from './AuthProvider'

/** In place of what needs the person's own record: asks the server for it, and says why it can't. */
export function MeMissing() {
  const { refresh } = useAuth()
  const { failure, run } = useAction()
  const read = () => run(refresh)
  const readFirst = useEffectEvent(read)
  useEffect(() => void readFirst(), [])
  return <LoadState query={{ data: undefined, error: failure, refetch: read }} />
}
