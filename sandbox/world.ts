import type { Listing } from '@/core/api/records/listing'
import type { CurrentUser } from '@/core/api/records/user'
import type { CreditGrant } from '@/rules'

import type { PlaceReview } from './listings/reviews'
import { seedHostsAndRegulars } from './seeds/hosts'
import { seedPlaces } from './seeds/listings'
import { seedPeople } from './seeds/people'

/** Everybody with an account. The record is what they see of themselves, less what is worked out. */
export type Person = {
  id: string
  /** "+2547…", unmasked. */
  phone: string
  email: string | null
  /** Null for those who have never set one. */
  password: string | null
  /** The address of the Google account that they sign in with. */
  google: string | null
  /** Wrong passwords in a row, and until when that keeps them out. */
  wrongTries: number
  lockedUntil: number
  referralCode: string
  /** The id of the friend whose code they entered. */
  invitedBy: string | null
  /** Booking credit from invites and promo codes. */
  credit: (CreditGrant & { createdAt: number; from: 'friend' | 'reward' | 'promo'; code: string })[]
  record: Omit<CurrentUser, 'id' | 'phone_masked' | 'email'>
}

/** What the server sent out into the real world, for the page for people and for tests. */
export type Sent = {
  id: string
  at: number
  kind: 'sms' | 'mail' | 'push'
  to: string
  text: string
  /** A one-time code in the text, to copy. */
  code?: string
  /** A link in the text, to press. */
  link?: string
}

export type OneTimeCode = {
  /** The phone number or e-mail address it was sent to. */
  to: string
  /** What it is good for, down to whom: "register:+254712345678". */
  purpose: string
  code: string
  sentAt: number
  wrongTriesAt: number[]
  used: boolean
}

/** Someone whom Google vouches for, and whose phone number is still to come. */
export type GoogleSignUp = { email: string; name: string; startedAt: number }

export type World = {
  /** Milliseconds since the epoch, as the server sees it. */
  now: () => number
  people: Map<string, Person>
  listings: Map<string, Listing>
  /** By the id of the listing; the newest first. */
  reviews: Map<string, PlaceReview[]>
  sent: Sent[]
  codes: OneTimeCode[]
  /** By the token of the sign-up. */
  googleSignUps: Map<string, GoogleSignUp>
  pushTokens: Map<string, string>
  /** What the control calls have switched. */
  controls: { minVersion: string; latestVersion: string; offline: boolean; smsDown: boolean }
}

export function createWorld(now: () => number): World {
  const people = [...seedPeople(now()), ...seedHostsAndRegulars(now())]
  const places = seedPlaces(now())
  return {
    now,
    people: new Map(people.map((person) => [person.id, person])),
    listings: new Map(places.map(({ listing }) => [listing.id, listing])),
    reviews: new Map(places.map(({ listing, reviews }) => [listing.id, reviews])),
    sent: [],
    codes: [],
    googleSignUps: new Map(),
    pushTokens: new Map(),
    controls: { minVersion: '', latestVersion: '', offline: false, smsDown: false },
  }
}
