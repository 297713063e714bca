import { StyleSheet, Text } from 'react-native'

import { isRefusal } from '@/core/api/refusal'
import { openErrand } from '@/core/nav/returnTrips'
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
export const PublishBar = ({
  title,
  problem,
  publishing: { busy, error, failure },
  onPress,
}: PublishBarProps) => (
  <BottomBar>
    {error ? <ErrorText>{error}</ErrorText> : null}
    {isRefusal(failure, 'KYC_REQUIRED') ? (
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

const styles = StyleSheet.create({
  problem: { ...type.caption, textAlign: 'center' },
})
