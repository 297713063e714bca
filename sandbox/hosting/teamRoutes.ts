import { Hono, type Context } from 'hono'

import type { ListingManager, ManagerInvite, PlaceIManage } from '@/core/api/records/staff'
import { MAX_MANAGERS, parseIdentifier } from '@/rules'

import { bodyOf, textIn, type Body } from '../http'
import { newId } from '../ids'
import { listingFor } from '../listings/rights'
import { managersAt, managersOf, type Manager } from '../listings/staff'
import { sendNotice, tellApps } from '../notifications/push'
import { isReachedBy, writeTo } from '../people/contacts'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'

export const isFor = ({ personId, contact }: Manager, person: Person) =>
  personId === null ? isReachedBy(contact, person) : personId === person.id

const teamOf = (world: World, owner: Person): ListingManager[] =>
  managersOf(world)
    .filter(({ ownerId }) => ownerId === owner.id)
    .map(({ id, personId, contact, listingIds }) => ({
      id,
      listingIds,
      ...contact,
      name: world.people.get(personId ?? '')?.record.full_name,
      status: personId === null ? 'invited' : 'active',
    }))

const rolesOf = (world: World, person: Person): ManagerInvite[] =>
  managersOf(world)
    .filter((manager) => isFor(manager, person))
    .map(({ id, ownerId, personId, listingIds }) => ({
      id,
      status: personId === null ? 'invited' : 'active',
      owner: world.people.get(ownerId)?.record.full_name,
      listings: listingIds.length || 'all',
    }))

const placesRunBy = (world: World, { id: personId }: Person): PlaceIManage[] =>
  [...world.listings.values()]
    .filter(({ id: listingId, ownerId }) =>
      managersAt(world, { listingId, ownerId }).includes(personId),
    )
    .map(({ id, title, status, ownerId }) => ({
      id,
      title,
      status,
      owner: world.people.get(ownerId)?.record.full_name,
    }))

function invite(sandbox: Sandbox, owner: Person, body: Body) {
  const { world } = sandbox
  const parsed = parseIdentifier(textIn(body, 'contact')) ?? refuse(400, 'IDENTIFIER_INVALID')
  const contact = { [parsed.kind]: parsed.value } as Manager['contact']
  const ids = Array.isArray(body.listing_ids) ? body.listing_ids.map(String) : []
  const listingIds = ids.map((id) => listingFor(world, owner, id, 'own').id)

  const team = managersOf(world).filter(({ ownerId }) => ownerId === owner.id)
  const isKnown = ({ contact: known, personId }: Manager) => {
    const person = world.people.get(personId ?? '')
    return known[parsed.kind] === parsed.value || person?.[parsed.kind] === parsed.value
  }
  if (owner[parsed.kind] === parsed.value) refuse(409, 'CANNOT_ADD_YOURSELF')
  if (team.some(isKnown)) refuse(409, 'ALREADY_ON_TEAM')
  if (team.length >= MAX_MANAGERS) refuse(409, 'TOO_MANY_STAFF')

  managersOf(world).push({ id: newId(), ownerId: owner.id, contact, personId: null, listingIds })
  writeTo(sandbox, contact, '/team', {
    title: `${owner.record.full_name ?? 'An owner'} added you as a manager`,
    body: 'Accept in the ZUVO app: Profile, then “Listings I manage”.',
  })
}

export function dismiss(world: World, manager: Manager) {
  const all = managersOf(world)
  all.splice(all.indexOf(manager), 1)
}

function answer(sandbox: Sandbox, { ownerId }: Manager, { record }: Person, what: string) {
  const title = `${record.full_name ?? 'Your new manager'} ${what}`
  sendNotice(sandbox, ownerId, { title, route: '/owner/team' })
}

/** People who run places for their owners. */
export function teamRoutes(sandbox: Sandbox) {
  const { world, caller } = sandbox
  const invitationOf = (c: Context) =>
    managersOf(world).find((one) => one.id === c.req.param('id') && isFor(one, caller(c))) ??
    refuse(404, 'INVITE_NOT_FOUND')
  return new Hono()
    .get('/owner/team', (c) => c.json(teamOf(world, caller(c))))
    .post('/owner/team', async (c) => {
      invite(sandbox, caller(c), await bodyOf(c))
      return c.body(null, 204)
    })
    .patch('/owner/team/:id', async (c) => {
      const owner = caller(c)
      const { remove } = await bodyOf(c)
      if (remove !== true) refuse(400, 'VALIDATION_FAILED', { field: 'remove' })
      const manager = managersOf(world).find(
        ({ id, ownerId }) => id === c.req.param('id') && ownerId === owner.id,
      )
      if (!manager) return refuse(404, 'STAFF_NOT_FOUND')
      dismiss(world, manager)
      if (manager.personId) tellApps(sandbox, manager.personId, '/team')
      return c.json(teamOf(world, owner))
    })

    .get('/team/mine', (c) => c.json(rolesOf(world, caller(c))))
    .get('/team/listings', (c) => c.json(placesRunBy(world, caller(c))))
    .post('/team/:id/accept', (c) => {
      const [person, invitation] = [caller(c), invitationOf(c)]
      const isNew = invitation.personId === null
      invitation.personId = person.id
      if (isNew) answer(sandbox, invitation, person, 'runs listings for you now')
      return c.json(rolesOf(world, person))
    })
    .post('/team/:id/decline', (c) => {
      const invitation = invitationOf(c)
      if (invitation.personId !== null) refuse(409, 'INVITE_NOT_FOUND')
      dismiss(world, invitation)
      answer(sandbox, invitation, caller(c), 'declined to run listings for you')
      return c.json(rolesOf(world, caller(c)))
    })
}
