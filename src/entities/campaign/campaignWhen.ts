import type { Campaign } from '@/core/api/records/campaign'
import { formatDate } from '@/core/format/dates'

/** "Ends Mon, 30 Nov", or when it starts. */
export const campaignWhen = ({ phase, startsAt, endsAt }: Campaign) =>
  phase === 'live' ? `Ends ${formatDate(endsAt)}` : `Starts ${formatDate(startsAt)}`
