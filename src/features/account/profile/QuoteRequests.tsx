import { router } from 'expo-router'

import { inHours } from '@/core/format/figures'
import { NavRow } from '@/core/ui/NavRow'
import { ENQUIRY_RESPONSE_SLA_MS } from '@/rules'

/** The way to what an owner is asked for, and how many of them wait for an answer. */
export const QuoteRequests = ({ waiting }: { waiting: number }) => (
  <NavRow
    icon="inbox"
    title="Quote requests"
    sub={
      waiting > 0 ? `Reply within ${inHours(ENQUIRY_RESPONSE_SLA_MS)}` : 'Venues and air charter'
    }
    badge={waiting}
    onPress={() => router.push({ pathname: '/enquiries', params: { role: 'owner' } })}
  />
)
