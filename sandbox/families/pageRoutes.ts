import { Hono } from 'hono'

import { DAY_MS, eatDateAt, eatDateOf, HOUR_MS } from '@/rules'

import { billOf } from '../bookings/bill'
import { holdBooking } from '../bookings/hold'
import { KINDS } from '../bookings/kinds/kinds'
import { bodyOf, countIn } from '../http'
import { isVerifiedBusiness } from '../listings/papers'
import { tellApps } from '../notifications/push'
import { personReachedAt } from '../people/signUp'
import { Refusal, refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { payWithFamily } from './pay'
import type { Relative } from './records'
import { answerInvitation } from './relatives'

const personFor = (world: World, { personId, phone, name }: Relative): Person =>
  world.people.get(personId ?? '') ?? personReachedAt(world, { phone }, name)

/** Ten in the morning tomorrow, at a court that is free then. */
function bookCourt(sandbox: Sandbox, person: Person, hours: number) {
  const { world } = sandbox
  const courts = [...world.listings.values()].filter(
    (place) =>
      place.category === 'sports_court' &&
      place.status === 'active' &&
      place.minorsWelcome &&
      isVerifiedBusiness(world, place),
  )
  const start = eatDateAt(eatDateOf(world.now() + DAY_MS), 10 * 60)
  for (const court of courts) {
    const time = [start, start + hours * HOUR_MS].map((at) => new Date(at).toISOString())
    try {
      const asked = { listing_id: court.id, start: time[0], end: time[1] }
      const deal = KINDS.hours.deal(world, person, asked)
      return holdBooking(sandbox, person, deal)
    } catch (failure) {
      // It is shut then, or taken.
      if (!(failure instanceof Refusal)) throw failure
    }
  }
  return refuse(409, 'SLOT_TAKEN')
}

/** What relatives do, and a payer’s bank, on the sandbox’s page. */
export const familyPageRoutes = (sandbox: Sandbox) => {
  const { world } = sandbox
  const familyAt = (payerId: string) => world.families.get(payerId) ?? refuse(404, 'NOT_FOUND')
  const relativeAt = (payerId: string, id: string) =>
    familyAt(payerId).relatives.find((one) => one.id === id) ?? refuse(404, 'NOT_FOUND')

  return (
    new Hono()
      /** {"isRefused": true}, {"paused": true} */
      .post('/sandbox/families/:payerId/card', async (c) => {
        const { card, payerId } = familyAt(c.req.param('payerId'))
        const { isRefused = card?.isRefused, paused = card?.paused } = await bodyOf(c)
        Object.assign(card ?? refuse(404, 'NOT_FOUND'), { isRefused, paused })
        tellApps(sandbox, payerId, '/family')
        return c.body(null, 204)
      })
      .post('/sandbox/families/:payerId/:id/accept', (c) => {
        const { payerId, id } = c.req.param()
        answerInvitation(sandbox, personFor(world, relativeAt(payerId, id)), id, 'accept')
        return c.body(null, 204)
      })
      /** {"hours": 1} */
      .post('/sandbox/families/:payerId/:id/book', async (c) => {
        const { payerId, id } = c.req.param()
        const person = personFor(world, relativeAt(payerId, id))
        const booking = bookCourt(sandbox, person, countIn(await bodyOf(c), 'hours', [1, 12]))
        return c.json(payWithFamily(sandbox, billOf(sandbox, booking), person))
      })
  )
}
