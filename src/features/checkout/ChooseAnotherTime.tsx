import { useQueryClient } from '@tanstack/react-query'
import { router, useLocalSearchParams } from 'expo-router'
import { useEffect } from 'react'

import { refresh } from '@/core/cache/refresh'
import { useT } from '@/core/i18n/language'
import { Button, type ButtonVariant } from '@/core/ui/Button'

type ChooseAnotherTimeProps = { listingId: string; variant?: ButtonVariant }

/** Leads back to the place, for whoever can't have the time they wanted. */
export function ChooseAnotherTime({ listingId, variant }: ChooseAnotherTimeProps) {
  const t = useT()
  const client = useQueryClient()
  // The page that they go back to would offer the same time again.
  useEffect(() => void refresh(client, 'listing', listingId), [client, listingId])
  // Of a stay, whose page opens at that day again; and of a service, which may also be too far away.
  const { checkIn, itemId } = useLocalSearchParams<{ checkIn?: string; itemId?: string }>()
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
