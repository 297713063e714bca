/*
 * Draws what the sandbox has sent, payment prompts included, as one list of HTML items. Sent
 * messages and prompts sit in two arrays of the world; they are merged, sorted and cut before any
 * is drawn. Both kinds end up in one common frame, and the buttons of an open prompt carry the
 * calls that answer it.
 */
import { html } from 'hono/html'

import { formatKes } from '@/rules'

import { PROMPT_PATIENCE_MS } from '../payments/payers'
import type { Prompt, PromptAnswer, Sent, World } from '../world'
import { calls, type Html } from './layout'

const MOST_SHOWN = 60

/** "+254712345678" as people write it: "0712 345 678". */
export const localPhone = (phone: string) =>
  phone.replace(/^\+254(\d{3})(\d{3})(\d{3})$/, '0$1 $2 $3')

/**
 * Pinned to Nairobi, whatever zone the server runs in: the instant 0 reads 03:00:00.
 */
const clock = new Intl.DateTimeFormat('en-GB', {
  timeZone: 'Africa/Nairobi',
  hour: '2-digit',
  minute: '2-digit',
  second: '2-digit',
})

/** Everything that was sent, prompts included, newest first. */
export function messages(world: World): Html[] {
  // Drawing waits until after the cut, so of 500 messages just 60 are turned into HTML.
  const sent = world.sent.map((message) => ({
    at: message.at,
    draw: () => sentItem(world, message),
  }))
  // Prompts are joined on after the sent messages, so once turned round a prompt stands before a
  // message of the same moment, and the stable sort keeps it there.
  const prompts = world.prompts.map((prompt) => ({
    at: prompt.at,
    draw: () => promptItem(world, prompt),
  }))
  // Turned round first: of two at the same moment, the later one comes first too.
  return [...sent, ...prompts]
    .reverse()
    .sort((a, b) => b.at - a.at)
    .slice(0, MOST_SHOWN)
    .map(({ draw }) => draw())
}

type Item = { id: string; at: number; to: string; kind: 'sms' | 'mail' | 'push' | 'prompt' }

const KIND_LABEL = { sms: 'SMS', mail: 'Mail', push: 'Push', prompt: 'M-Pesa' }

function item(world: World, { id, at, to, kind }: Item, content: Html) {
  // When nobody matches, the address is drawn without a name. Mail addresses pass through
  // localPhone unchanged, as its pattern fits only +254 and nine digits.
  const person = [...world.people.values()].find(({ phone, email }) => phone === to || email === to)
  // page.js matches items by id from one draw to the next, so this has to stay the same and differ
  // across both arrays.
  return html`<li id="m-${id}" class="message ${kind}">
    <header>
      <span class="kind">${KIND_LABEL[kind]}</span>
      <span class="to">
        ${person?.record.full_name && html`<b>${person.record.full_name}</b>`} ${localPhone(to)}
      </span>
      <time>${clock.format(at)}</time>
    </header>
    ${content}
  </li>`
}

/** Links come in texts that people may have had a hand in. */
const isWebLink = (link: string) => /^(https?:\/)?\/[^\\]/.test(link)

const sentItem = (world: World, message: Sent) => {
  const { text, code, link, route } = message
  return item(
    world,
    message,
    html`<p class="words">${text}</p>
      ${
        code &&
        html`<button type="button" class="code" data-copy="${code}" aria-label="Copy ${code}">
          <b>${code}</b><span>Copy</span>
        </button>`
      }
      ${
        link &&
        isWebLink(link) &&
        html`<a class="button" href="${link}" target="_blank" rel="noreferrer">Open link</a>`
      }
      ${route && html`<p class="note">Opens ${route}</p>`}`,
  )
}

const OUTCOME: Record<PromptAnswer, string> = {
  paid: 'Paid',
  wrong_pin: 'Wrong PIN',
  cancelled: 'Cancelled',
  no_money: 'Not enough money',
  phone_off: 'Phone was off',
  no_answer: 'Not answered',
}

const promptItem = (world: World, prompt: Prompt) => {
  const { id, at, phone, amountCents, purpose, status, answer } = prompt
  const button = (answer: PromptAnswer, label: string, look = '') =>
    html`<button class="${look}" ${calls(`/sandbox/prompts/${id}`, { answer })}>${label}</button>`

  // The countdown names the whole patience, 5000 / 1000 = 5 seconds, not what is left of it. So
  // the HTML is equal from draw to draw, and page.js leaves the item and its opened "Other" menu
  // alone.
  const choices = html`<div class="choices">
      ${button('paid', 'Right PIN', 'primary')} ${button('wrong_pin', 'Wrong PIN')}
      ${button('cancelled', 'Cancel')}
      <details>
        <summary>Other</summary>
        <div class="choices">
          ${button('no_money', 'Not enough money')} ${button('phone_off', 'Phone is off')}
          ${button('no_answer', 'Nobody answers')}
        </div>
      </details>
    </div>
    ${
      !world.controls.promptsWait &&
      html`<p class="countdown" style="--patience: ${PROMPT_PATIENCE_MS}ms">
        Pays by itself in ${PROMPT_PATIENCE_MS / 1000} seconds.
        <button class="text" ${calls('/sandbox/controls', { promptsWait: true })}>
          Wait for me
        </button>
      </p>`
    }`

  return item(
    world,
    { id, at, to: phone, kind: 'prompt' },
    html`<p>Pay <b class="amount">${formatKes(amountCents)}</b> to ZUVO</p>
      <p class="note">${purpose}</p>
      ${
        status === 'open'
          ? choices
          : html`<p class="outcome ${answer}">${answer && OUTCOME[answer]}</p>`
      }`,
  )
}
