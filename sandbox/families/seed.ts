import { kes } from '@/rules'

import { personId } from '../people/seed'
import type { FamilyMember } from './families'

/** By the id of whoever is paid for. */
export const seedFamilies = (): [string, FamilyMember][] => [
  [
    personId('teen'),
    {
      payerId: personId('parent'),
      kind: 'teen',
      groups: ['sports', 'classes'],
      bookingLimitCents: kes(1500),
      monthlyLimitCents: kes(6000),
    },
  ],
]
