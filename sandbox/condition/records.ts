import type { ConditionRecord } from '@/core/api/records/condition'
import { groupOf, requiresConditionRecord, type ConditionRecordType } from '@/rules'

import type { StoredBooking } from '../bookings/records'
import { kept } from '../kept'
import type { World } from '../world'

/** A record as the server keeps it: what both sides read, and what stays inside. */
export type StoredRecord = ConditionRecord & {
  inside: {
    takenAt: number
    /** By which the renter can sign without the app. */
    code: { text: string; sentAt: number; wrongTries: number } | null
  }
}

type Records = Partial<Record<ConditionRecordType, StoredRecord>>

/** By the id of the booking. */
export const recordsOf = kept(() => new Map<string, Records>())

const forApp = (record?: StoredRecord): ConditionRecord | null => {
  if (!record) return null
  const { inside: _, ...shown } = record
  return shown
}

/** Both records of a booking, as the app reads them. */
export function conditionOf(world: World, { id }: StoredBooking) {
  const { checkout, return: returned } = recordsOf(world).get(id) ?? {}
  return { checkout: forApp(checkout), return: forApp(returned) }
}

/** Where the app shows one of them, or has it taken. */
export const routeTo = ({ id }: StoredBooking, type: ConditionRecordType) =>
  `/condition/${id}?type=${type}`

/** Nothing was handed over where nobody came. */
const needsPhotos = ({ listing, timer }: StoredBooking) =>
  listing !== null &&
  requiresConditionRecord(groupOf(listing.category)) &&
  timer?.status !== 'no_show'

/** The owner's money waits until they have photographed how the thing came back, if it ever left. */
export const lacksReturnPhotos = (world: World, booking: StoredBooking): boolean =>
  needsPhotos(booking) && !recordsOf(world).get(booking.id)?.return

/**
 * From when on a car or venue counts as back, whoever has pressed “End session”: once it is photographed
 * or its money is settled, and at its paid end at the latest. Null for anything else.
 */
export function backAt(world: World, booking: StoredBooking): number | null {
  if (!needsPhotos(booking)) return null
  const { id, fundsReleasedAt, endDatetime } = booking
  const takenAt = recordsOf(world).get(id)?.return?.inside.takenAt ?? Infinity
  return Math.min(takenAt, Date.parse(fundsReleasedAt ?? endDatetime), Date.parse(endDatetime))
}
