/** The refundable security deposit: how much, and whether the owner holds one at all. */
import type { ListingGroup } from './categories'
import { assertCents, kes, roundHalfUpToKes } from './money'
import type { ScoreBand } from './trust'

export const DEPOSIT_GROUPS: readonly ListingGroup[] = ['car', 'stays', 'venue']

/** These renters pay a deposit even when the owner asks for none. */
export const DEPOSIT_ALWAYS_BANDS: readonly ScoreBand[] = ['warning']

type VehicleClass = 'car' | 'van' | 'car_high_value' | 'motorbike'

/** Singular where the listing groups are plural: "service", "stay". */
export type DepositClass =
  'sports' | 'parking' | 'workspace' | 'service' | 'aircraft' | 'venue' | 'stay' | VehicleClass

type DepositBand = Exclude<ScoreBand, 'restricted'>

export const VENUE_DEPOSIT_PERCENT = 25
export const VENUE_DEPOSIT_LIMITS = { floor: kes(2_000), ceiling: kes(30_000) } as const

/** In shillings, by the column of `depositColumn`: under a day, to 3 days, to 7 days, longer. */
export const CAR_DEPOSIT_KES: Record<DepositBand, readonly [number, number, number, number]> = {
  elite: [0, 1_500, 2_500, 3_500],
  trusted: [1_000, 2_500, 3_500, 5_000],
  reliable: [1_500, 3_500, 5_000, 7_000],
  developing: [2_000, 4_000, 6_000, 8_500],
  neutral: [2_000, 5_000, 7_000, 10_000],
  caution: [3_500, 7_500, 10_000, 15_000],
  warning: [5_000, 10_000, 15_000, 15_000],
}

/** Of the amount for a car. */
export const VEHICLE_DEPOSIT_PERCENT: Record<VehicleClass, number> = {
  car: 100,
  van: 100,
  car_high_value: 150,
  motorbike: 60,
}

export const STAY_DEPOSIT: Record<
  DepositBand,
  { percent: number; floorKes: number; capKes: number }
> = {
  elite: { percent: 0, floorKes: 0, capKes: 0 },
  trusted: { percent: 10, floorKes: 2_000, capKes: 15_000 },
  reliable: { percent: 15, floorKes: 2_500, capKes: 20_000 },
  developing: { percent: 20, floorKes: 3_000, capKes: 30_000 },
  neutral: { percent: 20, floorKes: 3_000, capKes: 30_000 },
  caution: { percent: 30, floorKes: 5_000, capKes: 40_000 },
  warning: { percent: 40, floorKes: 7_500, capKes: 50_000 },
}

export type Deposit = Readonly<{
  depositCents: number
  floorApplied: boolean
  ceilingApplied: boolean
  bandDaysHundredths: null
  /** Despite its name the column of `depositColumn`; null where the duration doesn't count. */
  durationFactorHundredths: DepositColumn | null
}>

export const NO_DEPOSIT: Deposit = {
  depositCents: 0,
  floorApplied: false,
  ceilingApplied: false,
  bandDaysHundredths: null,
  durationFactorHundredths: null,
}

/** A restricted renter may not book this at all. */
export class DepositNotAllowedError extends Error {}

type DepositColumn = 0 | 1 | 2 | 3

export function depositColumn(hours: number): DepositColumn {
  if (hours < 24) return 0
  // The tolerance keeps three days, computed as 72.0000000001 hours, from counting as four.
  const days = Math.ceil(hours / 24 - 1e-9)
  if (days <= 3) return 1
  return days <= 7 ? 2 : 3
}

export function calculateDeposit({
  depositClass,
  band,
  baseBookingCents,
  durationHours,
  durationDays,
}: {
  depositClass: DepositClass
  band: ScoreBand
  baseBookingCents?: number | null
  durationHours?: number | null
  durationDays?: number | null
}): Deposit {
  switch (depositClass) {
    case 'sports':
    case 'parking':
    case 'workspace':
    case 'service':
    case 'aircraft':
      return NO_DEPOSIT
  }
  if (band === 'restricted') {
    throw new DepositNotAllowedError(`Restricted users cannot book ${depositClass}`)
  }

  if (depositClass === 'venue' || depositClass === 'stay') {
    if (baseBookingCents == null) {
      throw new Error(`${depositClass} deposit needs baseBookingCents`)
    }
    assertCents(baseBookingCents, 'baseBookingCents')
    if (depositClass === 'venue') {
      const { floor, ceiling } = VENUE_DEPOSIT_LIMITS
      return shareWithin(baseBookingCents, VENUE_DEPOSIT_PERCENT, floor, ceiling)
    }
    const { percent, floorKes, capKes } = STAY_DEPOSIT[band]
    if (percent === 0) return NO_DEPOSIT
    return shareWithin(baseBookingCents, percent, kes(floorKes), kes(capKes))
  }

  const hours = durationHours ?? (durationDays == null ? null : Math.max(1, durationDays) * 24)
  if (hours === null) {
    throw new Error(`${depositClass} deposit needs durationHours or durationDays`)
  }
  const column = depositColumn(hours)
  const shillings = (CAR_DEPOSIT_KES[band][column] * VEHICLE_DEPOSIT_PERCENT[depositClass]) / 100
  return {
    ...NO_DEPOSIT,
    depositCents: kes(Math.round(shillings / 100) * 100),
    durationFactorHundredths: column,
  }
}

function shareWithin(baseCents: number, percent: number, floor: number, ceiling: number): Deposit {
  const share = roundHalfUpToKes(baseCents * percent, 100)
  return {
    ...NO_DEPOSIT,
    depositCents: Math.min(ceiling, Math.max(floor, share)),
    floorApplied: share < floor,
    ceilingApplied: share > ceiling,
  }
}

/** An owner may ask for half to one and a half times the computed deposit. */
export function validateOwnerOverride(computedCents: number, overrideCents: number): boolean {
  assertCents(overrideCents, 'overrideCents')
  return 2 * overrideCents >= computedCents && 2 * overrideCents <= 3 * computedCents
}

/** What is waived, the owner carries of any damage before protection pays. */
export function applyOwnerDepositChoice(
  depositCents: number,
  band: ScoreBand,
  ownerHoldsDeposit: boolean,
): { depositCents: number; waivedCents: number } {
  assertCents(depositCents, 'depositCents')
  return ownerHoldsDeposit || DEPOSIT_ALWAYS_BANDS.includes(band)
    ? { depositCents, waivedCents: 0 }
    : { depositCents: 0, waivedCents: depositCents }
}
