import type { CategoryKey } from '@/core/ui/theme'
import { RecentlyViewed } from '@/entities/viewed/RecentlyViewed'

import { CampaignBanner } from '../deals/CampaignBanner'

/** Before a group's places: what is on offer, and the way back to what was looked at. */
export const ListHead = ({ group }: { group: CategoryKey }) => (
  <>
    <CampaignBanner group={group} />
    <RecentlyViewed />
  </>
)
