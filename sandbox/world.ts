import type { CurrentUser } from '@/core/api/records/user'
import type { CreditGrant } from '@/rules'

import { seedTicketMoney } from './activities/seedTickets'
import type { StoredBooking } from './bookings/records'
import { seedBookings } from './bookings/seed'
import { bookOnInvoice } from './companies/before/invoice'
import { seedColleagues } from './companies/colleagues'
import type { Company } from './companies/records'
import { seedCompanies, seedJobs } from './companies/seed'
import type { Family } from './families/records'
import { seedFamilies } from './families/seed'
import { seedFamilySpending } from './families/seedSpending'
import type { StoredListing } from './listings/records'
import { seedPlaces } from './listings/seed'
import type { Takes } from './listings/taken'
import type { Attempt, PaymentRequest, WalletMove } from './payments/records'
import { seedHostsAndRegulars } from './people/hosts'
import { seedNeighbours } from './people/neighbours'
import { seedPeople } from './people/seed'
import { seedWishlists } from './wishlists/seed'
import type { Wishlist } from './wishlists/wishlists'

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
  /** They still lead to them, and nobody else can have one. */
  formerHandles: string[]
  handleChangedAt?: number
  /** The account is closed: its tokens are good for nothing, and others may have its number. */
  closedAt?: number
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
  /** What a push opens in the app. */
  route?: string
}

/** What the person who holds the phone does with a prompt. */
export type PromptAnswer =
  'paid' | 'wrong_pin' | 'cancelled' | 'no_money' | 'phone_off' | 'no_answer'

/** An M-Pesa prompt on somebody's phone. */
export type Prompt = {
  id: string
  at: number
  /** "+2547…" */
  phone: string
  amountCents: number
  /** What it is paid for, as the payer reads it: "Booking ZV-2027-0000012". */
  purpose: string
  status: 'open' | 'answered'
  answer?: PromptAnswer
}

/** A hosted card page, as the app opens it in a browser: /sandbox/card/ and its id. */
export type CardPage = {
  id: string
  at: number
  /** 0 where a card is only saved. */
  amountCents: number
  purpose: string
  status: 'open' | 'answered'
  answer?: 'paid' | 'declined'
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
type GoogleSignUp = { email: string; name: string; startedAt: number }

export type World = {
  /** Milliseconds since the epoch, as the server sees it. */
  now: () => number
  people: Map<string, Person>
  listings: Map<string, StoredListing>
  /** What each area takes of a place's time; set once, from `areas.ts`. */
  takes: Takes[]
  wishlists: Wishlist[]
  bookings: Map<string, StoredBooking>
  /** By the id of the prompt or card page. */
  attempts: Map<string, Attempt>
  /** What others were asked to pay, by the secret of the link. */
  requests: Map<string, PaymentRequest>
  companies: Map<string, Company>
  /** By the id of whoever pays. */
  families: Map<string, Family>
  /** Of everybody's wallets, in the order they happened. */
  walletMoves: WalletMove[]
  sent: Sent[]
  codes: OneTimeCode[]
  /** By the token of the sign-up. */
  googleSignUps: Map<string, GoogleSignUp>
  pushTokens: Map<string, string>
  /** Every M-Pesa prompt, in the order sent. */
  prompts: Prompt[]
  cardPages: Map<string, CardPage>
  /** Told once each time a payer has answered. They outlive a new start. */
  onPromptAnswered: ((prompt: Prompt) => void)[]
  onCardAnswered: ((page: CardPage) => void)[]
  /** The pictures stored, by public id. */
  uploads: Map<string, ArrayBuffer>
  /** Where the app's browser build believes to be; accuracy in metres. */
  position: { lat: number; lng: number; accuracy: number }
  controls: Controls
  /** What each area remembers for itself; read with `kept`. */
  kept: Map<unknown, unknown>
}

/** What the control calls switch. */
export type Controls = {
  /** The oldest version that is still let in, and the newest there is. Empty: any. */
  minVersion: string
  latestVersion: string
  /** Something between the app and the server answers in the server's place. */
  offline: boolean
  /** Every call ends in an error. */
  failing: boolean
  /** How long every reply is held back. */
  delayMs: number
  /** How far the server's clock is ahead. */
  clockOffsetMs: number
  smsDown: boolean
  /** Prompts wait for an answer, however long that takes. */
  promptsWait: boolean
  /** Nobody can withdraw money, and none is sent. */
  payoutsPaused: boolean
  /** Somebody else is faster: the next time that is booked turns out to be taken. Once. */
  someoneIsFaster: boolean
  /** The phone doesn't tell the app where it is. */
  locationRefused: boolean
  /** Calendars of other sites and apps can’t be read. */
  calendarsDown: boolean
  /** IDs are checked on a partner's page, not by people at ZUVO. */
  idByPartner: boolean
  /** The server knows nothing that is new to it: no keys, and none of the fields in `newer.ts`. */
  olderServer: boolean
}

export const UNDISTURBED: Readonly<Controls> = {
  minVersion: '',
  latestVersion: '',
  offline: false,
  failing: false,
  delayMs: 0,
  clockOffsetMs: 0,
  smsDown: false,
  promptsWait: false,
  payoutsPaused: false,
  someoneIsFaster: false,
  locationRefused: false,
  calendarsDown: false,
  idByPartner: false,
  olderServer: false,
}

export function createWorld(deviceNow: () => number, clockOffsetMs = 0): World {
  const controls = { ...UNDISTURBED, clockOffsetMs }
  const now = () => deviceNow() + controls.clockOffsetMs
  const people = [
    ...seedPeople(now()),
    ...seedHostsAndRegulars(now()),
    ...seedNeighbours(now()),
    ...seedColleagues(now()),
  ]
  const places = seedPlaces(now())
  const world: World = {
    now,
    people: new Map(people.map((person) => [person.id, person])),
    listings: new Map(places.map((listing) => [listing.id, listing])),
    takes: [],
    wishlists: seedWishlists(now()),
    bookings: new Map(),
    attempts: new Map(),
    requests: new Map(),
    companies: new Map(seedCompanies(now()).map((company) => [company.id, company])),
    families: new Map(seedFamilies().map((family) => [family.payerId, family])),
    walletMoves: [],
    sent: [],
    codes: [],
    googleSignUps: new Map(),
    pushTokens: new Map(),
    prompts: [],
    cardPages: new Map(),
    onPromptAnswered: [],
    onCardAnswered: [],
    uploads: new Map(),
    position: { lat: -1.2676, lng: 36.8108, accuracy: 20 },
    controls,
    kept: new Map(),
  }
  seedJobs(world)
  seedBookings(world)
  seedTicketMoney(world)
  seedFamilySpending(world)
  bookOnInvoice(world)
  return world
}
