import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'

import type { Pin } from '@/core/map/LocateButton'
import { useOnFocus } from '@/core/nav/useOnFocus'
import { useNow } from '@/core/ui/useNow'
import { serviceStartsQuery } from '@/entities/listing/queries'
import {
  type DateText,
  eatDateOf,
  HOME_VISIT_MIN_NOTICE_MIN,
  MINUTE_MS,
  SERVICE_ADDRESS_MIN,
} from '@/rules'

import { placesFor, type ServiceListing } from './whereItHappens'

const CLOCK_MS = 30_000

const NOWHERE = { shop: false, home: false }

type Choice = {
  itemId: string | null
  /** They want it at their own place, where they can choose. */
  atMyPlace: boolean
  /** Null is today, also when it is past midnight by now. */
  date: DateText | null
  start: string | null
  address: string
  pin: Pin | null
}

const FIRST_CHOICE: Choice = {
  itemId: null,
  atMyPlace: false,
  date: null,
  start: null,
  address: '',
  pin: null,
}

/** What somebody chooses at a provider of services: what, where and when. */
export function useServiceChoice({ id, service }: ServiceListing, mine: boolean) {
  const now = useNow(CLOCK_MS)
  const today = eatDateOf(now)
  const [choice, setChoice] = useState(FIRST_CHOICE)
  const change = (changes: Partial<Choice>) => setChoice((before) => ({ ...before, ...changes }))

  const { items } = service
  const item = (items.length === 1 ? items[0] : items.find((it) => it.id === choice.itemId)) ?? null
  const places = item ? placesFor(service, item) : NOWHERE
  const isOffered = places.shop || places.home
  const atHome = places.home && (choice.atMyPlace || !places.shop)
  const date = choice.date && choice.date > today ? choice.date : today

  const asksForStarts = !mine && isOffered
  const starts = useQuery({
    ...serviceStartsQuery(id, item?.id ?? '', date),
    enabled: asksForStarts,
  })
  // Whoever comes back may have lost their time to somebody else.
  useOnFocus(() => {
    if (asksForStarts) void starts.refetch({ cancelRefetch: false })
  })
  // The server gives the same times for both places, but the way to a customer takes longer.
  const earliest = now + (atHome ? HOME_VISIT_MIN_NOTICE_MIN * MINUTE_MS : 0)
  const free = starts.data?.filter((start) => Date.parse(start) >= earliest)
  const start = free?.find((time) => time === choice.start) ?? null

  return {
    item,
    places,
    atHome,
    today,
    date,
    starts: { ...starts, data: free },
    start,
    address: choice.address,
    pin: choice.pin,
    priceCents: item && item.priceCents + (atHome ? service.travelFeeCents : 0),
    missing: missingFrom({ ...choice, isOffered, atHome, start }),

    pickItem: (itemId: string) => change({ itemId, start: null }),
    pickPlace: (atMyPlace: boolean) => change({ atMyPlace }),
    pickDate: (day: DateText) => change({ date: day, start: null }),
    pickStart: (time: string) => change({ start: time }),
    setAddress: (address: string) => change({ address }),
    setPin: (pin: Pin) => change({ pin }),
  }
}

export type ServiceChoice = ReturnType<typeof useServiceChoice>
export type Missing = 'service' | 'address' | 'pin' | 'time'

type Chosen = Pick<Choice, 'start' | 'address' | 'pin'> & { isOffered: boolean; atHome: boolean }

/** What is still to be chosen, in the order of the page; null when it can be booked. */
function missingFrom({ isOffered, atHome, start, address, pin }: Chosen): Missing | null {
  if (!isOffered) return 'service'
  if (atHome && address.trim().length < SERVICE_ADDRESS_MIN) return 'address'
  if (atHome && !pin) return 'pin'
  return start ? null : 'time'
}
