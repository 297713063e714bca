import { router } from 'expo-router'

import { NavRow } from '@/core/ui/NavRow'

/** The way to what an owner is asked for, and how many of them wait for an answer. */
export const QuoteRequests = ({ waiting }: { waiting: number }) => (
  <NavRow
    icon="inbox"
    title="Quote requests"
    sub={waiting > 0 ? 'Reply within 24 hours' : 'Venues and air charter'}
    badge={waiting}
    onPress={() => router.push({ pathname: '/enquiries', params: { role: 'owner' } })}
  />
)
