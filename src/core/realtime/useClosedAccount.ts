import { useEffect, useEffectEvent } from 'react'

import { tell } from '@/core/ui/dialog'

import { liveSocket } from './sockets'

type Reason = 'closed' | 'new_password'

const NEWS: Record<Reason, [title: string, text: string]> = {
  closed: ['Your account was closed', 'You’re signed out. Bookings already paid stay as they are.'],
  new_password: ['Your password was changed', 'Sign in again with the new one.'],
}

/** Somebody deletes their account on this phone, and is told by its screen. */
let isOwnDoing = false

export async function whileDeletingAccount<Result>(work: () => Promise<Result>): Promise<Result> {
  isOwnDoing = true
  try {
    return await work()
  } finally {
    isOwnDoing = false
  }
}

/**
 * Signs out at once when the server tells that the account was closed, perhaps by a parent, or has a
 * new password. A refused call alone says too little for that.
 */
export function useClosedAccount(enabled: boolean, signOut: () => Promise<void>) {
  const leave = useEffectEvent(async (reason: Reason) => {
    if (isOwnDoing) return
    await signOut()
    await tell(...NEWS[reason])
  })
  useEffect(() => {
    if (!enabled) return
    return liveSocket().hear({
      'live:account-closed': (event?: { reason?: string }) =>
        void leave(event?.reason === 'new_password' ? 'new_password' : 'closed'),
    })
  }, [enabled])
}
