import type { Booking } from '@/core/api/records/booking'
import { eatDateOf, type FamilyGroup } from '@/rules'

import { isThere } from './companies/before/isThere'
import { companyId } from './companies/seed'
import { placeOf } from './families/families'
import { relative } from './families/seed'
import { idOf } from './ids'
import { acceptedPapers } from './listings/papers'
import { listingId } from './listings/place'
import type { StoredListing } from './listings/records'
import { managersOf } from './listings/staff'
import { personId, type Role } from './people/seed'
import { createSandbox } from './sandbox'
import type { Person, World } from './world'

type Sandbox = ReturnType<typeof createSandbox>
type Method = 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE'

/** A time of day in Nairobi, on a Tuesday or some days after it. */
export const tuesdayAt = (clock: string, daysLater = 0) =>
  Date.parse(`2027-01-${String(12 + daysLater).padStart(2, '0')}T${clock}:00+03:00`)

/** Somebody's app: gives the reply's body, and throws a refusal's code. */
export function appWith({ fetch, tokenOf }: Sandbox, person: Person) {
  const token = tokenOf(person)
  return async <T = unknown>(method: Method, path: string, body?: unknown): Promise<T> => {
    const reply = await fetch(
      new Request(`http://sandbox/v1${path}`, {
        method,
        headers: { authorization: `Bearer ${token}`, 'content-type': 'application/json' },
        body: body === undefined ? undefined : JSON.stringify(body),
      }),
    )
    const text = await reply.text()
    const answer = text ? JSON.parse(text) : undefined
    if (!reply.ok) throw new Error(answer.error ?? answer.message)
    return answer as T
  }
}

/** A sandbox whose clock stands still until it is moved. */
export function openSandbox(startAt = tuesdayAt('10:00')) {
  let now = startAt
  const sandbox = createSandbox({ now: () => now })
  const { world } = sandbox

  const personOf = (role: Role) => {
    const person = world.people.get(personId(role))
    if (!person) throw new Error(`nobody is ${role}`)
    return person
  }

  const appOf = (role: Role) => appWith(sandbox, personOf(role))

  /** What a booking has moved in the wallets of its two sides, in cents. */
  const movedBy = ({ renterId, ownerId, bookingRef }: Booking) => {
    const moves = world.walletMoves.filter(({ notes }) => notes.includes(bookingRef))
    const sumOf = (id: string) =>
      moves
        .filter(({ personId }) => personId === id)
        .reduce((sum, { amountCents }) => sum + amountCents, 0)
    return { renter: sumOf(renterId), owner: sumOf(ownerId) }
  }

  /** What a button of the sandbox's own page does. */
  const call = async (path: string, body: object = {}) => {
    const request = { method: 'POST', body: JSON.stringify(body) }
    const { ok, status } = await sandbox.fetch(new Request(`http://sandbox${path}`, request))
    if (!ok) throw new Error(`${path}: ${status}`)
  }

  const passUntil = (at: number) => {
    now = at
    sandbox.tick()
  }

  return {
    ...sandbox,
    personOf,
    appOf,
    movedBy,
    /** Lets time pass, and everything happen that was due by then. */
    pass: (ms: number) => passUntil(now + ms),
    passUntil,

    call,

    /** What somebody's phone was last told, and what that opens. */
    toldTo: (role: Role) => {
      const { phone } = personOf(role)
      return world.sent.findLast(({ kind, to }) => kind === 'push' && to === phone)
    },

    /** Presses a button on a card of the sandbox's own page, by how its text begins. */
    press: async (card: string, text: string) => {
      const page = await (await sandbox.fetch(new Request('http://sandbox/'))).text()
      const [, shown = ''] = page.split(`id="${card}"`)
      const buttons = shown.matchAll(/data-call="([^"]+)" data-body="([^"]+)"\s*>\s*([^<]+?)\s*</g)
      const [, path, body = ''] = [...buttons].find(([, , , said]) => said?.startsWith(text)) ?? []
      if (!path) throw new Error(`there is no “${text}”`)
      await call(path, JSON.parse(body.replaceAll('&quot;', '"')))
    },

    /** Another place, which is like the pitch on Mpaka Road but for what is given. */
    addPlace: (name: string, differences: Partial<StoredListing>): string => {
      const pitch = world.listings.get(listingId('mpaka-five'))
      if (!pitch) throw new Error('the pitch is gone')
      const id = idOf(name)
      const inside = { ...pitch.inside, offers: [] }
      world.listings.set(id, { ...pitch, inside, ...differences, id })
      return id
    },

    /** Whoever was last sent a link to approve a payment presses a button there. */
    answerLink: (answer: 'approved' | 'declined', note?: string) =>
      sandbox.fetch(
        new Request(`http://sandbox${world.sent.findLast(({ link }) => link)?.link}`, {
          method: 'POST',
          body: JSON.stringify({ answer, note }),
        }),
      ),

    /** A booking that is paid for. Those of other kinds than by the hour have a path of their own. */
    book: async (role: Role, wanted: object, path = '/bookings') => {
      const app = appOf(role)
      const { id } = await app<Booking>('POST', path, wanted)
      await app('POST', `/payments/bookings/${id}/initiate`, {})
      const prompt = world.prompts[world.prompts.length - 1]
      if (prompt) prompt.at = 0
      sandbox.tick()
      return app<Booking>('GET', `/bookings/${id}`)
    },
  }
}

export const PITCH = listingId('mpaka-five')

/** Teens may book there by themselves, and families pay for them: ZUVO has seen its papers. */
export function openToTeens(place: StoredListing) {
  place.minorsWelcome = true
  place.inside.papers = acceptedPapers(place, true)
}

/** Wanjiku pays for them, too, whatever it costs. */
export const payForToo = (world: World, role: Role, groups: FamilyGroup[]) =>
  world.families.get(personId('parent'))?.relatives.push(
    relative(role, {
      kind: 'adult',
      relationship: 'other',
      groups,
      bookingLimitCents: null,
      monthlyLimitCents: null,
    }),
  )

/** Wanjiku's terms for Zawadi. */
export const termsOfTeen = (world: World) => placeOf(world, personId('teen'))!.relative

/** Mwamba Freight on its first day: Faith and Samuel alone, and nothing booked yet. */
export function beforeAllBookings(world: World) {
  Object.assign(isThere(world), { halfYear: true, requests: true })
  const freight = world.companies.get(companyId('freight'))
  if (freight) freight.members = freight.members.slice(0, 2)
}

/** The manager runs Brian's places for him: these, or all of them. */
export const addManager = (world: World, listingIds: string[] = []) =>
  managersOf(world).push({
    id: 'manager',
    ownerId: personId('owner'),
    contact: {},
    personId: personId('manager'),
    listingIds,
  })

/** The date so many days after that Tuesday. */
export const dayAfter = (days: number) => eatDateOf(tuesdayAt('12:00', days))

/** What the app asks for: a time on Tuesday, or some days after it. */
export const time = (from: string, to: string, { place = PITCH, daysLater = 0 } = {}) => ({
  listing_id: place,
  start: new Date(tuesdayAt(from, daysLater)).toISOString(),
  end: new Date(tuesdayAt(to, daysLater)).toISOString(),
})

/** What companies were asked to pay. Families have requests of their own from the start. */
export const askedOfCompanies = (world: World) =>
  [...world.requests.values()].filter(({ companyId }) => companyId)
