import { eatSlot, kes, type PriceRule } from '@/rules'

import { idOf } from '../ids'
import { REGULARS, regularId, type Regular } from '../people/hosts'
import { inventCity } from './city/invent'
import { QUIET_MORNINGS, week } from './city/kinds/kind'
import { diceFor } from './dice'
import { buildPlace, listingId, type PlaceSeed } from './place'
import type { StoredListing } from './records'

const DEARER_EVENINGS: PriceRule = {
  kind: 'weekly',
  days: [0, 1, 2, 3, 4, 5, 6],
  from: 17 * 60,
  to: 22 * 60,
  adjustBps: 2500,
  label: 'Evening peak',
}

/** Friday and Saturday nights: what counts is the evening. */
const DEARER_WEEKENDS: PriceRule = {
  kind: 'weekly',
  days: [4, 5],
  from: 17 * 60,
  to: 22 * 60,
  adjustBps: 2000,
  label: 'Weekend',
}

/** Open from eight to eight, but not on the weekday that it is now. */
const shutToday = (now: number) => ({ ...week([8, 20]), [eatSlot(now).dow]: null })

/** The places that tests and people look for by name. Brian's are in Westlands and Kilimani. */
const namedPlaces = (now: number): PlaceSeed[] => [
  {
    key: 'mpaka-five',
    category: 'sports_pitch',
    title: 'Mpaka Road Five-a-side',
    area: 'Westlands',
    street: 'Mpaka Road',
    host: 'brian',
    photos: 6,
    reviews: 38,
    listing: {
      latitude: -1.2659,
      longitude: 36.8062,
      openingHours: week([6, 23]),
      pricePerHour: kes(2500),
      priceRules: null,
      capacity: null,
      w3w: { address: 'kettle.jacaranda.goalpost' },
    },
  },
  {
    key: 'school-lane-seven',
    category: 'sports_pitch',
    title: 'School Lane Seven-a-side',
    area: 'Westlands',
    street: 'School Lane',
    host: 'brian',
    reviews: 21,
    listing: {
      openingHours: week([6, 23]),
      pricePerHour: kes(3500),
      priceRules: [QUIET_MORNINGS],
      capacity: null,
    },
  },
  {
    key: 'rhapta-turf',
    category: 'sports_pitch',
    title: 'Rhapta Road Turf',
    area: 'Westlands',
    street: 'Rhapta Road',
    host: 'brian',
    reviews: 16,
    offer: { kind: 'last_minute', percent: 20, daysLeft: 30, windowMinutes: 360 },
    listing: {
      openingHours: week([6, 23]),
      pricePerHour: kes(3000),
      priceRules: [DEARER_EVENINGS],
      capacity: 2,
    },
  },
  {
    key: 'kirichwa-tennis',
    category: 'sports_court',
    title: 'Kirichwa Road Tennis Courts',
    area: 'Kilimani',
    street: 'Kirichwa Road',
    host: 'brian',
    reviews: 27,
    offer: { kind: 'first_visit', percent: 15, daysLeft: 60 },
    listing: {
      openingHours: week([6, 22]),
      pricePerHour: kes(1200),
      capacity: 4,
      w3w: { address: 'lantern.papaya.serve' },
    },
  },
  {
    key: 'wood-avenue-basketball',
    category: 'sports_court',
    title: 'Wood Avenue Basketball Court',
    area: 'Kilimani',
    street: 'Wood Avenue',
    host: 'brian',
    photos: 0,
    reviews: 9,
    listing: { openingHours: week([7, 21]), pricePerHour: kes(900), capacity: null },
  },
  {
    key: 'lenana-badminton',
    category: 'sports_court',
    title: 'Lenana Road Badminton Hall',
    area: 'Kilimani',
    street: 'Lenana Road',
    host: 'brian',
    reviews: 0,
    offer: { kind: 'launch', percent: 25, daysLeft: 10 },
    listing: { openingHours: week([7, 22]), pricePerHour: kes(1000), capacity: 6 },
  },
  {
    key: 'long-name',
    category: 'sports_pitch',
    title:
      'Uwanja wa Mtaa wa Brookside na Marafiki: Football, Rugby, Hockey na Michezo ya Watoto Kila Wikendi',
    area: 'Westlands',
    street: 'Brookside Drive',
    host: 'njoki',
    reviews: 5,
  },
  {
    key: 'closed-today',
    category: 'sports_court',
    title: 'Ojijo Road Squash Courts',
    area: 'Parklands',
    street: 'Ojijo Road',
    host: 'meera',
    listing: { openingHours: shutToday(now), capacity: 2 },
  },
  {
    key: 'round-the-clock',
    category: 'sports_pitch',
    title: 'Muthithi Road All-night Football',
    area: 'Westlands',
    street: 'Muthithi Road',
    host: 'hassan',
    listing: { openingHours: null, pricePerHour: kes(2000), capacity: null },
  },
  {
    key: 'paused',
    category: 'sports_pitch',
    title: 'Third Parklands Hockey Ground',
    area: 'Parklands',
    street: 'Third Parklands',
    host: 'brian',
    listing: { status: 'paused' },
  },
  {
    key: 'adults-only',
    category: 'sports_court',
    title: 'Mtama Road Late Squash, Adults Only',
    area: 'Parklands',
    street: 'Mtama Road',
    host: 'meera',
    listing: { minorsWelcome: false, openingHours: week([16, 24]), capacity: null },
  },
  {
    key: 'kindaruma-five',
    category: 'sports_pitch',
    title: 'Kindaruma Road Five-a-side',
    area: 'Kilimani',
    street: 'Kindaruma Road',
    host: 'brian',
    reviews: 12,
    listing: { openingHours: week([7, 23]), pricePerHour: kes(2200), capacity: 2 },
  },
  {
    key: 'muthithi-parking',
    category: 'parking_compound',
    title: 'Muthithi Road Car Park',
    area: 'Westlands',
    street: 'Muthithi Road',
    host: 'hassan',
    reviews: 19,
    listing: {
      openingHours: null,
      pricePerHour: kes(100),
      pricePerDay: kes(500),
      capacity: 12,
      w3w: { address: 'bonnet.acacia.ticket' },
    },
  },
  {
    key: 'silver-saloon',
    category: 'car',
    title: 'Silver saloon, ready in Westlands',
    area: 'Westlands',
    street: 'Mpaka Road',
    host: 'chebet',
    reviews: 31,
    listing: {
      openingHours: week([7, 21]),
      pricePerHour: kes(600),
      pricePerDay: kes(4500),
      depositRequired: true,
    },
  },
  {
    key: 'brookside-gym',
    category: 'sports_gym',
    title: 'Brookside Gym',
    area: 'Westlands',
    street: 'Brookside Drive',
    host: 'njoki',
    reviews: 44,
    listing: { dayPassPrice: kes(600), pricePerMonth: kes(6500), openingHours: week([5, 22]) },
  },
  {
    key: 'musyoka-photos',
    category: 'services_photography',
    title: 'Musyoka Photography, Westlands',
    area: 'Westlands',
    street: 'Mpaka Road',
    host: 'musyoka',
    reviews: 14,
    listing: {
      openingHours: week([8, 20]),
      latitude: -1.2661,
      longitude: 36.8049,
      service: {
        atShop: true,
        atHome: true,
        travelRadiusKm: 15,
        travelFeeCents: kes(500),
        items: [
          {
            id: idOf('item:passport'),
            name: 'Passport photos',
            durationMin: 15,
            priceCents: kes(600),
            where: 'shop',
          },
          {
            id: idOf('item:portrait'),
            name: 'Family portrait',
            durationMin: 90,
            priceCents: kes(8000),
            where: 'both',
            depositPercent: 30,
            deliveryDays: 5,
            description: 'Ten edited pictures.',
          },
        ],
      },
    },
  },
  {
    key: 'parklands-pool',
    category: 'sports_pool',
    title: 'Parklands Open-air Pool',
    area: 'Parklands',
    street: 'Third Parklands',
    host: 'njoki',
    reviews: 17,
    listing: { dayPassPrice: kes(500), pricePerMonth: kes(5500), openingHours: week([7, 19]) },
  },
  {
    key: 'school-lane-desks',
    category: 'workspace_hot_desk',
    title: 'School Lane Desks',
    area: 'Westlands',
    street: 'School Lane',
    host: 'njoki',
    reviews: 11,
    listing: {
      openingHours: week([7, 21]),
      pricePerHour: kes(200),
      pricePerDay: kes(1200),
      pricePerMonth: kes(16_000),
      capacity: 8,
    },
  },
  {
    key: 'brookside-garden',
    category: 'venue_garden',
    title: 'Brookside Garden',
    area: 'Westlands',
    street: 'Brookside Drive',
    host: 'meera',
    reviews: 8,
    listing: { openingHours: week([8, 22]), pricePerDay: kes(45_000), depositRequired: true },
  },
  {
    key: 'karen-cottage',
    category: 'stays_cottage',
    title: 'Stone Cottage under the Figs',
    area: 'Karen',
    host: 'atieno',
    reviews: 30,
    listing: { pricePerDay: kes(9000) },
  },
  {
    key: 'riverside-flat',
    category: 'stays_apartment',
    title: 'Riverside Flat with a Balcony',
    area: 'Westlands',
    street: 'Riverside Drive',
    host: 'atieno',
    reviews: 23,
    listing: {
      pricePerDay: kes(5000),
      priceRules: [DEARER_WEEKENDS],
      stay: {
        minNights: 2,
        maxNights: 28,
        maxGuests: 4,
        baseGuests: 2,
        checkInMin: 14 * 60,
        checkOutMin: 10 * 60,
        cleaningFeeCents: kes(1000),
        extraGuestFeeCents: kes(500),
        weeklyDiscountBps: 1000,
        monthlyDiscountBps: 2000,
        bedrooms: 2,
        beds: 2,
        bathrooms: 1,
        privateBathroom: null,
        houseRules: { parties: false, pets: false, smoking: false, notes: 'Shoes off inside.' },
        safety: ['smoke_alarm', 'first_aid', 'security_guard'],
      },
    },
  },
]

