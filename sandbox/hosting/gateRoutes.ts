import { Hono, type Context } from 'hono'

import type { GateAttendant } from '@/core/api/records/staff'
import { ATTENDANT_NAME_MAX, MAX_ATTENDANTS, normalizePhone } from '@/rules'

import { type Body, bodyOf, textIn, wordsIfAny } from '../http'
import { newId } from '../ids'
import type { StoredListing } from '../listings/records'
import { listingFor } from '../listings/rights'
import { attendantsOf, gatesOf, type Attendant } from '../listings/staff'
import { writeTo } from '../people/contacts'
import { withPhone } from '../people/people'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { arrivalsAt, gateAt } from './gate'

const attendantsAt = (world: World, { id }: StoredListing) =>
  attendantsOf(world).filter(({ listingId }) => listingId === id)

function forOwner(world: World, { id, name, phone }: Attendant): GateAttendant {
  const account = withPhone(world, phone)?.record
  const joined = account?.phone_verified ?? false
  return { id, name, phone, joined, account: joined ? account?.full_name : null }
}

function addAttendant(sandbox: Sandbox, owner: Person, listing: StoredListing, body: Body) {
  const { world } = sandbox
  const phone = normalizePhone(textIn(body, 'phone'), ['KE']) ?? refuse(400, 'PHONE_INVALID')
  const name = wordsIfAny(body, 'name', ATTENDANT_NAME_MAX)

  const others = attendantsAt(world, listing)
  if (phone === owner.phone) refuse(409, 'CANNOT_ADD_SELF')
  if (others.some((one) => one.phone === phone)) refuse(409, 'ALREADY_ATTENDANT')
  if (others.length >= MAX_ATTENDANTS) refuse(409, 'ATTENDANT_LIMIT')

  attendantsOf(world).push({ id: newId(), listingId: listing.id, phone, name })
  writeTo(sandbox, { phone }, '/attendant', {
    title: `You’re a gate attendant at ${listing.title}`,
    body: 'Sign in to ZUVO with this number and find “Gate attendant” in your profile.',
  })
}

/** Who lets people in at a place, and what they see of it. */
export function gateRoutes(sandbox: Sandbox) {
  const { world, caller } = sandbox
  const ownedBy = (c: Context) => listingFor(world, caller(c), c.req.param('id') ?? '', 'own')
  return new Hono()
    .get('/listings/:id/attendants', (c) =>
      c.json(attendantsAt(world, ownedBy(c)).map((one) => forOwner(world, one))),
    )
    .post('/listings/:id/attendants', async (c) => {
      addAttendant(sandbox, caller(c), ownedBy(c), await bodyOf(c))
      return c.body(null, 204)
    })
    .delete('/listings/:id/attendants/:attendantId', (c) => {
      const { id } = ownedBy(c)
      const all = attendantsOf(world)
      const index = all.findIndex(
        (one) => one.id === c.req.param('attendantId') && one.listingId === id,
      )
      // Whoever is gone already needn't be removed.
      if (index >= 0) all.splice(index, 1)
      return c.body(null, 204)
    })

    .get('/attendant/listings', (c) =>
      c.json(
        gatesOf(world, caller(c)).flatMap((id) => {
          const listing = world.listings.get(id)
          return listing ? gateAt(world, listing) : []
        }),
      ),
    )
    .get('/attendant/listings/:id/today', (c) => {
      const listing = listingFor(world, caller(c), c.req.param('id'), 'admit')
      return c.json({ bookings: arrivalsAt(world, listing) })
    })
}
