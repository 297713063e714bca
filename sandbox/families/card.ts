import { html } from 'hono/html'

import { maskPhone } from '@/rules'

import { calls, type Html } from '../page/layout'
import { bankActions } from '../payments/savedCards'
import type { World } from '../world'
import type { Family, Relative } from './records'

const nameOf = ({ name, phone }: Relative) => name ?? maskPhone(phone)

function actionsFor({ payerId, card, relatives }: Family) {
  const invited = relatives.filter(({ status }) => status === 'invited')
  const active = relatives.filter(({ status }) => status === 'active')
  const path = `/sandbox/families/${payerId}`
  return [
    ...invited.map((one) => ({
      path: `${path}/${one.id}/accept`,
      text: `${nameOf(one)} accepts`,
      body: {},
    })),
    ...active.flatMap((one) => [
      { path: `${path}/${one.id}/book`, text: `${nameOf(one)} books an hour`, body: { hours: 1 } },
      { path: `${path}/${one.id}/book`, text: `${nameOf(one)} books a day`, body: { hours: 8 } },
    ]),
    ...(card ? bankActions(`${path}/card`, card) : []),
  ]
}

/** What relatives do, and the bank of whoever pays for them. */
export const familyCard = (world: World): Html[] =>
  [...world.families.values()]
    .filter(({ card, relatives }) => card ?? relatives.length > 0)
    .map(
      (family) =>
        html`<div id="family-${family.payerId}">
          <p><b>${world.people.get(family.payerId)?.record.full_name} pays</b></p>
          <div class="choices">
            ${actionsFor(family).map(
              ({ path, text, body }) =>
                html`<button class="chip" ${calls(path, body)}>${text}</button>`,
            )}
          </div>
        </div>`,
    )
