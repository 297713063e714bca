import type { KycStatus } from '@/core/api/records/identity'
import {
  eatDateOf,
  KYC_ATTEMPTS_PER_DAY,
  KYC_CHALLENGES,
  KYC_PHOTO_SLOTS,
  KYC_REJECT_REASONS,
  type KycIdType,
  type KycPhotoSlot,
  type KycRejectReason,
  supportReplyDueAt,
} from '@/rules'

import type { Body } from '../http'
import { newId } from '../ids'
import { kept } from '../kept'
import { diceFor } from '../listings/dice'
import { sendNotice, tellApps } from '../notifications/push'
import { moveScore } from '../people/scores'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { uploadTarget, uploadedPicture } from '../uploads/uploads'
import type { Person, World } from '../world'

const MOST_PHOTOS = 15
/** How long the partner's machines look at an ID. */
const PARTNER_TAKES_MS = 4000

export type Check = {
  id: string
  personId: string
  idType: KycIdType
  challenge: string
  state: 'open' | 'with partner' | 'in review' | 'passed' | 'failed'
  /** Where the partner's page ends. Null where people at ZUVO look at photos. */
  redirectUrl: string | null
  photos: Partial<Record<KycPhotoSlot, string>>
  photosAsked: number
  sentAt: number | null
  /** What the partner will find. */
  finding: Finding | null
  failureReason: string | null
  rejectMessage: string | null
}

export const FINDINGS = ['match', 'blurred', 'duplicate', 'unsure'] as const
export type Finding = (typeof FINDINGS)[number]

/** Of everybody, in the order they were started. */
export const checksOf = kept((): Check[] => [])
/** The licences that wait to be looked at, by the id of their holder. */
export const licencesOf = kept(() => new Map<string, string>())

const lastOf = (world: World, { id }: Person) =>
  checksOf(world).findLast(({ personId }) => personId === id)

export function checkOf(world: World, person: Person, id: string): Check {
  const check = checksOf(world).find((one) => one.id === id && one.personId === person.id)
  if (!check) return refuse(404, 'KYC_NOT_OPEN')
  if (check.state === 'in review') refuse(409, 'KYC_ALREADY_SUBMITTED')
  return check.state === 'open' ? check : refuse(409, 'KYC_NOT_OPEN')
}

const STATUS: Record<Check['state'], string> = {
  open: 'pending',
  'with partner': 'pending',
  'in review': 'pending',
  passed: 'verified',
  failed: 'failed',
}

export function statusOf(world: World, person: Person): KycStatus {
  const { kyc_status, licence_status } = person.record
  const check = lastOf(world, person)
  const reviewed = check?.state === 'in review'
  // Whoever closes the partner's page before its end has sent nothing.
  const isBegun = check && !(check.state === 'open' && check.redirectUrl)
  return {
    mode: world.controls.idByPartner ? 'partner' : 'manual',
    status: kyc_status === 'verified' ? 'verified' : isBegun ? STATUS[check.state] : 'none',
    needsReview: reviewed,
    awaitingPhotos: check?.state === 'open' && !check.redirectUrl,
    id: check?.id ?? null,
    idType: check?.idType,
    challenge: check?.challenge,
    savedPhotos: KYC_PHOTO_SLOTS.filter((slot) => check?.photos[slot]),
    failureReason: check?.failureReason ?? null,
    rejectMessage: check?.rejectMessage ?? null,
    reviewDueAt: reviewed ? supportReplyDueAt(check.sentAt ?? 0).toISOString() : null,
    licenceStatus: licence_status ?? 'none',
  }
}

const ID_TYPES: readonly KycIdType[] = ['NATIONAL_ID', 'PASSPORT', 'ALIEN_CARD']
/** The app itself, or its browser build on this machine or in this network. */
const WAY_BACK = /^(zuvo:\/\/|https?:\/\/(localhost|[\d.]+)(:\d+)?\/)kyc-done$/

/** Opens a check. The one before, if still open, is given up. */
export function startCheck(world: World, person: Person, body: Body): Check {
  const idType = ID_TYPES.find((known) => known === body.id_type)
  if (!idType) return refuse(400, 'VALIDATION_FAILED', { field: 'id_type' })
  if (body.consent !== true) refuse(400, 'KYC_CONSENT_REQUIRED')
  if (person.record.kyc_status === 'verified') refuse(409, 'ALREADY_VERIFIED')
  const last = lastOf(world, person)
  if (last?.state === 'in review') refuse(409, 'KYC_ALREADY_SUBMITTED')

  const today = eatDateOf(world.now())
  const sentToday = checksOf(world).filter(
    ({ personId, sentAt }) => personId === person.id && sentAt && eatDateOf(sentAt) === today,
  )
  if (sentToday.length >= KYC_ATTEMPTS_PER_DAY) refuse(429, 'KYC_ATTEMPTS')

  const byPartner = world.controls.idByPartner
  const redirectUrl = byPartner ? String(body.redirect_url) : null
  if (redirectUrl && !WAY_BACK.test(redirectUrl)) refuse(400, 'REDIRECT_NOT_ALLOWED')
  if (last?.state === 'open') cancelCheck(last)
  const id = newId()
  const check: Check = {
    id,
    personId: person.id,
    idType,
    challenge: diceFor(id).pick(KYC_CHALLENGES),
    state: 'open',
    redirectUrl,
    photos: {},
    photosAsked: 0,
    sentAt: null,
    finding: null,
    failureReason: null,
    rejectMessage: null,
  }
  checksOf(world).push(check)
  return check
}

