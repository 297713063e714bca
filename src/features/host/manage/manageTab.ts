import type { ReactNode, RefObject } from 'react'
import type { ScrollView } from 'react-native'

import type { ManagedListing } from '@/core/api/records/listing'

/** A tab draws the page below the title: `BarContent`, `top` first, and a `BottomBar` if it saves. */
export type ManageTabProps = {
  listing: ManagedListing
  /** What scrolls. */
  page: RefObject<ScrollView | null>
  /** What the place is and the way to everything else of it. Scrolls with the tab. */
  top: ReactNode
}
