import { Hono } from 'hono'
import { html } from 'hono/html'

import { PASSWORD_MIN } from '@/rules'

import { layout, logo, type Html } from '../page/layout'
import { Refusal } from '../refusal'
import type { Sandbox } from '../sandbox'
import { sendPasswordCode, setPassword } from './passwords'
import { findPerson } from './people'

const page = (content: Html, problem?: string) =>
  layout({
    title: 'Reset your password',
    kind: 'checkout',
    content: html`<main>
      <header>${logo} <span>ZUVO</span></header>
      <h1>Reset your password</h1>
      ${problem && html`<p role="alert">${problem}</p>`} ${content}
    </main>`,
  })

const askWho = html`<form method="post">
  <label>Phone or email <input name="identifier" autocomplete="username" required /></label>
  <button class="primary">Send me a code</button>
</form>`

const askPassword = (identifier: string) =>
  html`<form method="post">
    <input type="hidden" name="identifier" value="${identifier}" />
    <label>Code <input name="otp" autocomplete="one-time-code" required /></label>
    <label>
      New password <input name="password" type="password" autocomplete="new-password" required />
    </label>
    <button class="primary">Set new password</button>
  </form>`

const problemWith = ({ code }: Refusal) =>
  code.startsWith('PASSWORD')
    ? `Take at least ${PASSWORD_MIN} characters with letters and digits, but not your number or address.`
    : code.startsWith('OTP')
      ? 'That code isn’t right or no longer works. Wait a minute before you ask for a new one.'
      : 'That didn’t work. Check what you typed.'

/** ZUVO's web page for a new password. */
export const passwordPages = (sandbox: Sandbox) =>
  new Hono()
    .get('/signin', (c) => c.html(page(askWho)))
    .post('/signin', async (c) => {
      const { identifier = '', otp, password } = await c.req.parseBody()
      const isLast = otp !== undefined
      try {
        const person = findPerson(sandbox.world, String(identifier))
        if (isLast && person) {
          setPassword(sandbox, person, { otp, password })
          return c.html(page(html`<p>Your new password is set. Every device is signed out.</p>`))
        }
        if (person) sendPasswordCode(sandbox.world, person)
        // Says nothing about who has an account.
        return c.html(page(askPassword(String(identifier))))
      } catch (refusal) {
        if (!(refusal instanceof Refusal)) throw refusal
        const form = isLast ? askPassword(String(identifier)) : askWho
        return c.html(page(form, problemWith(refusal)), refusal.status)
      }
    })
