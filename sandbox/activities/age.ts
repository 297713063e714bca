import { TEEN_MIN_AGE } from '@/rules'

import { placeOf } from '../families/families'
import { ageOf } from '../families/teens'
import { refuse } from '../refusal'
import type { Person, World } from '../world'
import type { StoredActivity } from './records'

/**
 * Teens come on their own where the host welcomes them, and is content with their age on that day:
 * their family has told their date of birth. Adults confirm their age themselves.
 */
export function refuseTooYoung(
  world: World,
  { id, record }: Person,
  { kind, minorsWelcome, minAge }: StoredActivity,
  at: number,
) {
  if (!record.teen) return
  const born = placeOf(world, id)?.relative.dateOfBirth
  const age = born ? ageOf(born, at) : TEEN_MIN_AGE
  if (kind === 'event' || !minorsWelcome || age < (minAge ?? 0)) refuse(403, 'TOO_YOUNG')
}
