import { BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { Missing } from '@/core/ui/Missing'
import { ActionError } from '@/entities/person/ActionError'

import type { Publishing } from './useNewActivity'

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
      <Missing>{problem}</Missing>
      <Button title={title} loading={busy} disabled={problem !== undefined} onPress={onPress} />
    </BottomBar>
  )
}
