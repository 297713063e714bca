import { html } from 'hono/html'

import { newId } from '../ids'
import { kept } from '../kept'
import type { StoredListing } from '../listings/records'
import { calls, layout, logo } from '../page/layout'
import { refuse } from '../refusal'
import type { Person, World } from '../world'
import { GOOGLE_PATH } from './published'
import { read } from './read'

/** Somebody who was sent to Google to let ZUVO see when they are busy. */
type Consent = { id: string; person: Person; listing: StoredListing; isGiven: boolean }

const consents = kept(() => new Map<string, Consent>())

/** Gives the path of the page on which Google asks. */
export function askGoogle(world: World, person: Person, listing: StoredListing): string {
  const id = newId()
  consents(world).set(id, { id, person, listing, isGiven: false })
  return `/sandbox/google/${id}`
}

export const consentOf = (world: World, id: string): Consent =>
  consents(world).get(id) ?? refuse(404, 'NOT_FOUND')

export function allow(world: World, consent: Consent) {
  const { person, listing } = consent
  consent.isGiven = true
  listing.inside.google = read(world, listing, {
    id: newId(),
    label: 'Google Calendar',
    url: new URL(GOOGLE_PATH, 'https://sandbox').href,
    email: person.google ?? person.email,
    busy: [],
    readAt: null,
    triedAt: 0,
    error: null,
  })
}

/** Stands for the page on which Google asks for leave. */
export const consentPage = ({ id, listing, isGiven }: Consent) =>
  layout({
    title: 'Google Calendar',
    kind: 'checkout',
    live: true,
    content: html`<main>
      <header>${logo} <span>Google Calendar</span></header>
      <p>Here Google would ask you to sign in.</p>
      <div id="consent" data-live aria-live="polite">
        ${
          isGiven
            ? html`<p id="consent-given"><b>Connected.</b> Close this page and go back to ZUVO.</p>`
            : html`<div id="consent-open">
                <p>
                  ZUVO wants to see when you’re busy, for ${listing.title}. Not what you do then.
                </p>
                <button class="primary" ${calls(`/sandbox/google/${id}`)}>Allow</button>
              </div>`
        }
      </div>
    </main>`,
  })
