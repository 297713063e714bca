/*
 * Builds what a new place starts with beside its public record. Without a stay, that part is null;
 * with one, it gets a way in picked by dice named after the id, so the same place has the same
 * text at every start.
 */
import type { Listing } from '@/core/api/records/listing'

import { diceFor } from './dice'
import type { StoredListing } from './records'

/**
 * Adding or moving a text can give existing places another way in, since the pick goes by
 * position.
 */
const WAYS_IN = [
  'The askari has your name. The key is in the box beside the door, code 4417.',
  'Ring the bell at the green gate. The door on the first floor opens with 2580#.',
  'Pick the key up at the kiosk opposite, open from seven to ten in the evening.',
]

/** What a place keeps to itself at the start. */
export const insideOf = (
  { id, stay, category }: Pick<Listing, 'id' | 'stay' | 'category'>,
  createdAt: number,
): StoredListing['inside'] => ({
  createdAt,
  priceRaisedAt: null,
  offers: [],
  doorCodeVersion: 1,
  dayPassLimit: null,
  // Whoever lets meeting rooms knows how companies pay.
  acceptsInvoice: category === 'workspace_meeting_room',
  invoiceMaxCents: null,
  calendars: [],
  google: null,
  sentBack: null,
  papers: [],
  stay: stay
    ? {
        access: diceFor(`way in ${id}`).pick(WAYS_IN),
        contactName: null,
        contactPhone: null,
        registrationNo: null,
        sameDay: true,
        minGuestBand: null,
        calendarId: null,
      }
    : null,
})
