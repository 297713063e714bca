import { html } from 'hono/html'

import { NAIROBI } from '@/rules'

import { UNDISTURBED, type Controls, type World } from '../world'
import { calls, type Html } from './layout'

type Switch = { label: string; note: string; on: Partial<Controls> }

const SWITCHES: Switch[] = [
  {
    label: 'No connection',
    note: 'Whatever the app asks, no sensible answer comes back.',
    on: { offline: true },
  },
  { label: 'Server errors', note: 'Every call fails.', on: { failing: true } },
  { label: 'Slow network', note: 'Each answer takes 3 seconds longer.', on: { delayMs: 3000 } },
  { label: 'SMS are down', note: 'Codes go by mail where they can.', on: { smsDown: true } },
  {
    label: 'Prompts wait',
    note: 'M-Pesa prompts and payouts stay until you answer them.',
    on: { promptsWait: true },
  },
  {
    label: 'Payouts paused',
    note: 'Nobody can withdraw money, and what is on its way waits.',
    on: { payoutsPaused: true },
  },
  {
    label: 'Somebody is faster',
    note: 'The next time that is booked turns out to be taken.',
    on: { someoneIsFaster: true },
  },
  {
    label: 'Location refused',
    note: 'The phone keeps from the app where it is.',
    on: { locationRefused: true },
  },
  {
    label: 'Calendars are down',
    note: 'Those that hosts have linked can’t be read.',
    on: { calendarsDown: true },
  },
  {
    label: 'IDs by Smile ID',
    note: 'Checked on a partner’s page, not by people at ZUVO.',
    on: { idByPartner: true },
  },
  {
    label: 'Older server',
    note: 'It leaves out all that docs/server.md asks for.',
    on: { olderServer: true },
  },
  {
    label: 'App too old',
    note: 'The app asks to be updated until it is started again.',
    on: { minVersion: '99.0.0' },
  },
  {
    label: 'Newer app out',
    note: 'Offered once, at the app’s next start.',
    on: { latestVersion: '99.0.0' },
  },
  {
    label: 'Server clock ahead',
    note: 'By 10 minutes, as if the phone’s were slow.',
    on: { clockOffsetMs: 600_000 },
  },
]

export const switches = ({ controls }: World): Html[] =>
  SWITCHES.map(({ label, note, on }, index) => {
    const fields = Object.keys(on) as (keyof Controls)[]
    const isOn = fields.some((field) => controls[field] !== UNDISTURBED[field])
    const off = Object.fromEntries(fields.map((field) => [field, UNDISTURBED[field]]))
    return html`<button
      id="switch-${index}"
      class="switch"
      role="switch"
      aria-checked="${isOn ? 'true' : 'false'}"
      ${calls('/sandbox/controls', isOn ? off : on)}
    >
      <span><b>${label}</b><small>${note}</small></span>
    </button>`
  })

const PLACES = [
  { name: 'Westlands', lat: -1.2676, lng: 36.8108 },
  { name: 'Kilimani', lat: -1.2921, lng: 36.7856 },
  { name: 'City centre', ...NAIROBI },
  { name: 'Karen', lat: -1.3197, lng: 36.7073 },
  { name: 'Mombasa', lat: -4.0435, lng: 39.6682 },
]

export const places = ({ position }: World): Html[] =>
  PLACES.map(({ name, lat, lng }, index) => {
    const isHere = position.lat === lat && position.lng === lng
    return html`<button
      id="place-${index}"
      class="chip"
      aria-pressed="${isHere ? 'true' : 'false'}"
      ${calls('/sandbox/position', { lat, lng })}
    >
      ${name}
    </button>`
  })

export const personField = (world: World, label = 'To', name = 'person') =>
  html`<label>
    ${label}
    <select name="${name}">
      ${[...world.people.values()].map(
        ({ id, phone, record }) =>
          html`<option value="${id}">${record.full_name || phone}</option>`,
      )}
    </select>
  </label>`

export const pushForm = (world: World) =>
  html`<form data-call="/sandbox/push">
    ${personField(world)}
    <label>Title <input name="title" required value="Your pitch is free again" /></label>
    <label>Text <input name="body" /></label>
    <label>Opens <input name="route" placeholder="/wallet" pattern="/.*" /></label>
    <button class="primary">Send push</button>
  </form>`

export const eventForm = (world: World) =>
  html`<form data-call="/sandbox/event">
    ${personField(world)}
    <label>
      Event
      <select name="event">
        <option>live:wallet</option>
        <option>live:booking</option>
        <option>live:notification</option>
      </select>
    </label>
    <label>
      Payload
      <input name="payload" data-json placeholder='{"bookingId": "…"}' />
    </label>
    <button class="primary">Send event</button>
  </form>`
