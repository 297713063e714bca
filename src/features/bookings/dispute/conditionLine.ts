/*
 * Turns a condition record into short lines for a dispute: one tells what was recorded, the other
 * what the automatic check found.
 */
import type { ConditionRecord } from '@/core/api/records/condition'
import { joined } from '@/core/format/lines'
import { withCommas } from '@/rules'

/** "Checkout: 4 photos · 47,243 km · fuel 1/2 · signed by renter" */
export function conditionLine(label: string, record: ConditionRecord | null): string {
  // No record at all is said outright, so it can't be mistaken for a record with 0 photos.
  if (!record) return `${label}: not recorded`
  // An odometer at 0 is a reading and is shown, hence the comparison with null. An empty fuel
  // level is left out.
  const { photos, odometerReading, fuelLevel, signedAt } = record
  return joined(
    `${label}: ${photos.length} photos`,
    odometerReading !== null && `${withCommas(odometerReading)} km`,
    fuelLevel && `fuel ${fuelLevel}`,
    signedAt ? 'signed by renter' : 'not signed',
  )
}

/** What the automatic look for damage came to, if to anything. */
export function damageLine({ ai }: Pick<ConditionRecord, 'ai'>): string | null {
  if (ai?.status !== 'done') return null
  // A score of 0.826 reads as 83%, and a missing one as 0%.
  const result = ai.damageSuspected
    ? `possible damage (${Math.round((ai.score ?? 0) * 100)}%)`
    : 'no damage found'
  return `AI check: ${[result, ai.narrative].filter(Boolean).join(' — ')}`
}
