import type { StaySettings } from '@/core/api/records/staySettings'
import { isStayCategory, STAY_SAFETY_ITEMS, validateStaySettings, type ScoreBand } from '@/rules'

import { pathOf } from '../calendars/published'
import { link } from '../calendars/read'
import type { Body } from '../http'
import type { StoredListing } from '../listings/records'
import { refuse } from '../refusal'
import type { World } from '../world'

const BANDS: readonly ScoreBand[] = ['developing', 'reliable', 'trusted']

/** What its host has said of a stay. */
export function staySettings({ stay, inside, ...listing }: StoredListing): StaySettings {
  if (!stay || !inside.stay) return refuse(404, 'STAY_NOT_SET_UP')
  const { calendarId, ...own } = inside.stay
  const calendar = inside.calendars.find(({ id }) => id === calendarId)
  return {
    ...stay,
    ...own,
    ical: {
      importUrl: calendar?.url ?? null,
      exportPath: pathOf({ ...listing, inside }),
      error: calendar?.error ?? null,
      syncedAt: calendar?.readAt ? new Date(calendar.readAt).toISOString() : null,
    },
  }
}

/** Null clears a text, and so does nothing. */
function textOrNull(body: Body, field: string, most: number): string | null {
  const text = body[field]
  if (text === null || text === undefined) return null
  return typeof text === 'string' && text.length <= most
    ? text.trim() || null
    : refuse(400, 'VALIDATION_FAILED', { field })
}

function stayIn(body: Body, { category, pricePerDay, stay }: StoredListing) {
  const rules = (body.house_rules ?? {}) as Body
  const safety: unknown[] = Array.isArray(body.safety) ? body.safety : []
  const wanted = {
    minNights: Number(body.min_nights),
    maxNights: Number(body.max_nights),
    maxGuests: Number(body.max_guests),
    baseGuests: Number(body.base_guests),
    checkInMin: Number(body.check_in_min),
    checkOutMin: Number(body.check_out_min),
    cleaningFeeCents: Number(body.cleaning_fee_cents),
    extraGuestFeeCents: Number(body.extra_guest_fee_cents),
    weeklyDiscountBps: Number(body.weekly_discount_bps),
    monthlyDiscountBps: Number(body.monthly_discount_bps),
    bedrooms: Number(body.bedrooms),
    beds: Number(body.beds),
    bathrooms: Number(body.bathrooms),
    privateBathroom:
      body.private_bathroom === undefined
        ? (stay?.privateBathroom ?? null)
        : (body.private_bathroom as boolean | null),
    houseRules: {
      parties: rules.parties === true,
      pets: rules.pets === true,
      smoking: rules.smoking === true,
      notes: textOrNull(rules, 'notes', 500),
    },
    safety: STAY_SAFETY_ITEMS.filter((item) => safety.includes(item)),
  }
  const problem = validateStaySettings({
    ...wanted,
    category,
    nightlyCents: pricePerDay,
    cleaningCents: wanted.cleaningFeeCents,
    extraGuestCents: wanted.extraGuestFeeCents,
  })
  return problem ? refuse(400, problem) : wanted
}

/** The calendar that the settings name, linked unless it is already. */
function calendarIn(world: World, listing: StoredListing, body: Body): string | null {
  const { inside } = listing
  const url = textOrNull(body, 'ical_import_url', 2000)
  const before = inside.calendars.find(({ id }) => id === inside.stay?.calendarId)
  if (before && before.url === url) return before.id
  if (url) {
    return link(world, listing, { label: 'Airbnb / Booking.com', url, insteadOf: before?.id }).id
  }
  inside.calendars = inside.calendars.filter((calendar) => calendar !== before)
  return null
}

/** Takes all settings of a stay, or none of them. */
export function saveStay(world: World, listing: StoredListing, body: Body) {
  if (!isStayCategory(listing.category)) refuse(400, 'NOT_A_STAY')
  const stay = stayIn(body, listing)
  const own = {
    access: textOrNull(body, 'access', 1000),
    contactName: textOrNull(body, 'contact_name', 60),
    contactPhone: textOrNull(body, 'contact_phone', 20),
    registrationNo: textOrNull(body, 'registration_no', 60),
    sameDay: body.same_day === true,
    minGuestBand: BANDS.find((band) => band === body.min_guest_band) ?? null,
  }
  const calendarId = calendarIn(world, listing, body)
  listing.stay = stay
  listing.inside.stay = { ...own, calendarId }
}
