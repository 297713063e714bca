import { useQueryClient } from '@tanstack/react-query'

import { useChange } from '@/core/actions/useChange'
import { api, at } from '@/core/api/client'
import type { Promotion } from '@/core/api/records/promotion'
import { readAgain } from '@/core/cache/readAgain'
import { refresh } from '@/core/cache/refresh'
import { isSure } from '@/core/ui/dialog'

import { promoteQuery, type Promoted } from '../queries'
import { runningOf } from './options'

const WHAT_STOPPING_MEANS: Record<Promotion['kind'], string> = {
  featured: 'Featured days already paid for aren’t refunded.',
  cpc: 'Taps stop being charged at once. You can start again any time.',
  boost: 'You can start a new Boost any time.',
}

type Change =
  { action: 'pause' | 'resume' } | { action: 'edit'; bid_kes?: number; daily_kes?: number }

/** What starts one kind of promotion, and what can be done with the one that runs. */
export function usePromoting(promoted: Promoted, kind: Promotion['kind']) {
  const client = useQueryClient()
  const { change, busy, error } = useChange('promotion')

  const patch = ({ id }: Promotion, body: Change | { action: 'stop' }) =>
    change(() => api('PATCH', at`/promotions/${id}`, body))

  return {
    /** None runs yet: another one would be paid for twice. */
    isDue: async () => !runningOf(await readAgain(client, promoteQuery(promoted)), kind),
    /** All promotions start at the same address. */
    which: `${kind} ${promoted.id}`,
    /** What every start sends. */
    body: { [promoted.activity === '1' ? 'adventure_id' : 'listing_id']: promoted.id, kind },
    refresh: () => refresh(client, 'promotion'),

    change: (promotion: Promotion, body: Change) => void patch(promotion, body),
    stop: async (promotion: Promotion) => {
      const sure = await isSure({
        title: 'Stop this promotion?',
        message: WHAT_STOPPING_MEANS[kind],
        yes: 'Stop',
      })
      if (sure) await patch(promotion, { action: 'stop' })
    },
    busy,
    error,
  }
}
