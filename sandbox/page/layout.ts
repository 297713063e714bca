import { html } from 'hono/html'

export type Html = ReturnType<typeof html>

type Page = {
  title: string
  /** What the style sheet knows this kind of page by. */
  kind: 'home' | 'checkout' | 'legal'
  /** Refreshes itself, and its buttons make calls. */
  live?: boolean
  content: Html
}

export const layout = ({ title, kind, live = false, content }: Page) =>
  html`<!doctype html>
    <html lang="en">
      <head>
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width, initial-scale=1" />
        <title>${title}</title>
        <link rel="icon" href="/sandbox/assets/icon.png" />
        <link rel="stylesheet" href="/sandbox/assets/page.css" />
        ${live && html`<script type="module" src="/sandbox/assets/page.js"></script>`}
      </head>
      <body class="${kind}">
        ${content}
      </body>
    </html>`

export const logo = html`<img class="logo" src="/sandbox/assets/icon.png" alt="ZUVO" />`

/** A moment on a page, as people in Nairobi read it. */
export const when = new Intl.DateTimeFormat('en-GB', {
  dateStyle: 'full',
  timeStyle: 'short',
  timeZone: 'Africa/Nairobi',
})

export const day = new Intl.DateTimeFormat('en-GB', {
  dateStyle: 'full',
  timeZone: 'Africa/Nairobi',
})

/** The attributes of a button that makes a control call. */
export const calls = (path: string, body: Record<string, unknown> = {}) =>
  html`type="button" data-call="${path}" data-body="${JSON.stringify(body)}"`
