import { router, useLocalSearchParams } from 'expo-router'

import { useT } from '@/core/i18n/language'
import { Button, type ButtonVariant } from '@/core/ui/Button'

type ChooseAnotherTimeProps = { listingId: string; variant?: ButtonVariant }

/** Leads back to the place, for whoever can't have the time they wanted. */
export function ChooseAnotherTime({ listingId, variant }: ChooseAnotherTimeProps) {
  const t = useT()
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
