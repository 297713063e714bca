import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'

import { useAction } from '@/core/actions/useAction'
import { api, at } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import { readAgain } from '@/core/cache/readAgain'
import { refresh } from '@/core/cache/refresh'
import { pctLabel } from '@/core/format/figures'
import { validatePriceRules, type PriceRule, type WeekSlot } from '@/rules'

import { keyOf, pricedBy } from '../manage/hours/hoursForm'
import { manageQuery } from '../queries'

const CHEAPER_BPS = -2000
/** "−20%" */
export const CHEAPER = pctLabel(CHEAPER_BPS)

const offPeak = ({ dow, from, to }: WeekSlot, byNight: boolean): PriceRule => ({
  kind: 'weekly',
  days: [dow],
  ...(byNight ? { from: 0, to: 1440 } : { from: from * 60, to: to * 60 }),
  adjustBps: CHEAPER_BPS,
  label: 'Off-peak',
})

/** What became of a stretch of time that was to be cheaper. One that failed can be tried again. */
export type OffPeakResult = { text: string; state: 'done' | 'refused' | 'failed' }

const ADDED: OffPeakResult = { text: `✓ Off-peak ${CHEAPER} added`, state: 'done' }

export const nameOf = ({ dow, from }: WeekSlot) => `${dow} ${from}`

/** Makes quiet hours or nights a fifth cheaper, one stretch at a time. */
export function useOffPeak(listingId: string) {
  const client = useQueryClient()
  const [results, setResults] = useState<Partial<Record<string, OffPeakResult>>>({})
  const { run, busy } = useAction()

  const save = async (slot: WeekSlot): Promise<OffPeakResult> => {
    // All prices are sent at once, and somebody else may have changed some since.
    const listing = await readAgain(client, manageQuery(listingId))
    const { openingHours = null, priceRules } = listing
    const rule = offPeak(slot, pricedBy(listing) === 'nights')
    // Only the answer to an earlier press got lost.
    if (priceRules?.some((other) => keyOf(other) === keyOf(rule))) return ADDED
    const price_rules = [...(priceRules ?? []), rule]
    if (validatePriceRules(price_rules)) {
      return {
        text: 'Overlaps a price you already set — edit it in Hours & prices.',
        state: 'refused',
      }
    }
    const body = { opening_hours: openingHours, price_rules }
    await api('PUT', at`/listings/${listingId}/hours`, body)
    void refresh(client, 'listing', listingId)
    return ADDED
  }

  const add = (slot: WeekSlot) =>
    run(async () => {
      const result = await save(slot).catch((error: unknown): OffPeakResult => ({
        text: errorMessage(error),
        state: 'failed',
      }))
      setResults((before) => ({ ...before, [nameOf(slot)]: result }))
    })

  return { add, busy, results }
}
