import { AI_DAMAGE_THRESHOLD, ANGLE_LABEL } from '@/rules'

import { tellBothSides } from '../bookings/news'
import type { StoredBooking } from '../bookings/records'
import type { Sandbox } from '../sandbox'
import { recordsOf, type StoredRecord } from './records'

const CHECK_TAKES_MS = 8000

export type Verdict = 'clean' | 'damage' | 'unclear'

/** What the check makes of the return photos. */
export function decideDamage(
  sandbox: Sandbox,
  booking: StoredBooking,
  { photos, ai }: StoredRecord,
  verdict: Verdict,
) {
  const damageSuspected = verdict === 'damage'
  const [angle = 'front'] = photos.map((photo) => photo.angle)
  const where = ANGLE_LABEL[angle as keyof typeof ANGLE_LABEL].toLowerCase()
  Object.assign(ai ?? {}, {
    status: verdict === 'unclear' ? 'failed' : 'done',
    damageSuspected,
    score: damageSuspected ? AI_DAMAGE_THRESHOLD + 0.32 : 0.04,
    narrative: {
      clean: 'The photos match those taken before.',
      damage: `Something on the ${where} wasn’t there before.`,
      unclear: null,
    }[verdict],
    findings: damageSuspected
      ? [{ angle, severity: 'minor', description: 'A new scratch, about 10 cm long.' }]
      : [],
  })
  tellBothSides(sandbox, booking)
}

/** Checks that nobody has decided by hand find nothing. */
export function finishChecks(sandbox: Sandbox) {
  const { world } = sandbox
  for (const [id, { return: record }] of recordsOf.ifMade(world) ?? []) {
    const booking = world.bookings.get(id)
    const isDue = record && world.now() >= record.inside.takenAt + CHECK_TAKES_MS
    if (booking && isDue && record.ai?.status === 'pending') {
      decideDamage(sandbox, booking, record, 'clean')
    }
  }
}
