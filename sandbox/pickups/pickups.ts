import type { StoredBooking } from '../bookings/records'
import { kept } from '../kept'
import { areApart } from '../people/sight'
import { sharesOf } from '../teams/shares'
import type { Person, World } from '../world'
import type { StoredPickup } from './records'
import { seedPickups } from './seed'

const pickupsOf = kept((world) => new Map(seedPickups(world).map((post) => [post.id, post])))

export const allPickups = (world: World) => [...pickupsOf(world).values()]
export const pickupsIfMade = (world: World) => [...(pickupsOf.ifMade(world)?.values() ?? [])]
export const pickupWith = (world: World, id: string) => pickupsOf(world).get(id)
export const addPickup = (world: World, post: StoredPickup) =>
  void pickupsOf(world).set(post.id, post)

export const isOpen = ({ ending }: StoredPickup) => ending === null

export const isForTeam = ({ type }: StoredPickup) => type === 'team_seeking_players'

export const pitchOf = (world: World, { bookingId }: StoredPickup) =>
  world.bookings.get(bookingId ?? '')

export const kickOffOf = (world: World, post: StoredPickup) => {
  const pitch = pitchOf(world, post)
  return pitch ? Date.parse(pitch.startDatetime) : null
}

export const endOf = (world: World, post: StoredPickup) => kickOffOf(world, post) ?? post.closesAt

export const acceptedIn = ({ answers }: StoredPickup) =>
  answers.filter(({ status }) => status === 'accepted')

/**
 * Whoever plays on such a pitch without being in the squad. If it is cancelled, one push tells them of
 * that and of their money.
 */
export function guestsOn(world: World, isIt: (pitch: StoredBooking) => boolean): Set<string> {
  const posts = pickupsIfMade(world).filter((post) => {
    const pitch = pitchOf(world, post)
    return pitch !== undefined && isIt(pitch)
  })
  return new Set(posts.flatMap(acceptedIn).map(({ personId }) => personId))
}

export const placesLeft = (post: StoredPickup) =>
  Math.max(0, post.playersNeeded - acceptedIn(post).length)

/** Answers that wait for the poster, but for those from people who are no longer there for them. */
export const waitingIn = (world: World, { answers, posterId }: StoredPickup) =>
  answers.filter(
    ({ status, personId }) => status === 'pending' && !areApart(world, posterId, personId),
  )

export const answerOf = ({ answers }: StoredPickup, { id }: Person) =>
  answers.find(({ personId }) => personId === id)

/** Who plays together stays in sight, whatever they think of each other. */
export const seesPickup = (world: World, viewer: Person, post: StoredPickup) =>
  !areApart(world, viewer.id, post.posterId) || answerOf(post, viewer)?.status === 'accepted'

/** Also where they have it back since. */
export function hasPaidFee(world: World, post: StoredPickup, personId: string): boolean {
  const pitch = pitchOf(world, post)
  const shares = pitch ? sharesOf(world, pitch) : []
  return shares.some(
    (share) => share.of === 'guest' && share.personId === personId && share.status === 'paid',
  )
}
