import { createHmac } from 'node:crypto'

import { decodeListingQr } from '@/rules'

import { refuse } from '../refusal'
import type { World } from '../world'
import { listingOf } from './find'
import type { StoredListing } from './records'

/** Prints hang for years, so the same place and version always have the same. */
const signatureOf = (listingId: string, version: number) =>
  createHmac('sha256', 'door').update(`${listingId}:${version}`).digest('hex').slice(0, 24)

/** What is printed on the code at the door of a place. */
export function doorCode({ id, inside: { doorCodeVersion: version } }: StoredListing): string {
  return `zuvo:l1:${id}:${version}:${signatureOf(id, version)}`
}

/** The place at whose door a code hangs. */
export function placeBehind(world: World, text: string): StoredListing {
  const code = decodeListingQr(text)
  if (!code || code.signature !== signatureOf(code.listingId, code.version)) {
    return refuse(400, 'QR_UNREADABLE')
  }
  const listing = listingOf(world, code.listingId)
  if (code.version !== listing.inside.doorCodeVersion) refuse(409, 'QR_REVOKED')
  return listing
}
