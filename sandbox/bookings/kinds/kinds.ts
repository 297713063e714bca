import type { BookingKind, StoredBooking } from '../records'
import { hours } from './hours'
import type { Course, Kind } from './kind'
import { dayPasses, memberships, packs } from './passes'
import { quoted } from './quoted'
import { services } from './services'
import { stays } from './stays'

/** All that can be booked directly. Whatever is special about a kind stands in its file. */
export const KINDS: Record<Exclude<BookingKind, 'quoted'>, Kind> = {
  hours,
  stay: stays,
  service: services,
  dayPass: dayPasses,
  membership: memberships,
  pack: packs,
}

export const COURSES: Record<BookingKind, Course> = { ...KINDS, quoted }

export const kindOf = ({ inside }: StoredBooking): Course => COURSES[inside.kind]
