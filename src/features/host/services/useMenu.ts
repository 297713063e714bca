import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'

import { useAction } from '@/core/actions/useAction'
import { api, at, needReply } from '@/core/api/client'
import type { ServiceMenu } from '@/core/api/records/listing'
import { readAgain } from '@/core/cache/readAgain'
import { refresh } from '@/core/cache/refresh'
import { haptics } from '@/core/device/haptics'
import { amountText, readAmount, readWholeNumber } from '@/core/format/money'
import { useChanges } from '@/core/forms/useChanges'
import { useKeptEdits } from '@/core/forms/useKeptEdits'

import { menuQuery } from '../queries'
import { cameOf, draftOf, menuBody, mergeMenu, placesFor, settleMenu, type ItemDraft } from './menu'

/** Where a provider works, as it is typed. */
type Settings = { atShop: boolean; atHome: boolean; radius: string; fee: string }

const DEFAULT_RADIUS_KM = 10

const settingsOf = ({ settings, homeAllowed }: ServiceMenu): Settings => ({
  // Whoever has lost the right to visit customers works at their own place.
  atShop: !homeAllowed || (settings?.atShop ?? true),
  atHome: homeAllowed && (settings?.atHome ?? false),
  radius: String(settings?.travelRadiusKm || DEFAULT_RADIUS_KM),
  fee: settings?.travelFeeCents ? amountText(settings.travelFeeCents) : '',
})

const draftsOf = ({ items }: ServiceMenu) => items.filter(({ active }) => active).map(draftOf)

/** Where a provider works and what they offer, as they change it. */
export function useMenu(listingId: string, loaded: ServiceMenu) {
  const client = useQueryClient()
  const { run, busy, error } = useAction()
  const { changes, change, settle } = useChanges<Settings>()
  const [before, setBefore] = useState(() => draftsOf(loaded))
  const [items, setItems] = useState(before)
  /** Sent without an answer so far: it may be saved all the same. */
  const [unheard, setUnheard] = useState<ItemDraft[] | null>(null)
  const [state, setState] = useState<'loaded' | 'changed' | 'saving' | 'saved'>('loaded')
  const settings = { ...settingsOf(loaded), ...changes }
  const isSaved = state === 'loaded' || state === 'saved'
  useKeptEdits(
    `menu ${listingId}`,
    isSaved ? null : { changes, before, items, unheard },
    (kept) => {
      change(kept.changes)
      setBefore(kept.before)
      setItems(kept.items)
      setUnheard(kept.unheard)
      setState('changed')
    },
  )

  const save = () =>
    run(async () => {
      setState('saving')
      const query = menuQuery(listingId)
      const now = await readAgain(client, query)
      const saved = settingsOf(now)
      const wanted = { ...saved, ...changes }
      // Without home visits, nobody sees the fields for them: what is left there doesn't count.
      const travel = wanted.atHome ? wanted : saved
      const path = at`/listings/${listingId}/services`
      await api('PUT', at`${path}/settings`, {
        at_shop: wanted.atShop,
        at_home: wanted.atHome,
        travel_radius_km: readWholeNumber(travel.radius) || DEFAULT_RADIUS_KM,
        travel_fee_cents: readAmount(travel.fee) ?? 0,
      })

      const there = draftsOf(now)
      const arrived = unheard && cameOf(there, unheard) ? unheard : null
      const settled = (typed: ItemDraft[]) => (arrived ? settleMenu(typed, arrived, there) : typed)
      const known = arrived ? there : before
      setBefore(known)
      setItems(settled)
      const sent = mergeMenu(known, settled(items), there)
      setUnheard(sent)
      const menu = await needReply(
        api<ServiceMenu>('PUT', at`${path}/items`, { items: menuBody(sent, placesFor(wanted)) }),
      )
      setUnheard(null)
      client.setQueryData(query.queryKey, menu)
      settle(changes)
      setBefore(draftsOf(menu))
      setItems((typed) => settleMenu(typed, sent, draftsOf(menu)))
      setState((now) => (now === 'saving' ? 'saved' : now))
      haptics.success()
      await refresh(client, 'listing', listingId)
    })

  const touched =
    <Value>(set: (value: Value) => void) =>
    (value: Value) => {
      setState('changed')
      set(value)
    }
  return {
    settings,
    change: touched(change),
    items,
    changeItems: touched((next: ItemDraft[]) => setItems(next)),
    /** Customers could book something already, and all that is typed is saved. */
    isReady: loaded.settings !== null && before.length > 0 && isSaved,
    save: () => void save(),
    busy,
    error,
    saved: state === 'saved',
  }
}
