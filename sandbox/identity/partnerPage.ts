import { html } from 'hono/html'

import { calls, layout, logo } from '../page/layout'
import type { Check, Finding } from './checks'

const FINDING: Record<Finding, string> = {
  match: 'My face and ID match',
  blurred: 'The photo is blurred',
  duplicate: 'The ID is on another account',
  unsure: 'Somebody has to look at it',
}

/** Stands for the page on which a partner takes photos of an ID and a face. */
export const partnerPage = ({ id, state, redirectUrl }: Check) =>
  layout({
    title: 'ID check',
    kind: 'checkout',
    live: true,
    content: html`<main>
      <header>${logo} <span>ID check</span></header>
      <p>Here a partner would take photos of your ID and your face. Say what they show.</p>
      <div id="id-check" data-live aria-live="polite">
        <div id="id-check-${state === 'open' ? 'open' : 'done'}" class="choices">
          ${
            state === 'open'
              ? Object.entries(FINDING).map(
                  ([finding, label]) =>
                    html`<button ${calls(`/sandbox/id-check/${id}`, { finding })}>
                      ${label}
                    </button>`,
                )
              : html`<a class="button" href="${redirectUrl}">Back to ZUVO</a>`
          }
        </div>
      </div>
    </main>`,
  })
