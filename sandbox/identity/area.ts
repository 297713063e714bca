import { html } from 'hono/html'

import { KYC_PHOTO_SLOTS, KYC_REJECT_REASONS } from '@/rules'

import type { Area } from '../area'
import { calls, type Html } from '../page/layout'
import type { World } from '../world'
import { checksOf, hearFromPartner, licencesOf } from './checks'
import { identityPageRoutes, identityRoutes } from './routes'

/** "ID_EXPIRED" as a button says it: "ID expired". */
const inWords = (code: string) =>
  (code[0] + code.slice(1).toLowerCase().replaceAll('_', ' ')).replace(/^Id\b/, 'ID')

const photo = (url?: string) =>
  url && html`<a href="/v1/${url}" target="_blank"><img src="/v1/${url}" alt="" /></a>`

const NONE = html`<p id="no-papers" class="note">
  Photos of IDs and driving licences that people send wait here for your yes or no.
</p>`

/** What ZUVO's reviewers have before them. */
function papers(world: World): Html[] {
  const nameOf = (id: string) => world.people.get(id)?.record.full_name
  const ids = checksOf(world)
    .filter(({ state }) => state === 'in review')
    .map(({ id, personId, photos, challenge }) => {
      const path = `/sandbox/identity/${personId}`
      return html`<div id="id-${id}" class="booking">
        <p>
          <b>ID of ${nameOf(personId)}</b><br />
          <small>Selfie: ${challenge}</small>
        </p>
        <div class="choices photos">${KYC_PHOTO_SLOTS.map((slot) => photo(photos[slot]))}</div>
        <div class="choices">
          <button class="primary" ${calls(path)}>Approve</button>
          ${Object.keys(KYC_REJECT_REASONS).map(
            (reason) => html`<button ${calls(path, { reason })}>${inWords(reason)}</button>`,
          )}
        </div>
      </div>`
    })
  const licences = [...licencesOf(world)].map(([personId, url]) => {
    const path = `/sandbox/licence/${personId}`
    return html`<div id="licence-${personId}" class="booking">
      <p><b>Driving licence of ${nameOf(personId)}</b></p>
      <div class="choices photos">${photo(url)}</div>
      <div class="choices">
        <button class="primary" ${calls(path, { fine: true })}>Approve</button>
        <button ${calls(path, { fine: false })}>Not readable</button>
      </div>
    </div>`
  })
  const all = [...ids, ...licences]
  return all.length > 0 ? all : [NONE]
}

export const identity: Area = {
  routes: [identityRoutes],
  pages: [identityPageRoutes],
  tick: hearFromPartner,
  card: { id: 'papers', title: 'IDs and licences', content: papers },
}
