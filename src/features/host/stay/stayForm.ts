import type { StaySettings } from '@/core/api/records/staySettings'
import { amountText, readAmount } from '@/core/format/money'
import {
  STAY_CHECK_IN_DEFAULT,
  STAY_CHECK_OUT_DEFAULT,
  STAY_MAX_GUESTS,
  STAY_MAX_NIGHTS,
  STAY_ROOM_MAX_GUESTS,
  type ListingCategory,
  type ScoreBand,
  type StaySafetyItem,
} from '@/rules'

/** All that is particular to a stay, as the form holds it. */
export type StayForm = {
  bedrooms: number
  beds: number
  bathrooms: number
  /** Only asked about a room; null while nobody has said. */
  privateBathroom: boolean | null
  maxGuests: number
  baseGuests: number
  cleaningFee: string
  extraGuestFee: string
  /** In per cent, as typed. */
  weeklyDiscount: string
  monthlyDiscount: string
  checkInMin: number
  checkOutMin: number
  sameDay: boolean
  minNights: number
  maxNights: number
  minGuestBand: ScoreBand | null
  parties: boolean
  pets: boolean
  smoking: boolean
  notes: string
  safety: StaySafetyItem[]
  access: string
  contactName: string
  contactPhone: string
  registrationNo: string
  calendarLink: string
}

/** A room in the host's own home, not a home of its own. */
export const isRoom = (category: ListingCategory) => category === 'stays_room'

export const mostGuests = (category: ListingCategory) =>
  isRoom(category) ? STAY_ROOM_MAX_GUESTS : STAY_MAX_GUESTS

const feeText = (cents?: number | null) => amountText(cents || null)
const percentText = (bps?: number | null) => (bps ? String(bps / 100) : '')

/** With what most places start with, where the host hasn't said anything yet. */
export function stayFormOf(settings: StaySettings | null, category: ListingCategory): StayForm {
  const { houseRules } = settings ?? {}
  return {
    bedrooms: settings?.bedrooms ?? 1,
    beds: settings?.beds ?? 1,
    bathrooms: settings?.bathrooms ?? 1,
    privateBathroom: settings?.privateBathroom ?? null,
    maxGuests: Math.min(settings?.maxGuests ?? 2, mostGuests(category)),
    baseGuests: settings?.baseGuests ?? 2,
    cleaningFee: feeText(settings?.cleaningFeeCents),
    extraGuestFee: feeText(settings?.extraGuestFeeCents),
    weeklyDiscount: percentText(settings?.weeklyDiscountBps),
    monthlyDiscount: percentText(settings?.monthlyDiscountBps),
    checkInMin: settings?.checkInMin ?? STAY_CHECK_IN_DEFAULT,
    checkOutMin: settings?.checkOutMin ?? STAY_CHECK_OUT_DEFAULT,
    sameDay: settings?.sameDay ?? false,
    minNights: settings?.minNights ?? 1,
    maxNights: settings?.maxNights ?? STAY_MAX_NIGHTS,
    minGuestBand: settings?.minGuestBand ?? null,
    parties: houseRules?.parties ?? false,
    pets: houseRules?.pets ?? false,
    smoking: houseRules?.smoking ?? false,
    notes: houseRules?.notes ?? '',
    safety: settings?.safety ?? [],
    access: settings?.access ?? '',
    contactName: settings?.contactName ?? '',
    contactPhone: settings?.contactPhone ?? '',
    registrationNo: settings?.registrationNo ?? '',
    calendarLink: settings?.ical.importUrl ?? '',
  }
}

/** Guests whom the nightly price includes: never more than the place sleeps. */
export const includedGuests = ({ baseGuests, maxGuests }: StayForm) =>
  Math.min(baseGuests, maxGuests)

export const longestStay = ({ minNights, maxNights }: StayForm) => Math.max(minNights, maxNights)

/** Also of "7.5", which can't be typed here, but may have been set elsewhere. */
const bpsIn = (percent: string) => Math.round((parseFloat(percent.replace(',', '.')) || 0) * 100)
const textIn = (text: string) => text.trim() || null

/** What is sent; null while an amount can't be read. */
export function stayBody(form: StayForm, category: ListingCategory) {
  const cleaningFee = readAmount(form.cleaningFee)
  const extraGuestFee = readAmount(form.extraGuestFee)
  if (cleaningFee === undefined || extraGuestFee === undefined) return null
  return {
    bedrooms: isRoom(category) ? 1 : form.bedrooms,
    beds: form.beds,
    bathrooms: form.bathrooms,
    ...(isRoom(category) && { private_bathroom: form.privateBathroom }),
    max_guests: form.maxGuests,
    base_guests: includedGuests(form),
    extra_guest_fee_cents: extraGuestFee ?? 0,
    cleaning_fee_cents: cleaningFee ?? 0,
    check_in_min: form.checkInMin,
    check_out_min: form.checkOutMin,
    same_day: form.sameDay,
    min_nights: form.minNights,
    max_nights: longestStay(form),
    weekly_discount_bps: bpsIn(form.weeklyDiscount),
    monthly_discount_bps: bpsIn(form.monthlyDiscount),
    min_guest_band: form.minGuestBand,
    house_rules: {
      parties: form.parties,
      pets: form.pets,
      smoking: form.smoking,
      notes: textIn(form.notes),
    },
    safety: form.safety,
    access: textIn(form.access),
    contact_name: textIn(form.contactName),
    contact_phone: textIn(form.contactPhone),
    registration_no: textIn(form.registrationNo),
    ical_import_url: textIn(form.calendarLink),
  }
}
