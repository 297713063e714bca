import { Button } from '@/core/ui/Button'
import { Empty } from '@/core/ui/Empty'
import { Screen } from '@/core/ui/Screen'

import { safeBack } from './returnTrips'

/** What an address shows until its screen is there. */
export function BeingBuilt() {
  return (
    <Screen edges={['bottom']}>
      <BeingBuiltNote />
      <Button title="Go back" variant="secondary" onPress={() => safeBack()} />
    </Screen>
  )
}

/** The same, where a page already has something to show above it. */
export const BeingBuiltNote = () => (
  <Empty title="Being built" body="This part of ZUVO isn’t ready yet. It’s on its way." />
)
