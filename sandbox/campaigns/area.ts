import { Hono } from 'hono'

import { groupOf } from '@/rules'

import type { Area } from '../area'
import { kept } from '../kept'
import { summaryOf } from '../listings/view'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { World } from '../world'
import { campaignAt } from './campaign'

const startedAt = kept((world) => world.now())
const campaignOf = (world: World) => campaignAt(startedAt(world), world.now())

const CITY = { lat: -1.2864, lng: 36.8172 }

const routes = ({ world, caller }: Sandbox) =>
  new Hono()
    .get('/campaigns/live', (c) => {
      caller(c)
      const campaign = campaignOf(world)
      return c.json(campaign.phase === 'off' ? [] : [campaign])
    })
    .get('/campaigns/:slug/listings', (c) => {
      caller(c)
      const campaign = campaignOf(world)
      if (c.req.param('slug') !== campaign.slug) refuse(404, 'NOT_FOUND')
      const { group, lat, lng } = c.req.query()
      const from = lat && lng ? { lat: Number(lat), lng: Number(lng) } : CITY
      const listings = [...world.listings.values()]
        .filter(
          ({ status, category, offers }) =>
            status === 'active' &&
            offers.some(({ kind }) => kind === 'campaign') &&
            (!group || groupOf(category) === group),
        )
        .map((listing) => summaryOf(listing, from))
        .sort((a, b) => a.distance_m - b.distance_m)
      return c.json({ campaign, listings })
    })

export const campaigns: Area = { routes: [routes] }
