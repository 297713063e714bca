import { useQuery } from '@tanstack/react-query'
import { useLocalSearchParams } from 'expo-router'
import { useState } from 'react'

import type { KycStatus } from '@/core/api/records/identity'
import { LoadState } from '@/core/ui/LoadState'
import { Screen } from '@/core/ui/Screen'
import { colors } from '@/core/ui/theme'

import { Capture } from './Capture'
import { isManual, stillNews } from './kycText'
import { kycStatusQuery } from './queries'
import { StartPage } from './StartPage'
import { VerifiedPage } from './VerifiedPage'

const POLL_MS = 3000

const pageOf = (status?: KycStatus) => {
  if (status?.status === 'verified') return 'verified'
  const takesPhotos = status && isManual(status) && status.status === 'pending'
  return takesPhotos && status.awaitingPhotos && status.id ? 'capture' : 'start'
}

/** Where people show who they are, and that they may drive. */
export function Kyc() {
  const { from } = useLocalSearchParams<{ from?: string }>()
  /** The partner’s page was opened in this visit: its machines answer within minutes. */
  const [isWithPartner, setWithPartner] = useState(false)
  const query = useQuery({
    ...kycStatusQuery,
    refetchOnMount: 'always',
    refetchInterval: ({ state: { data } }) =>
      isWithPartner && data && !isManual(data) && data.status === 'pending' && !data.needsReview
        ? POLL_MS
        : false,
  })
  const page = pageOf(query.data)
  return (
    // Each page begins at its top.
    <Screen key={`${page} ${query.data?.needsReview}`} edges={['bottom']} background={colors.page}>
      <LoadState query={query}>
        {(status) =>
          page === 'verified' ? (
            <VerifiedPage status={status} from={stillNews(from, status)} />
          ) : page === 'capture' ? (
            <Capture key={status.id} status={status} />
          ) : (
            <StartPage
              status={status}
              from={stillNews(from, status)}
              isWithPartner={isWithPartner}
              onPartner={setWithPartner}
            />
          )
        }
      </LoadState>
    </Screen>
  )
}