/** Where to find what is easily overlooked. */
export const AWKWARD = {
  noPhoto: listingId('wood-avenue-basketball'),
  noReview: listingId('lenana-badminton'),
  longName: listingId('long-name'),
  closedToday: listingId('closed-today'),
  roundTheClock: listingId('round-the-clock'),
  /** Taken every day from 18:00 to 20:00. */
  fullAtSix: listingId('school-lane-seven'),
  /** Three of twelve bays are free from 16:00 to 21:00. */
  threeLeft: listingId('muthithi-parking'),
  lastMinuteOverPeak: listingId('rhapta-turf'),
  paused: listingId('paused'),
  adultsOnly: listingId('adults-only'),
  /** A car: not for Kevin, whose licence nobody has checked. */
  needsLicence: listingId('silver-saloon'),
  /** Its newest review is Asha's. */
  ownReview: listingId('kirichwa-tennis'),
  /** When it is Brian who looks. */
  own: listingId('mpaka-five'),
}

type StandingBooking = {
  listingId: string
  renterId: string
  /** 0 is today. */
  day: number
  /** Minutes since midnight in Nairobi. */
  from: number
  to: number
  spots: number
}

const everyDay = (
  key: string,
  renter: Regular,
  [from, to]: readonly [hour: number, hour: number],
  spots = 1,
): StandingBooking[] =>
  Array.from({ length: 7 }, (_, day) => ({
    listingId: listingId(key),
    renterId: regularId(renter),
    day,
    from: from * 60,
    to: to * 60,
    spots,
  }))

