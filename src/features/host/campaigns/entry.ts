import { at } from '@/core/api/client'
import type { OwnerCampaign } from '@/core/api/records/campaign'

/** A place of the owner's that may take part. */
export type CampaignPlace = OwnerCampaign['listings'][number]

export const entryPath = (campaign: OwnerCampaign, listing: CampaignPlace) =>
  at`/campaigns/${campaign.id}/listings/${listing.id}`

const STEP = 5
const USUAL_PERCENT = 20

/** The discounts to choose from. */
export function percentsOf({ minPercent, maxPercent }: OwnerCampaign): number[] {
  const count = Math.floor((maxPercent - minPercent) / STEP) + 1
  return Array.from({ length: count }, (_, index) => minPercent + index * STEP)
}

/** The one that a place joins at when its owner picks none: the nearest to what is usual. */
export const usualPercent = (campaign: OwnerCampaign): number =>
  percentsOf(campaign).reduce((best, percent) =>
    Math.abs(percent - USUAL_PERCENT) < Math.abs(best - USUAL_PERCENT) ? percent : best,
  )
