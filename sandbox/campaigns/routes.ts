import { Hono } from 'hono'

import { groupOf, NAIROBI } from '@/rules'

import { offersOf } from '../listings/offers'
import { pointIn, summaryOf } from '../listings/view'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { campaignsOf } from './campaign'

export const campaignRoutes = ({ world, caller }: Sandbox) =>
  new Hono()
    .get('/campaigns/live', (c) => {
      caller(c)
      return c.json(campaignsOf(world).filter(({ phase }) => phase !== 'off'))
    })
    .get('/campaigns/:slug/listings', (c) => {
      const person = caller(c)
      const campaign =
        campaignsOf(world).find(({ slug }) => slug === c.req.param('slug')) ??
        refuse(404, 'NOT_FOUND')
      const { group, ...where } = c.req.query()
      const from = pointIn(where) ?? NAIROBI
      const listings = [...world.listings.values()]
        .filter(
          (listing) =>
            listing.status === 'active' &&
            (!group || groupOf(listing.category) === group) &&
            offersOf(world, listing).some((offer) => offer.campaign?.name === campaign.name),
        )
        .map((listing) => summaryOf(world, listing, from, person))
        .sort((a, b) => a.distance_m - b.distance_m)
      return c.json({ campaign, listings })
    })