/** Somebody plays at every other pitch and court by day, when all of them are open. */
const matches = (): StandingBooking[] =>
  inventCity([])
    .filter(({ category }) => category === 'sports_pitch' || category === 'sports_court')
    .flatMap(({ key }) => {
      const dice = diceFor(`matches at ${key}`)
      const days = [0, 1, 2, 3, 4, 5, 6].filter(() => dice.chance(0.3))
      return days.map((day) => {
        const start = dice.between(10, 16)
        return {
          listingId: listingId(key),
          renterId: regularId(dice.pick(Object.keys(REGULARS) as Regular[])),
          day,
          from: start * 60,
          to: (start + dice.between(1, 2)) * 60,
          spots: 1,
        }
      })
    })

/** Paid bookings that are there from the start. */
export const STANDING_BOOKINGS: readonly StandingBooking[] = [
  ...everyDay('school-lane-seven', 'dorcas', [18, 20]),
  ...everyDay('mpaka-five', 'mercy', [19, 20]),
  ...everyDay('rhapta-turf', 'felix', [18, 19]),
  ...everyDay('kirichwa-tennis', 'amina', [17, 19], 2),
  ...everyDay('muthithi-parking', 'sharon', [16, 21], 9),
  ...matches(),
]

export function seedPlaces(now: number): StoredListing[] {
  const named = namedPlaces(now)
  return [...named, ...inventCity(named)].map((seed) => buildPlace(seed, now))
}
