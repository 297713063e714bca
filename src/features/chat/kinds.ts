import type { ChatKind } from '@/core/api/records/chat'
import type { IconName } from '@/core/ui/Icon'

/** What conversations are about. A newer server may know more. */
const CHAT_KINDS: Readonly<Record<ChatKind, { icon: IconName; label: string }>> = {
  booking: { icon: 'calendar', label: 'Booking' },
  venue_enquiry: { icon: 'building', label: 'Enquiry' },
  team_general: { icon: 'users', label: 'Team' },
  adventure_session: { icon: 'mountain', label: 'Adventure' },
  direct: { icon: 'user', label: 'Direct message' },
}
const kindIfKnown = (kind: ChatKind) => Object.hasOwn(CHAT_KINDS, kind) && CHAT_KINDS[kind]

export const kindOf = (kind: ChatKind) => kindIfKnown(kind) || CHAT_KINDS.booking

/** What people may look for a conversation by. */
export const labelOf = (kind: ChatKind) => (kindIfKnown(kind) || { label: '' }).label

/** Several people write there, rather than two sides. */
export const isGroup = (kind: ChatKind) => kind === 'team_general' || kind === 'adventure_session'
