import { Hono } from 'hono'
import { html } from 'hono/html'

import { partnerLink, WEB_ORIGIN } from '@/rules'

import { layout, logo } from '../page/layout'
import { personId } from '../people/seed'
import type { Sandbox } from '../sandbox'

/** Those who bring companies to ZUVO, and whose account each of them is. */
const PARTNERS = [
  { code: 'AMANI', name: 'Amani Insurance Brokers', ownerId: personId('venueManager') },
  { code: 'TUMAI', name: 'Tumaini Payroll', ownerId: null },
]

export const isPartnerCode = (typed: string) => PARTNERS.some(({ code }) => code === typed)

export const partnerRoutes = ({ caller }: Sandbox) =>
  new Hono().get('/partners/mine', (c) => {
    const { id } = caller(c)
    return c.json(PARTNERS.filter(({ ownerId }) => ownerId === id).map(({ name }) => ({ name })))
  })

/** The partner programme's pages on the web site. Nobody signs in here: it shows all partners. */
export const partnerPages = ({ world }: Sandbox) => {
  const broughtBy = (partner: string) =>
    [...world.companies.values()]
      .filter(({ partnerCode }) => partnerCode === partner)
      .map(({ name }) => name)
      .join(', ')
  return new Hono()
    .get('/partner', (c) =>
      c.html(
        layout({
          title: 'Partner portal · ZUVO',
          kind: 'legal',
          content: html`<main>
            ${logo}
            <h1>Partner portal</h1>
            ${PARTNERS.map(
              ({ code, name }) =>
                html`<h2>${name}</h2>
                  <p>Code ${code} · ${partnerLink(WEB_ORIGIN, code)}</p>
                  <p>Companies introduced: ${broughtBy(code) || 'none yet'}</p>`,
            )}
          </main>`,
        }),
      ),
    )
    .get('/for-business', (c) =>
      c.html(
        layout({
          title: 'ZUVO for Business',
          kind: 'legal',
          content: html`<main>
            ${logo}
            <h1>ZUVO for Business</h1>
            <p>Your company pays for what its people book, within limits that you set.</p>
            <h2 id="talk">Talk to us</h2>
            <p>Do you advise companies, or run their payroll? Tell us whom you work with.</p>
          </main>`,
        }),
      ),
    )
}
