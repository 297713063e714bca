import { html } from 'hono/html'

import { layout, logo } from './layout'

/** Where the app runs in a browser; on a phone, it has a scheme of its own. */
const APP = process.env.SANDBOX_APP_URL ? `${process.env.SANDBOX_APP_URL}/` : 'zuvo://'

type AppLink = { title: string; note: string; path: string }

/** Where a link that the app opens leads without it. */
export const appLinkPage = ({ title, note, path }: AppLink) =>
  layout({
    title,
    kind: 'checkout',
    content: html`<main>
      <header>${logo} <span>ZUVO</span></header>
      <h1>${title}</h1>
      <p class="note">${note}</p>
      <a class="button primary" href="${APP}${path}">Open in ZUVO</a>
    </main>`,
  })
