import type { Sandbox } from '../sandbox'
import { isGone, matchesIfMade, pitchOf, titleOf } from './matches'
import { tellRunners, timeOf } from './notices'
import type { StoredMatch } from './records'

/** A match moves with its pitch until it is played. If that is cancelled, it goes on without one. */
export function followPitches(sandbox: Sandbox) {
  for (const match of matchesIfMade(sandbox.world)) {
    const pitch = match.status === 'scheduled' ? pitchOf(sandbox.world, match) : undefined
    if (!pitch) continue
    if (isGone(pitch)) losePitch(sandbox, match)
    else match.scheduledAt = Date.parse(pitch.startDatetime)
  }
}

/** Whoever has booked it knows, and a challenge tells both sides to find another. */
function losePitch(sandbox: Sandbox, match: StoredMatch) {
  match.bookingId = null
  const isOver = sandbox.world.now() >= match.scheduledAt
  if (match.kind === 'challenge' || isOver) return
  tellRunners(sandbox, match, ['away'], {
    title: `${titleOf(sandbox.world, match)} has lost its pitch`,
    body: `The booking for ${timeOf(match)} is off. Ask ${match.home.name} where you play.`,
  })
}
