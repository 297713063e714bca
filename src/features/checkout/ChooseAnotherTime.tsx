import { useQueryClient } from '@tanstack/react-query'
import { router, useLocalSearchParams } from 'expo-router'
import { useEffect } from 'react'

import { refresh } from '@/core/cache/refresh'
import { useT } from '@/core/i18n/language'
import { safeBack } from '@/core/nav/returnTrips'
import { Button, type ButtonVariant } from '@/core/ui/Button'

type Route = Partial<Record<'checkIn' | 'itemId' | 'challengeId', string>>

type ChooseAnotherTimeProps = { listingId: string; variant?: ButtonVariant }

/**
 * Leads back to the place, for whoever can't have the time they wanted. The time of a challenge is
 * agreed: that leads back to the other pitches.
 */
export function ChooseAnotherTime({ listingId, variant }: ChooseAnotherTimeProps) {
  const t = useT()
  const client = useQueryClient()
  // The page that they go back to would offer the same time again.
  useEffect(() => void refresh(client, 'listing', listingId), [client, listingId])
  // Of a stay, whose page opens at that day again; and of a service, which may also be too far away.
  const { checkIn, itemId, challengeId } = useLocalSearchParams<Route>()
  if (challengeId) {
    const pitches = { pathname: '/challenge/pitches', params: { id: challengeId } } as const
    return <Button variant={variant} title="Find another pitch" onPress={() => safeBack(pitches)} />
  }
  const params = { id: listingId, ...(checkIn && { checkIn }) }
  return (
    <Button
      variant={variant}
      title={
        checkIn
          ? 'Choose other dates'
          : itemId
            ? 'Change the appointment'
            : t('Choose another time')
      }
      onPress={() => router.dismissTo({ pathname: '/listing/[id]', params })}
    />
  )
}
