import { Hono, type Context } from 'hono'

import type { Campaign, OwnerCampaign } from '@/core/api/records/campaign'
import { campaignEntryProblem, groupOf, isRaisedLately } from '@/rules'

import { bodyOf } from '../http'
import { bookingsWith, newOffer } from '../listings/offers'
import type { StoredListing } from '../listings/records'
import { listingFor } from '../listings/rights'
import { placeProblem } from '../promotions/eligible'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { campaignsOf } from './campaign'

const entryOf = (world: World, { inside }: StoredListing, { id }: Campaign) =>
  inside.offers.find(({ campaignId, endsAt }) => campaignId === id && endsAt > world.now())

const takesPart = ({ category }: StoredListing, { groups }: Campaign) =>
  groups.some((group) => group === groupOf(category))

/** Why a place can't join. A deal is a discount like any other, which promotions aren't. */
const entryProblem = (world: World, listing: StoredListing) =>
  placeProblem(world, listing) ??
  (isRaisedLately(listing.inside.priceRaisedAt, world.now()) ? 'PRICE_RAISED_RECENTLY' : null)

const ownerCampaigns = (world: World, owner: Person): OwnerCampaign[] =>
  campaignsOf(world).map((campaign) => ({
    ...campaign,
    listings: [...world.listings.values()]
      .filter(
        (listing) =>
          listing.ownerId === owner.id &&
          listing.status === 'active' &&
          takesPart(listing, campaign),
      )
      .map((listing) => {
        const entry = entryOf(world, listing, campaign)
        return {
          id: listing.id,
          title: listing.title,
          entry: entry
            ? {
                percent: entry.percent,
                maxBookings: entry.maxBookings,
                used: bookingsWith(world, listing, entry).length,
              }
            : null,
          problem: entry ? null : entryProblem(world, listing),
        }
      }),
  }))

/** Owners' places in the campaigns that are open. */
export function entryRoutes({ world, caller }: Sandbox) {
  const askedFor = (c: Context) => {
    const listing = listingFor(world, caller(c), c.req.param('listingId') ?? '', 'own')
    const campaign =
      campaignsOf(world).find(({ id }) => id === c.req.param('id')) ?? refuse(409, 'CAMPAIGN_ENDED')
    return { listing, campaign }
  }
  const leave = (listing: StoredListing, campaign: Campaign) => {
    const entry = entryOf(world, listing, campaign)
    if (entry) listing.inside.offers = listing.inside.offers.filter((offer) => offer !== entry)
    return entry
  }

  return new Hono()
    .get('/campaigns/mine', (c) => c.json(ownerCampaigns(world, caller(c))))
    .put('/campaigns/:id/listings/:listingId', async (c) => {
      const { listing, campaign } = askedFor(c)
      const { percent, max_bookings } = await bodyOf(c)
      const { category } = listing
      const problem =
        campaignEntryProblem(
          {
            status: 'published',
            endsAt: Date.parse(campaign.endsAt),
            groups: campaign.groups,
            minBps: campaign.minPercent * 100,
            maxBps: campaign.maxPercent * 100,
          },
          {
            category,
            group: groupOf(category),
            discountBps: Number(percent) * 100,
            maxBookings: max_bookings as number | null,
          },
          world.now(),
        ) ?? entryProblem(world, listing)
      if (problem) return refuse(409, problem)
      const entry = entryOf(world, listing, campaign)
      if (entry && campaign.phase === 'live') {
        // Renters count on what they have seen. The same terms once more are no change.
        const isSame = entry.percent === percent && entry.maxBookings === max_bookings
        return isSame ? c.body(null, 204) : refuse(409, 'CAMPAIGN_STARTED')
      }
      leave(listing, campaign)
      listing.inside.offers.push(
        newOffer(listing, {
          kind: 'campaign',
          percent: Number(percent),
          maxBookings: max_bookings as number | null,
          startsAt: Math.max(world.now(), Date.parse(campaign.startsAt)),
          endsAt: Date.parse(campaign.endsAt),
          campaignId: campaign.id,
        }),
      )
      return c.body(null, 204)
    })
    .delete('/campaigns/:id/listings/:listingId', (c) => {
      const { listing, campaign } = askedFor(c)
      const entry = leave(listing, campaign)
      // What it has brought in still counts.
      if (entry && entry.startsAt <= world.now()) {
        listing.inside.offers.push({ ...entry, endsAt: world.now() })
      }
      return c.body(null, 204)
    })
}
