/*
 * Serves two pages: all places of the world sorted by title, whatever their status, and for each
 * place a page with its door code, as a picture and as text to copy. Both read the world at each
 * request, so a new title shows at the next load. The text comes from doorCode, and placeBehind
 * checks the same signature when a code is scanned.
 */
import { Hono } from 'hono'
import { html } from 'hono/html'

import { CATEGORY_LABEL } from '@/rules'

import { layout, logo } from '../page/layout'
import type { Sandbox } from '../sandbox'
import { doorCode } from './doorCode'
import { listingOf } from './find'

/** The codes that hang at the doors, for phones that can't go there. */
export const doorRoutes = ({ world }: Sandbox) =>
  new Hono()
    .get('/sandbox/doors', (c) =>
      c.html(
        layout({
          title: 'Doors',
          kind: 'checkout',
          content: html`<main>
            <header>${logo} <span>Doors</span></header>
            <p>Each place has a code at its door. Whoever has booked scans it and is in.</p>
            <ul class="doors">
              ${[...world.listings.values()]
                .sort((a, b) => a.title.localeCompare(b.title))
                .map(
                  ({ id, title, category }) =>
                    html`<li>
                      <a href="/sandbox/doors/${id}">${title}</a> · ${CATEGORY_LABEL[category]}
                    </li>`,
                )}
            </ul>
          </main>`,
        }),
      ),
    )
    .get('/sandbox/doors/:id', async (c) => {
      // An unknown id ends here with LISTING_NOT_FOUND, before anything is drawn.
      const listing = listingOf(world, c.req.param('id'))
      // Made from the version that holds now. Once that goes up, this page has the new code, while
      // a copy of the old one is refused with QR_REVOKED.
      const code = doorCode(listing)
      // Drawing codes takes a library that nothing else needs.
      const { qrPicture } = await import('../page/qrPicture')
      return c.html(
        layout({
          title: `Door of ${listing.title}`,
          kind: 'checkout',
          live: true,
          content: html`<main>
            <header>${logo} <span>Scan to check in</span></header>
            <h1>${listing.title}</h1>
            <p>${listing.addressText}</p>
            ${qrPicture(code)}
            <p>
              <button type="button" class="text" data-copy="${code}">${code}</button>
            </p>
            <p><a href="/sandbox/doors">Other doors</a></p>
          </main>`,
        }),
      )
    })
