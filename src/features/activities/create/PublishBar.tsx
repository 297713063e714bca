import { StyleSheet, Text } from 'react-native'

import { BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { type } from '@/core/ui/theme'
import { ActionError } from '@/entities/person/ActionError'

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
  const { busy, error, failure } = publishing
  return (
    <BottomBar>
      <ActionError error={error} failure={failure} />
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
