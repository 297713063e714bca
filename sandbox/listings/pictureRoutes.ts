import { Hono } from 'hono'

import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { listingOf } from './find'
import { drawPhoto } from './pictures/draw'
import { isFrame } from './pictures/paths'

/** The photos of the places: media/places/{listing}/{number}/{size}.svg */
export const pictureRoutes = ({ world }: Sandbox) =>
  new Hono().get('/media/places/:id/:index/:file', (c) => {
    const listing = listingOf(world, c.req.param('id'))
    const index = Number(c.req.param('index'))
    const frame = c.req.param('file').replace(/\.svg$/, '')
    if (!listing.images[index] || !isFrame(frame)) return refuse(404, 'NOT_FOUND')
    return c.body(drawPhoto(listing, index, frame), 200, {
      'content-type': 'image/svg+xml',
      'cache-control': 'public, max-age=86400',
    })
  })
