import { Nudge } from '@/core/ui/Nudge'
import { activity } from '@/core/ui/theme'
import type { AdventureKind } from '@/rules'

import { openHostForm } from './hostForm'

const WORDS: Record<AdventureKind, { icon: string; title: string; text: string }> = {
  adventure: {
    icon: '🧭',
    title: 'Host an adventure',
    text: 'Hikes, run clubs, camping trips — free or paid, one-off or weekly.',
  },
  event: {
    icon: '🎉',
    title: 'List an event',
    text: 'Concerts, parties, fundraisers, conferences — ticket tiers like Regular, VIP, Gold, and contributions for a cause.',
  },
  class: {
    icon: '🧘',
    title: 'Host a class',
    text: 'Bootcamps, yoga, swimming lessons, dance — weekly, with a monthly pass if you like.',
  },
}

/** The way to an activity of one's own. */
export const HostNudge = ({ kind }: { kind: AdventureKind }) => (
  <Nudge {...WORDS[kind]} look={activity[kind]} onPress={() => openHostForm(kind)} />
)
