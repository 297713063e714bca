import { tone, type Tone } from '@/core/ui/theme'

type Look = { icon: string; label: string; tone: Tone }

const LOOKS: Partial<Record<string, Look>> = {
  active: { icon: '●', label: 'Live', tone: 'green' },
  pending_review: { icon: '⏳', label: 'In review', tone: 'amber' },
  rejected: { icon: '!', label: 'Needs changes', tone: 'red' },
  paused: { icon: '❚❚', label: 'Paused', tone: 'grey' },
  draft: { icon: '✎', label: 'Draft', tone: 'grey' },
}

/** How a place stands with ZUVO, in words and colours; a state the app doesn't know as it comes. */
export function listingStatus(status: string) {
  const { tone: name, ...words } = LOOKS[status] ?? { icon: '•', label: status, tone: 'grey' }
  return { ...words, ...tone[name] }
}
