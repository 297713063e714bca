import { router } from 'expo-router'

import { useAuth } from '@/core/session/AuthProvider'
import { serviceDurationLabel, formatKes } from '@/rules'

import { BarButton, PageFoot } from '../PageFoot'
import type { Missing, ServiceChoice } from './useServiceChoice'
import type { ServiceListing } from './whereItHappens'

type ServiceBarProps = {
  l: ServiceListing
  mine: boolean
  choice: ServiceChoice
  /** Says what is still to be chosen. */
  tellsMissing: boolean
  /** Leads there. */
  onMissing: () => void
  /** What is chosen goes on to its booking. */
  onBook: () => void
}

const MISSING: Record<Missing, string> = {
  service: 'Pick a service first.',
  address: 'Add the address the provider should come to.',
  pin: 'Put the pin on your gate or door.',
  time: 'Pick a time.',
}

/** What the chosen service costs, and the way on to its booking. */
export function ServiceBar(bar: ServiceBarProps) {
  const { l, mine, choice, tellsMissing, onMissing, onBook } = bar
  const { me } = useAuth()
  const { missing } = choice
  const canBook = l.status === 'active' && me !== null && !me.teen
  const problem = me?.teen
    ? 'Not open to under-18s on their own'
    : missing && tellsMissing
      ? MISSING[missing]
      : undefined
  return (
    <PageFoot
      {...priceText(l, choice)}
      problem={mine ? undefined : problem}
      onPress={!mine && canBook && missing ? onMissing : undefined}
    >
      {mine ? null : (
        <BarButton
          title="Book →"
          disabled={!canBook || missing !== null}
          onPress={() => {
            onBook()
            openReview(l, choice)
          }}
        />
      )}
    </PageFoot>
  )
}

function priceText({ service }: ServiceListing, { item, atHome, priceCents }: ServiceChoice) {
  if (item && priceCents !== null) {
    const travel = atHome && service.travelFeeCents ? ' · incl. travel' : ''
    return {
      price: formatKes(priceCents),
      caption: `${item.name} · ${serviceDurationLabel(item.durationMin)}${travel}`,
    }
  }
  const prices = service.items.map((each) => each.priceCents)
  return {
    price: prices.length > 0 ? `from ${formatKes(Math.min(...prices))}` : '',
    caption: 'No fees added — you pay the menu price',
  }
}

function openReview({ id }: ServiceListing, choice: ServiceChoice) {
  const { item, start, atHome, address, pin } = choice
  if (!item || !start) return
  router.push({
    pathname: '/book/service/[listingId]',
    params: {
      listingId: id,
      itemId: item.id,
      start,
      atHome: atHome ? '1' : '0',
      ...(atHome && pin && { address: address.trim(), lat: String(pin.lat), lng: String(pin.lng) }),
    },
  })
}
