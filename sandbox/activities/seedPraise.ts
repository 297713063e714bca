import { DAY_MS, kes } from '@/rules'

import { countedId } from '../ids'
import { diceFor } from '../listings/dice'
import { REGULARS, regularId, type Regular } from '../people/hosts'
import type { World } from '../world'
import { activityId, dateId } from './named'
import type { Activities, StoredActivity } from './records'

/* What people have said of activities, and given to their causes, before anybody signs in. */

const WORDS = [
  'Started on time, and nobody was left behind.',
  'I came alone and left with four new numbers in my phone.',
  null,
  'Hard work, but the host looks after everybody.',
  'The parking is tight. Come early, or by matatu.',
  null,
  'My third time. It gets better.',
]
const THANKS = 'Asante! See you next week.'

function praise(world: World, activity: StoredActivity) {
  const dice = diceFor(`praise ${activity.id}`)
  const people = (Object.keys(REGULARS) as Regular[]).slice(0, dice.between(0, 6))
  activity.reviews = people.map((regular, index) => ({
    id: countedId(activity.id, 500 + index),
    ticketId: null,
    personId: regularId(regular),
    rating: dice.pick([5, 5, 5, 4, 4, 3]),
    comment: dice.pick(WORDS),
    at: world.now() - (index * 9 + dice.between(2, 8)) * DAY_MS,
    hostReply: index === 1 ? THANKS : null,
  }))
}

const GIFTS = [
  { regular: 'mercy', shillings: 5_000, message: 'Kazi nzuri!' },
  { regular: 'felix', shillings: 1_000, message: null },
  { regular: 'sharon', shillings: 12_500, message: 'From all of us in the choir' },
] as const

/** Only what happens every week has been there long enough. */
export function seedPraise(activities: Activities, world: World) {
  for (const activity of activities.activities.values()) {
    if (activity.recurrence === 'weekly') praise(world, activity)
  }
  GIFTS.forEach(({ regular, shillings, message }, index) => {
    const at = world.now() - (index + 1) * DAY_MS
    const id = countedId(activityId('school-fees'), 600 + index)
    const payerId = regularId(regular)
    activities.gifts.set(id, {
      id,
      at,
      message,
      personId: payerId,
      ref: `GF-${String(index + 1).padStart(5, '0')}`,
      activityId: activityId('school-fees'),
      dateId: dateId('school-fees'),
      amountCents: kes(shillings),
      isAnonymous: regular === 'felix',
      status: 'given',
      payments: [
        { at, by: 'mpesa', payerId, amountCents: kes(shillings), reference: `TA7K1QX9P${index}` },
      ],
    })
  })
}
