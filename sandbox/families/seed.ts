import { kes } from '@/rules'

import { idOf } from '../ids'
import { personId, personWith, type Role } from '../people/seed'
import type { Family, Relative } from './records'

/** Somebody who has an account, and is paid for. */
export const relative = (
  role: Role,
  more: Omit<Relative, 'id' | 'name' | 'phone' | 'personId' | 'status' | 'overLimit'>,
): Relative => {
  const { phone, record } = personWith(role)
  return {
    id: idOf(`relative:${role}`),
    personId: personId(role),
    phone,
    name: record.full_name,
    status: 'active',
    overLimit: 'ask',
    ...more,
  }
}

export const seedFamilies = (): Family[] => [
  {
    payerId: personId('parent'),
    card: { brand: 'Visa', last4: '4010', exp_month: 12, exp_year: 2030, paused: false },
    relatives: [
      relative('teen', {
        kind: 'teen',
        relationship: 'child',
        dateOfBirth: '2012-05-14',
        groups: ['sports', 'classes'],
        bookingLimitCents: kes(1500),
        monthlyLimitCents: kes(6000),
      }),
      relative('attendant', {
        kind: 'adult',
        relationship: 'other',
        groups: ['sports', 'parking', 'classes'],
        bookingLimitCents: null,
        monthlyLimitCents: kes(5000),
      }),
    ],
  },
]
