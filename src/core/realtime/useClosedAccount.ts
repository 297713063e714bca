import { useEffect, useEffectEvent } from 'react'

import { tell } from '@/core/ui/dialog'

import { liveSocket } from './sockets'

/**
 * Signs out at once when the server tells that the account was closed, perhaps by a parent. A refused
 * call alone says too little for that.
 */
export function useClosedAccount(enabled: boolean, signOut: () => Promise<void>) {
  const leave = useEffectEvent(async () => {
    await signOut()
    await tell(
      'Your account was closed',
      'You’re signed out. Bookings already paid stay as they are.',
    )
  })
  useEffect(() => {
    if (!enabled) return
    const socket = liveSocket()
    const hear = () => void leave()
    socket.on('live:account-closed', hear)
    return () => void socket.off('live:account-closed', hear)
  }, [enabled])
}
