import { router } from 'expo-router'

import { useT } from '@/core/i18n/language'
import { Button, type ButtonVariant } from '@/core/ui/Button'

type ChooseAnotherTimeProps = { listingId: string; variant?: ButtonVariant }

/** Leads back to the place, for whoever can't have the time they wanted. */
export function ChooseAnotherTime({ listingId, variant }: ChooseAnotherTimeProps) {
  const t = useT()
  const place = { pathname: '/listing/[id]', params: { id: listingId } } as const
  return (
    <Button
      variant={variant}
      title={t('Choose another time')}
      onPress={() => router.dismissTo(place)}
    />
  )
}
