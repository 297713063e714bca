import { StyleSheet, Text } from 'react-native'

import { isRefusal } from '@/core/api/refusal'
import { openErrand } from '@/core/nav/returnTrips'
import { useAuth } from '@/core/session/AuthProvider'
import { BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { type } from '@/core/ui/theme'

import type { Publishing } from './usePublish'

type PublishBarProps = {
  title: string
  /** What is still missing, in words. */
  problem: string | undefined
  publishing: Publishing
  onPress: () => void
}

/** Stays in sight below the form, and says what stands in the way. */
export function PublishBar({ title, problem, publishing, onPress }: PublishBarProps) {
  const { me } = useAuth()
  const { busy, error, failure } = publishing
  const needsId = isRefusal(failure, 'KYC_REQUIRED')
  // Whoever comes back from the check has nothing left to do but to publish.
  const isSolved = needsId && me?.kyc_status === 'verified'
  return (
    <BottomBar>
      {error && !isSolved ? <ErrorText>{error}</ErrorText> : null}
      {needsId && !isSolved ? (
        <Button variant="secondary" title="Verify my ID →" onPress={() => openErrand('/kyc')} />
      ) : null}
      {problem ? (
        <Text aria-live="polite" style={styles.problem}>
          {problem}
        </Text>
      ) : null}
      <Button title={title} loading={busy} disabled={problem !== undefined} onPress={onPress} />
    </BottomBar>
  )
}

const styles = StyleSheet.create({
  problem: { ...type.caption, textAlign: 'center' },
})
