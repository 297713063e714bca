import type { BookingKind, StoredBooking } from '../records'
import { hours } from './hours'
import type { Kind } from './kind'
import { dayPasses, memberships, packs } from './passes'
import { services } from './services'
import { stays } from './stays'

/** All that can be booked directly. Whatever is special about a kind stands in its file. */
export const KINDS: Record<BookingKind, Kind> = {
  hours,
  stay: stays,
  service: services,
  dayPass: dayPasses,
  membership: memberships,
  pack: packs,
}

export const kindOf = ({ inside }: StoredBooking): Kind => KINDS[inside.kind]