export const cancelCheck = (check: Check) =>
  Object.assign(check, { state: 'failed', failureReason: 'CANCELLED' })

// Photos

const storeOf = ({ id, personId }: Check) => `kyc/${id}/${personId}`

export function photoTarget(check: Check) {
  check.photosAsked += 1
  if (check.photosAsked > MOST_PHOTOS) refuse(409, 'TOO_MANY_PHOTOS')
  return uploadTarget(storeOf(check))
}

export function savePhoto(world: World, check: Check, slot: unknown, publicId: unknown) {
  const known = KYC_PHOTO_SLOTS.find((one) => one === slot)
  if (!known) return refuse(400, 'VALIDATION_FAILED', { field: 'slot' })
  check.photos[known] = uploadedPicture(world, storeOf(check), publicId, 'PHOTO_NOT_FOR_KYC')
}

export function sendForReview(world: World, check: Check, person: Person, body: Body) {
  for (const slot of KYC_PHOTO_SLOTS) {
    if (body[slot] !== undefined) savePhoto(world, check, slot, body[slot])
    if (!check.photos[slot]) refuse(400, 'PHOTO_NOT_FOR_KYC')
  }
  Object.assign(check, { state: 'in review', sentAt: world.now() })
  person.record.kyc_status = 'pending'
}

// Decisions

/** Tells the person of a decision; their open app reads again what they may do now. */
const tell = (sandbox: Sandbox, { id }: Person, title: string, from: string) =>
  sendNotice(sandbox, id, { title, route: `/kyc?from=${from}` })

type Verdict = { passes: boolean; failureReason?: string; rejectMessage?: string }

function decide(sandbox: Sandbox, check: Check, { passes, ...why }: Verdict) {
  const person = sandbox.world.people.get(check.personId)
  if (!person) return
  Object.assign(check, { state: passes ? 'passed' : 'failed', ...why })
  person.record.kyc_status = passes ? 'verified' : 'rejected'
  if (passes) moveScore(sandbox.world, person.id, 'kycVerified')
  if (passes) tell(sandbox, person, 'Your ID is verified', 'kyc_verified')
  else tell(sandbox, person, 'Your ID check didn’t pass', 'kyc_rejected')
}

/** Somebody at ZUVO has looked at the photos. Without a reason they are fine. */
export function reviewId(sandbox: Sandbox, person: Person, reason?: KycRejectReason) {
  const check = lastOf(sandbox.world, person)
  if (check?.state !== 'in review') return refuse(409, 'KYC_NOT_OPEN')
  decide(
    sandbox,
    check,
    reason
      ? { passes: false, failureReason: reason, rejectMessage: KYC_REJECT_REASONS[reason] }
      : { passes: true },
  )
}

/** The partner's page is done. */
export function sendToPartner(world: World, check: Check, finding: Finding) {
  Object.assign(check, { state: 'with partner', finding, sentAt: world.now() })
}

export function hearFromPartner(sandbox: Sandbox) {
  const { world } = sandbox
  for (const check of checksOf.ifMade(world) ?? []) {
    const isDue = world.now() >= (check.sentAt ?? 0) + PARTNER_TAKES_MS
    if (check.state !== 'with partner' || !isDue) continue
    if (check.finding === 'unsure') {
      check.state = 'in review'
      const person = world.people.get(check.personId)
      if (person) person.record.kyc_status = 'pending'
      tellApps(sandbox, check.personId, '/kyc')
    } else {
      const failureReason = check.finding === 'duplicate' ? 'DUPLICATE_ID' : 'BLURRY'
      decide(
        sandbox,
        check,
        check.finding === 'match' ? { passes: true } : { passes: false, failureReason },
      )
    }
  }
}

/** For what only people with a checked ID may do. */
export function needCheckedId({ record }: Person) {
  if (record.kyc_status !== 'verified') refuse(403, 'KYC_REQUIRED')
}

// The driving licence

export function sendLicence(world: World, person: Person, publicId: unknown) {
  const { record, id } = person
  needCheckedId(person)
  if (record.licence_status === 'pending' || record.licence_status === 'verified') {
    refuse(409, 'LICENCE_ALREADY_SUBMITTED')
  }
  licencesOf(world).set(id, uploadedPicture(world, `kyc/licence/${id}`, publicId))
  record.licence_status = 'pending'
}

export function reviewLicence(sandbox: Sandbox, person: Person, isFine: boolean) {
  if (person.record.licence_status !== 'pending') refuse(409, 'KYC_NOT_OPEN')
  licencesOf(sandbox.world).delete(person.id)
  person.record.licence_status = isFine ? 'verified' : 'rejected'
  if (isFine) moveScore(sandbox.world, person.id, 'drivingLicenceVerified')
  if (isFine) tell(sandbox, person, 'Your driving licence is approved', 'licence_verified')
  else tell(sandbox, person, 'Please take your licence photo again', 'licence_rejected')
}
