import { Hono } from 'hono'

import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { listingOf } from './find'
import { drawPhoto } from './pictures/draw'
import { AS_PICTURE, isFrame, PAPER_PATH } from './pictures/paths'

const PAPER = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 240 240">
  <rect width="240" height="240" fill="#9a7b5b"/>
  <rect x="48" y="24" width="144" height="192" fill="#fbfaf5"/>
  <path d="M68 56h64M68 84h104M68 100h104M68 116h88M68 132h104" stroke="#8a8f98" stroke-width="6"/>
  <circle cx="150" cy="176" r="20" fill="none" stroke="#2f5fa8" stroke-width="5"/>
</svg>`

/** The photos of the places: media/places/{listing}/{number}/{size}.svg */
export const pictureRoutes = ({ world }: Sandbox) =>
  new Hono()
    .get(`/${PAPER_PATH}`, (c) => c.body(PAPER, 200, AS_PICTURE))
    .get('/media/places/:id/:index/:file', (c) => {
      const listing = listingOf(world, c.req.param('id'))
      const index = Number(c.req.param('index'))
      const frame = c.req.param('file').replace(/\.svg$/, '')
      if (!listing.images[index] || !isFrame(frame)) return refuse(404, 'NOT_FOUND')
      return c.body(drawPhoto(listing, index, frame), 200, AS_PICTURE)
    })
