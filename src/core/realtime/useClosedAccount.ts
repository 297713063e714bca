import { useEffect, useEffectEvent } from 'react'

import { onSessionEnd } from '@/core/session/identityProvider'
import { tell } from '@/core/ui/dialog'

import { liveSocket } from './sockets'

type Reason = 'closed' | 'new_password' | 'ended'

const NEWS: Record<Reason, [title: string, text: string]> = {
  closed: ['Your account was closed', 'You’re signed out. Bookings already paid stay as they are.'],
  new_password: ['Your password was changed', 'Sign in again with the new one.'],
  ended: ['You’ve been signed out', 'Your sign-in has ended. Sign in again to go on.'],
}

export const tellSessionEnd = () => tell(...NEWS.ended)

/** What signs people out right now, and whether it did in the end. */
let leaving: Promise<boolean> | undefined

/**
 * For what signs people out and tells them of it, so that they aren't told twice. Should it fail,
 * the news that has come meanwhile counts after all.
 */
export async function whileLeaving<Result>(work: () => Promise<Result>): Promise<Result> {
  const result = work()
  const own = result.then(
    () => true,
    () => false,
  )
  leaving = own
  try {
    return await result
  } finally {
    if (leaving === own) leaving = undefined
  }
}

/**
 * Signs out at once, and says why, when the server tells that the account was closed, perhaps by a
 * parent, or has a new password, and when the identity provider has ended the session. A refused
 * call alone says too little for that.
 */
export function useClosedAccount(enabled: boolean, signOut: () => Promise<void>) {
  const leave = useEffectEvent(async (reason: Reason) => {
    // Who leaves already needs no second goodbye.
    while (leaving) if (await leaving) return
    await signOut()
    await tell(...NEWS[reason])
  })
  useEffect(() => {
    if (!enabled) return
    const stops = [
      onSessionEnd(() => void leave('ended')),
      liveSocket().hear({
        'live:account-closed': (event?: { reason?: string }) =>
          void leave(event?.reason === 'new_password' ? 'new_password' : 'closed'),
      }),
    ]
    return () => stops.forEach((stop) => stop())
  }, [enabled])
}
