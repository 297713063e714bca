import { html } from 'hono/html'

import type { Area } from '../area'
import { calls, type Html } from '../page/layout'
import type { World } from '../world'
import { finishChecks, type Verdict } from './damageCheck'
import { recordsOf } from './records'
import { conditionPageRoutes, conditionRoutes } from './routes'

const VERDICT: Record<Verdict, string> = {
  clean: 'Finds nothing',
  damage: 'Finds a scratch',
  unclear: 'Comes to no result',
}

const NONE = html`<p id="no-check" class="note">
  Photos of a car or venue that has come back are looked through here. After 8 seconds nothing is
  found.
</p>`

function damageChecks(world: World): Html[] {
  const checks = [...recordsOf(world)].filter(([, records]) => records.return)
  if (checks.length === 0) return [NONE]
  return checks.reverse().map(([id]) => {
    const booking = world.bookings.get(id)
    const button = ([verdict, label]: [string, string]) =>
      html`<button ${calls(`/sandbox/condition/${id}`, { verdict })}>${label}</button>`
    return html`<div id="check-${id}" class="booking">
      <p>
        <b>${booking?.listing?.title}</b><br />
        <small>${booking?.bookingRef}</small>
      </p>
      <div class="choices">${Object.entries(VERDICT).map(button)}</div>
    </div>`
  })
}

export const condition: Area = {
  routes: [conditionRoutes],
  pages: [conditionPageRoutes],
  tick: finishChecks,
  card: { id: 'damage-checks', title: 'Damage checks', content: damageChecks },
}
