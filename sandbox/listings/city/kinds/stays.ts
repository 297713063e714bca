import type { Listing } from '@/core/api/records/listing'
import {
  kes,
  STAY_CHECK_IN_DEFAULT,
  STAY_CHECK_OUT_DEFAULT,
  STAY_ROOM_MAX_GUESTS,
  STAY_SAFETY_ITEMS,
} from '@/rules'

import type { Dice } from '../../dice'
import type { Kind, Range } from './kind'

const FACTS = [
  'Fibre internet and a desk to work at.',
  'Hot water at any hour.',
  'Borehole and back-up power.',
  'Supermarket and chemist within five minutes.',
  'Free parking behind the gate.',
  'Mosquito nets over every bed.',
  'Cleaned on Wednesdays when you stay longer.',
]

const stay =
  (bedrooms: Range, oneRoom = false) =>
  (dice: Dice): Partial<Listing> => {
    const rooms = dice.between(...bedrooms)
    const maxGuests = oneRoom ? STAY_ROOM_MAX_GUESTS : Math.max(2, rooms * 2)
    return {
      stay: {
        minNights: dice.pick([1, 1, 2]),
        maxNights: 28,
        maxGuests,
        baseGuests: Math.max(1, maxGuests - dice.between(0, 1)),
        checkInMin: STAY_CHECK_IN_DEFAULT,
        checkOutMin: STAY_CHECK_OUT_DEFAULT,
        cleaningFeeCents: dice.chance(0.6) ? kes(dice.between(2, 6) * 250) : null,
        extraGuestFeeCents: kes(500),
        weeklyDiscountBps: dice.pick([null, 500, 1000]),
        monthlyDiscountBps: dice.pick([null, 1500, 2000]),
        bedrooms: rooms,
        beds: Math.max(1, rooms) + dice.between(0, 1),
        bathrooms: Math.max(1, rooms - 1),
        privateBathroom: oneRoom ? dice.chance(0.6) : null,
        houseRules: {
          parties: false,
          pets: dice.chance(0.3),
          smoking: dice.chance(0.2),
          notes: dice.pick([null, 'Quiet after ten, please.', 'Shoes off inside.']),
        },
        safety: STAY_SAFETY_ITEMS.filter(() => dice.chance(0.7)),
      },
    }
  }

export const STAYS = {
  stays_apartment: {
    count: 7,
    titles: ['Two-bedroom apartment, {street}', '{word} Apartment, {area}', 'Bright flat, {area}'],
    hours: [null],
    kes: { day: [4500, 12_000] },
    about: ['A quiet flat on the fifth floor, with a balcony to the east.'],
    facts: FACTS,
    more: stay([2, 2]),
  },
  stays_studio: {
    count: 5,
    titles: ['Studio on {street}', '{word} Studio, {area}', 'Small studio, big window, {area}'],
    hours: [null],
    kes: { day: [2500, 6000] },
    about: ['One room with everything in its place.'],
    facts: FACTS,
    more: stay([0, 0]),
  },
  stays_house: {
    count: 5,
    titles: ['Family house, {street}', '{word} House, {area}', 'Bungalow with a garden, {area}'],
    hours: [null],
    kes: { day: [12_000, 32_000] },
    about: ['A whole house with a lawn, a fireplace and an askari.'],
    facts: FACTS,
    more: stay([3, 5]),
  },
  stays_room: {
    count: 5,
    titles: ['Garden room, {area}', 'Sunny room near {street}', 'Quiet room, {area}'],
    hours: [null],
    kes: { day: [1500, 3500] },
    about: ['A room of your own in a friendly home; breakfast is at eight.'],
    facts: FACTS,
    more: stay([1, 1], true),
  },
  stays_cottage: {
    count: 5,
    titles: [
      '{word} Cottage, {area}',
      'Garden cottage, {street}',
      'Stone cottage among trees, {area}',
    ],
    areas: ['Karen', 'Langata', 'Runda', 'Lavington'],
    hours: [null],
    kes: { day: [6000, 15_000] },
    about: ['A stone cottage at the end of the garden, with hornbills for neighbours.'],
    facts: FACTS,
    more: stay([1, 2]),
  },
} satisfies Record<string, Kind>
