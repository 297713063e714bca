import type {
  MyPickups,
  PickupApplication,
  PickupPost,
  PickupSummary,
} from '@/core/api/records/pickup'
import { BAND_LABEL } from '@/rules'

import { iso, isoOrNull } from '../http'
import { statsOfPerson } from '../matches/figures'
import { teamWith } from '../teams/teams'
import type { Person, World } from '../world'
import {
  acceptedIn,
  allPickups,
  answerOf,
  endOf,
  hasPaidFee,
  isForTeam,
  isOpen,
  kickOffOf,
  pickupWith,
  pitchOf,
  placesLeft,
  seesPickup,
  waitingIn,
} from './pickups'
import type { StoredAnswer, StoredPickup } from './records'

export const bandOf = ({ record }: Person) => BAND_LABEL[record.score_band ?? 'neutral']

function viewPerson(world: World, personId: string) {
  const person = world.people.get(personId)
  return {
    name: person?.record.full_name ?? 'Somebody',
    handle: person?.record.handle ?? undefined,
    bandLabel: person ? bandOf(person) : BAND_LABEL.neutral,
  }
}

function viewAnswer(
  world: World,
  post: StoredPickup,
  { id, personId, teamId, message, status }: StoredAnswer,
  viewer: Person,
): PickupApplication {
  const team = teamWith(world, teamId ?? '')
  const joined = status === 'accepted' ? (team ?? teamWith(world, post.teamId ?? '')) : undefined
  return {
    id,
    status,
    message,
    mine: personId === viewer.id,
    player: isForTeam(post)
      ? { ...viewPerson(world, personId), stats: statsOfPerson(world, personId) }
      : null,
    team: team ? { id: team.id, name: team.name, handle: team.handle } : null,
    joinedTeam: joined ? { id: joined.id, name: joined.name } : null,
    feePaid: hasPaidFee(world, post, personId),
  }
}

/** As one person sees it in a list. */
export function viewPickup(world: World, post: StoredPickup, viewer: Person): PickupPost {
  const { id, type, sport, positions, playersNeeded, whenNeeded, area, skillLevel } = post
  const team = teamWith(world, post.teamId ?? '')
  const isOwner = post.posterId === viewer.id
  const pitch = world.listings.get(pitchOf(world, post)?.listingId ?? '')
  return {
    id,
    type,
    sport,
    positions,
    playersNeeded,
    whenNeeded,
    area,
    skillLevel,
    isOwner,
    feePerPlayer: post.feePerPlayer,
    message: post.message,
    status: post.ending ?? 'active',
    format: team?.format ?? null,
    team: team ? { id: team.id, name: team.name } : null,
    poster: viewPerson(world, post.posterId),
    playersFilled: acceptedIn(post).length,
    eventAt: isoOrNull(kickOffOf(world, post)),
    booking: pitch ? { listing: { id: pitch.id, title: pitch.title } } : null,
    expiresAt: iso(endOf(world, post)),
    myApplication: answerOf(post, viewer)?.status,
    pendingApplications: isOwner ? waitingIn(world, post).length : 0,
  }
}

/** With its answers: all for whoever has posted it, their own for others. */
export function viewWholePickup(world: World, post: StoredPickup, viewer: Person): PickupPost {
  const waiting = waitingIn(world, post)
  const seen = post.answers.filter((answer) =>
    post.posterId === viewer.id
      ? answer.status !== 'pending' || waiting.includes(answer)
      : answer.personId === viewer.id,
  )
  return {
    ...viewPickup(world, post, viewer),
    applications: seen.map((answer) => viewAnswer(world, post, answer, viewer)),
  }
}

/** Those that take answers, the one that closes first in front. */
export const openPickups = (world: World, viewer: Person) =>
  allPickups(world)
    .filter((post) => isOpen(post) && seesPickup(world, viewer, post))
    .sort((one, other) => endOf(world, one) - endOf(world, other))

/** What somebody has posted and answered, the latest first. */
export function pickupsOf(world: World, viewer: Person): MyPickups {
  const posts = allPickups(world).reverse()
  return {
    posts: posts
      .filter(({ posterId }) => posterId === viewer.id)
      .map((post) => viewPickup(world, post, viewer)),
    applications: posts
      .filter((post) => seesPickup(world, viewer, post))
      .flatMap((post) => {
        const answer = answerOf(post, viewer)
        if (!answer) return []
        const { id, status } = answer
        return [{ id, status, post: viewPickup(world, post, viewer) }]
      }),
  }
}

/** As a post on the wall shows it. */
export function gameWith(world: World, id: string): PickupSummary | null {
  const post = pickupWith(world, id)
  if (!post) return null
  const { type, sport, whenNeeded, area } = post
  const team = teamWith(world, post.teamId ?? '')
  return {
    id,
    type,
    sport,
    whenNeeded,
    area,
    teamName: team?.name ?? null,
    open: isOpen(post),
    spotsLeft: placesLeft(post),
    format: team?.format ?? null,
    eventAt: isoOrNull(kickOffOf(world, post)),
  }
}
