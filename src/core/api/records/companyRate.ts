/** What a host takes off for a company's people: an item of GET /owner/company-rates. */
export type CompanyRate = {
  id: string
  company?: { name: string }
  discountBps: number
  /** Empty for all of the host's places. */
  listingIds: string[]
  /** False while the host has paused it. */
  active: boolean
}

/** GET /owner/company-lookup */
export type CompanyLookup = { name: string; ref: string }
