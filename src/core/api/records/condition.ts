import type { ConditionAngle, FuelLevel } from '@/rules'

/** How a car or a venue was handed over, or came back: photos, and the renter's signature. */
export type ConditionRecord = {
  signed: boolean
  signedAt: string | null
  /** One for each angle. The server may ask for angles that the app doesn't know. */
  photos: { angle: string; url: string }[]
  notes: string | null
  /** In km, of a car. */
  odometerReading: number | null
  fuelLevel: FuelLevel | null
  /** What the renter saw and the photos don't show. */
  renterRemark: string | null
  /** The automatic look for damage. */
  ai: {
    /** "pending" while it runs, "done" with a result; any other came to none. */
    status: string
    damageSuspected: boolean
    /** From 0 to 1. */
    score: number
    narrative: string | null
    /** `severity` is "none" where nothing was found. */
    findings: { angle: string; severity: string; description: string }[]
  } | null
}

/** Both records of a booking: GET /bookings/{id}/condition. */
export type BookingCondition = {
  group: 'car' | 'venue'
  /** Whoever asks takes the photos; else they sign. */
  isOwner: boolean
  /** What has to be photographed, in this order. */
  angles: { key: ConditionAngle; label: string }[]
  checkout: ConditionRecord | null
  return: ConditionRecord | null
}
