import { html } from 'hono/html'

import type { Card } from '../area'
import { CIRCLES, PASSWORD } from '../people/seed'
import type { World } from '../world'
import { eventForm, places, pushForm, switches } from './controls'
import { calls, layout, logo } from './layout'
import { localPhone, messages } from './messages'

const whoCanSignIn = CIRCLES.map(
  ({ name, people }) =>
    html`<h3>${name}</h3>
      <ul>
        ${people.map(
          ({ phone, about, record }) =>
            html`<li>
              <button
                type="button"
                class="text"
                data-copy="${localPhone(phone).replaceAll(' ', '')}"
              >
                ${localPhone(phone)}
              </button>
              <b>${record.full_name}</b>
              <small>${about}</small>
            </li>`,
        )}
      </ul>`,
)

/**
 * The page beside the app: what the server sent into the world, and what can be made to happen.
 * The script keeps every `data-live` element up to date; its children need ids for that.
 */
export const home = (world: World, cards: readonly Card[]) =>
  layout({
    title: 'ZUVO sandbox',
    kind: 'home',
    live: true,
    content: html`
      <header class="top">
        ${logo}
        <h1>Sandbox</h1>
        <nav>
          <a href="#messages">Messages</a>
          <a href="#controls">Controls</a>
          <a href="#people">People</a>
          <a href="/sandbox/doors">Doors</a>
        </nav>
      </header>
      <p class="lost" role="status" hidden>The sandbox doesn’t answer. Is it still running?</p>
      <main>
        <section id="messages">
          <h2>Messages</h2>
          <ol id="sent" data-live aria-live="polite">
            ${messages(world)}
          </ol>
          <div class="empty">
            <b>Nothing sent yet</b>
            <p>Codes, mails, pushes and M-Pesa prompts show up here by themselves.</p>
          </div>
        </section>
        <section id="controls">
          <h2>Make it happen</h2>
          <div id="switches" class="card" data-live>${switches(world)}</div>
          <div class="card">
            <h3>Where the app is</h3>
            <div id="places" class="choices" data-live>${places(world)}</div>
          </div>
          ${cards.map(
            (card) =>
              html`<div class="card">
                <h3>${card.title}</h3>
                <div id="${card.id}" data-live>${card.content(world)}</div>
              </div>`,
          )}
          <details class="card">
            <summary>Send a push</summary>
            ${pushForm(world)}
          </details>
          <details class="card">
            <summary>Send a live event</summary>
            ${eventForm(world)}
          </details>
          <button
            class="danger"
            data-ask="Forget all bookings, messages and new accounts?"
            ${calls('/sandbox/start-over')}
          >
            Start over
          </button>
        </section>
        <section id="people">
          <h2>Who can sign in</h2>
          <div class="card">
            <p>
              Password for all:
              <button type="button" class="text" data-copy="${PASSWORD}">${PASSWORD}</button>
            </p>
            ${whoCanSignIn}
          </div>
        </section>
      </main>
    `,
  })
