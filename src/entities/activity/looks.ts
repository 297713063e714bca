import type { Adventure, AdventureSummary } from '@/core/api/records/activity'
import type { TicketStatus } from '@/core/api/records/ticket'
import type { PhotoBadge } from '@/core/photos/PhotoBadges'
import { activity, colors } from '@/core/ui/theme'
import { statusFor, type StatusLook } from '@/core/wordsFor'
import {
  ADVENTURE_TYPE_ICON,
  CLASS_TYPE_ICON,
  EVENT_CATEGORY_ICON,
  levelLabel,
  type AdventureKind,
  type Difficulty,
} from '@/rules'

export const { color: ADVENTURE_COLOR, tint: ADVENTURE_TINT } = activity.adventure
export const { color: EVENT_COLOR, tint: EVENT_TINT } = activity.event
export const { color: CLASS_COLOR, tint: CLASS_TINT } = activity.class

const DIFFICULTY_COLOR: Record<Difficulty, string> = {
  easy: colors.success,
  moderate: colors.amber,
  hard: ADVENTURE_COLOR,
  extreme: colors.error,
}

export const TICKET_STATUS: Record<TicketStatus, StatusLook> = {
  pending_payment: { label: 'AWAITING PAYMENT', color: colors.amber },
  offered: { label: 'SPOT OFFERED — PAY NOW', color: colors.amber },
  confirmed: { label: 'GOING ✓', color: colors.good },
  waitlisted: { label: 'WAITLIST', color: colors.info },
  cancelled: { label: 'CANCELLED', color: colors.muted },
  expired: { label: 'EXPIRED', color: colors.muted },
}
export const ticketStatus = statusFor(TICKET_STATUS)

/** What one is called, and several. */
export const KIND_NOUNS: Record<AdventureKind, readonly [one: string, many: string]> = {
  adventure: ['adventure', 'adventures'],
  event: ['event', 'events'],
  class: ['class', 'classes'],
}

/** What people get to go to one. */
export const spotNoun = (kind: AdventureKind) => (kind === 'event' ? 'ticket' : 'spot')

/** No two kinds share the key of a type. */
const ICONS: Readonly<Record<string, string>> = {
  ...CLASS_TYPE_ICON,
  ...EVENT_CATEGORY_ICON,
  ...ADVENTURE_TYPE_ICON,
}

/** The emoji of an activity's type. The server may know types that this build doesn't. */
export const typeIcon = (type: string) => ICONS[type] ?? '🧭'

/** What tells most about an activity: of an event what it is, of the others how hard. */
export function kindBadge({
  kind,
  typeLabel,
  difficulty,
}: Pick<AdventureSummary | Adventure, 'kind' | 'typeLabel' | 'difficulty'>): PhotoBadge | null {
  if (kind === 'event') return { text: typeLabel, color: EVENT_COLOR }
  if (!difficulty) return null
  const color = kind === 'class' ? CLASS_COLOR : (DIFFICULTY_COLOR[difficulty] ?? colors.muted)
  return { text: levelLabel(kind, difficulty), color }
}
