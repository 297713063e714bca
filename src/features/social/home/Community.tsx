import { BeingBuiltNote } from '@/core/nav/BeingBuilt'
import { Screen } from '@/core/ui/Screen'
import { colors } from '@/core/ui/theme'

import { OwedShares } from './OwedShares'

/** The Community tab's home. */
export const Community = () => (
  <Screen edges={[]} background={colors.page}>
    <OwedShares />
    <BeingBuiltNote />
  </Screen>
)
