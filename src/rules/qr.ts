/**
 * The codes that people show and scan on site. A booking's QR changes every 30 seconds and is
 * made on the phone from a stored secret, so it works without a connection.
 */
import { hmac } from '@noble/hashes/hmac.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex, hexToBytes } from '@noble/hashes/utils.js'

import { WEB_ORIGIN } from './internal/settings'
import { QR_SCAN_MAX_DISTANCE_M } from './time'

export const QR_STEP_SECONDS = 30
/** Clocks differ: codes of this many steps before and after the current one are good too. */
export const QR_ACCEPTED_STEP_DRIFT = 1
export const LISTING_QR_MAX_DISTANCE_M = QR_SCAN_MAX_DISTANCE_M

// Tokens

/** 16 bytes of the HMAC, in hex. */
const TOKEN_LENGTH = 32

/** By hand, as TextEncoder is missing on some phones' engines. */
function utf8Bytes(text: string): Uint8Array {
  const bytes = encodeURIComponent(text).match(/%..|./g) ?? []
  return Uint8Array.from(bytes, (part) =>
    part.length === 1 ? part.charCodeAt(0) : parseInt(part.slice(1), 16),
  )
}

export const stepAt = (nowMs: number): number => Math.floor(nowMs / 1000 / QR_STEP_SECONDS)

export function tokenFor(secretHex: string, payload: string, step: number): string {
  const mac = hmac(sha256, hexToBytes(secretHex), utf8Bytes(`${payload}:${step}`))
  return bytesToHex(mac).slice(0, TOKEN_LENGTH)
}

/** In a time that tells nothing about where two tokens differ. */
function sameToken(a: string, b: string): boolean {
  if (a.length !== b.length) return false
  let difference = 0
  for (let i = 0; i < a.length; i++) difference |= a.charCodeAt(i) ^ b.charCodeAt(i)
  return difference === 0
}

export function verifyToken(
  secretHex: string,
  payload: string,
  token: string,
  nowMs: number,
): boolean {
  const now = stepAt(nowMs)
  let valid = false
  // All steps are always tried, for the same reason.
  for (let drift = -QR_ACCEPTED_STEP_DRIFT; drift <= QR_ACCEPTED_STEP_DRIFT; drift++) {
    const matches = sameToken(token, tokenFor(secretHex, payload, now + drift))
    valid = valid || matches
  }
  return valid
}

// The booking's QR

/** Each value exactly as the server wrote it: a reformatted date gives another token. */
export type QrPayload = {
  bookingId: string
  listingId: string
  renterId: string
  validFrom: string
  validUntil: string
}

export const payloadString = (payload: QrPayload): string =>
  [
    payload.bookingId,
    payload.listingId,
    payload.renterId,
    payload.validFrom,
    payload.validUntil,
  ].join(':')

export const encodeQr = (payload: QrPayload, secretHex: string, nowMs: number): string =>
  `zuvo:b1:${payload.bookingId}:${tokenFor(secretHex, payloadString(payload), stepAt(nowMs))}`

export function decodeQr(text: string): { bookingId: string; token: string } | null {
  const [, bookingId, token] = /^zuvo:b1:([0-9a-f-]{36}):([0-9a-f]{32})$/.exec(text) ?? []
  return bookingId && token ? { bookingId, token } : null
}

// The listing's QR, printed and hung up at the place. The server signs it.

export const encodeListingQr = (
  listingId: string,
  version: number,
  signature: string,
  webOrigin: string = WEB_ORIGIN,
): string => `${webOrigin.replace(/\/$/, '')}/q/${listingId}/${version}/${signature}`

const LISTING_QR = /^zuvo:l1:([0-9a-f-]{36}):(\d{1,6}):([0-9a-f]{24})$/
/** Any host: printed codes outlive a change of address. */
const LISTING_LINK =
  /^https?:\/\/[^/\s]+\/q\/([0-9a-f-]{36})\/(\d{1,6})\/([0-9a-f]{24})\/?(?:[?#]\S*)?$/

export function decodeListingQr(
  text: string,
): { listingId: string; version: number; signature: string } | null {
  const code = text.trim()
  const [, listingId, version, signature] = LISTING_QR.exec(code) ?? LISTING_LINK.exec(code) ?? []
  return listingId && version && signature
    ? { listingId, version: Number(version), signature }
    : null
}
