import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'

import { countOf, percentOf } from '@/core/format/figures'
import { openInTabs } from '@/core/nav/openInTabs'
import { NavRow } from '@/core/ui/NavRow'
import { Section } from '@/core/ui/Section'
import { hostedActivitiesQuery } from '@/entities/activity/queries'
import { gatesQuery } from '@/entities/staff/queries'
import { EVENT_ORGANISER_FEE_BPS } from '@/rules'

import { QuoteRequests } from './QuoteRequests'

type HostingRowsProps = {
  isOwner: boolean
  /** Quote requests that wait stand among what there is to do. */
  asksForQuotes: boolean
}

/** The way to what somebody hosts, and to the gates that they look after for others. */
export function HostingRows({ isOwner, asksForQuotes }: HostingRowsProps) {
  const { data: gates = [] } = useQuery(gatesQuery)
  const { data: activities = [] } = useQuery(hostedActivitiesQuery)
  if (!isOwner && gates.length === 0 && activities.length === 0) return null
  return (
    <Section title="Hosting">
      {isOwner && (
        <NavRow
          icon="list"
          title="My listings"
          sub="Bookings, prices, calendar, promotions"
          onPress={() => router.push('/owner/listings')}
        />
      )}
      {activities.length > 0 && (
        <NavRow
          icon="calendar"
          title="My adventures, classes & events"
          sub="Dates, attendees, check-in"
          onPress={() => openInTabs({ pathname: '/bookings', params: { tab: 'hosting' } })}
        />
      )}
      {activities.some(({ kind }) => kind === 'event') && (
        <NavRow
          icon="ticket"
          title="Event sales & payouts"
          sub={`Tickets sold, money in, ZUVO’s ${percentOf(EVENT_ORGANISER_FEE_BPS)}`}
          onPress={() => router.push('/events')}
        />
      )}
      {isOwner && !asksForQuotes && <QuoteRequests waiting={0} />}
      {isOwner && (
        <NavRow
          icon="megaphone"
          title="Deals & campaigns"
          sub="Join Black Friday and other ZUVO campaigns"
          onPress={() => router.push('/owner/campaigns')}
        />
      )}
      {isOwner && (
        <NavRow icon="scan" title="Scan a booking QR" onPress={() => router.push('/owner/scan')} />
      )}
      {isOwner && (
        <NavRow
          icon="users"
          title="My team"
          sub="Managers who run your listings"
          onPress={() => router.push('/owner/team')}
        />
      )}
      {isOwner && (
        <NavRow
          icon="building"
          title="Company rates"
          sub="Discounts for companies’ staff"
          onPress={() => router.push('/owner/company-rates')}
        />
      )}
      {gates.length > 0 && (
        <NavRow
          icon="gate"
          title="Gate attendant"
          value={countOf(gates.length, 'gate')}
          onPress={() => router.push('/attendant')}
        />
      )}
    </Section>
  )
}
