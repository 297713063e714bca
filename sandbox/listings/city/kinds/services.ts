import type { Listing } from '@/core/api/records/listing'
import { kes, type ServiceWhere } from '@/rules'

import { idOf } from '../../../ids'
import type { Dice } from '../../dice'
import { week, type Kind } from './kind'

type Item = readonly [name: string, minutes: number, shillings: number, deliveryDays?: number]

const FACTS = [
  'Walk-ins are welcome when a chair is free; booking is faster.',
  'Everything is cleaned between customers.',
  'Ten years on the job.',
  'Tell us about allergies when you book.',
  'Speaks English, Kiswahili and Kikuyu.',
  'Late by more than fifteen minutes? Call first.',
]

/** Dear work can be paid in part when it is booked. */
const DEPOSIT_FROM_SHILLINGS = 5000

const menu =
  (where: ServiceWhere, items: readonly Item[]) =>
  (dice: Dice): Partial<Listing> => {
    const level = dice.between(17, 26) / 20
    return {
      service: {
        atShop: where !== 'home',
        atHome: where !== 'shop',
        travelRadiusKm: where === 'shop' ? 0 : dice.between(2, 5) * 5,
        travelFeeCents: where === 'shop' ? 0 : kes(dice.between(0, 3) * 200),
        items: items.map(([name, durationMin, shillings, deliveryDays]) => {
          const price = Math.round((shillings * level) / 50) * 50
          return {
            id: idOf(`item:${name}:${dice.next()}`),
            name,
            durationMin,
            priceCents: kes(price),
            where,
            depositPercent: price >= DEPOSIT_FROM_SHILLINGS ? 30 : null,
            deliveryDays: deliveryDays ?? null,
            description: null,
          }
        }),
      },
    }
  }

const HOURS = [week([8, 19]), week([9, 20], [9, 20], null), week([10, 19], [8, 18], [11, 17])]

export const SERVICES = {
  services_hair: {
    count: 6,
    titles: ['{word} Hair, {area}', 'Kwa {person} Braids', '{street} Barber'],
    hours: HOURS,
    kes: {},
    about: ['Braids, cuts and colour by hands that don’t pull.'],
    facts: FACTS,
    more: menu('both', [
      ['Box braids, medium', 240, 2500],
      ['Cornrows', 90, 800],
      ['Wash and blow-dry', 60, 900],
      ['Cut and beard', 45, 500],
    ]),
  },
  services_makeup: {
    count: 4,
    titles: ['{person} Makeup, {area}', '{word} Bridal Makeup'],
    hours: HOURS,
    kes: {},
    about: ['Makeup that survives the church, the speeches and the dancing.'],
    facts: FACTS,
    more: menu('both', [
      ['Evening makeup', 60, 2500],
      ['Bridal makeup with trial', 180, 9000],
      ['Makeup lesson', 90, 3500],
    ]),
  },
  services_photography: {
    count: 4,
    titles: ['{street} Photo Studio', '{word} Photography, {area}'],
    hours: HOURS,
    kes: {},
    about: ['Portraits, ruracios and products, with pictures you get on time.'],
    facts: FACTS,
    more: menu('home', [
      ['One-hour portrait session', 60, 4000, 3],
      ['Half day at your event', 240, 15_000, 7],
      ['Whole wedding day', 600, 45_000, 14],
    ]),
  },
  services_chef: {
    count: 4,
    titles: ['A chef in your kitchen, {area}', '{word} Home Cooking, {area}'],
    hours: HOURS,
    kes: {},
    about: ['Comes with the knives and leaves a clean kitchen.'],
    facts: FACTS,
    more: menu('home', [
      ['Dinner for two', 150, 4500],
      ['Sunday lunch for eight', 240, 9500],
      ['Meals for the week', 240, 6000],
    ]),
  },
  services_massage: {
    count: 4,
    titles: ['{word} Massage, {area}', '{street} Massage Room'],
    hours: HOURS,
    kes: {},
    about: ['Firm hands, warm oil and a quiet room.'],
    facts: FACTS,
    more: menu('shop', [
      ['Back and shoulders', 30, 1500],
      ['Full body', 60, 2800],
      ['Deep tissue', 90, 4200],
    ]),
  },
  services_training: {
    count: 4,
    titles: ['One-to-one training, {area}', '{word} Personal Training'],
    hours: [week([5, 21], [6, 18], null)],
    kes: {},
    about: ['A plan that fits your week, and somebody who notices when you skip it.'],
    facts: FACTS,
    more: menu('both', [
      ['One session', 60, 1500],
      ['Session for two', 60, 2200],
      ['Fitness test and plan', 90, 3000],
    ]),
  },
  services_spa: {
    count: 4,
    titles: ['{word} Spa, {area}', '{street} Day Spa'],
    hours: HOURS,
    kes: {},
    about: ['Steam, scrub and an hour without a phone.'],
    facts: FACTS,
    more: menu('shop', [
      ['Facial', 60, 3000],
      ['Manicure and pedicure', 90, 2200],
      ['Half-day package', 240, 9500],
    ]),
  },
} satisfies Record<string, Kind>
