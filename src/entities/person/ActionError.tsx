import { router } from 'expo-router'

import { isRefusal } from '@/core/api/refusal'
import { useAuth } from '@/core/session/AuthProvider'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'

/** Why a press has failed, as `useAction` tells it. Who lacks an ID check is led there. */
export function ActionError({ error, failure }: { error?: string; failure: unknown }) {
  const { me } = useAuth()
  const needsId = isRefusal(failure, 'KYC_REQUIRED')
  // Whoever comes back from the check has nothing left to do but to press again.
  if (!error || (needsId && me?.kyc_status === 'verified')) return null
  if (needsId && me?.kyc_status === 'pending') {
    return (
      <ErrorText>Our team is checking your ID. We’ll notify you, then you can go on.</ErrorText>
    )
  }
  return (
    <>
      <ErrorText>{error}</ErrorText>
      {needsId ? (
        <Button variant="secondary" title="Verify my ID →" onPress={() => router.push('/kyc')} />
      ) : null}
    </>
  )
}
