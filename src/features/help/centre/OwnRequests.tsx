import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'
import { useState } from 'react'

import type { SupportTicketItem } from '@/core/api/records/support'
import { timeAgo } from '@/core/format/dates'
import { joined } from '@/core/format/lines'
import { capitalised } from '@/core/format/names'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { NavRow } from '@/core/ui/NavRow'
import { Rows } from '@/core/ui/Rows'
import { TextLink } from '@/core/ui/TextLink'
import { colors } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { wordsFor } from '@/core/wordsFor'
import type { SupportStatus } from '@/rules'

import { ticketsQuery } from '../queries'
import { Section } from './Section'

const stateOf = wordsFor<SupportStatus, { label: string; color: string; tint: string }>(
  {
    open: { label: 'With ZUVO', color: colors.muted, tint: colors.page },
    pending: { label: 'New reply', color: colors.forest, tint: colors.forestTint },
    resolved: { label: 'Solved', color: colors.success, tint: colors.successTint },
  },
  (words) => ({ label: capitalised(words), color: colors.muted, tint: colors.page }),
)

/** What the person has asked ZUVO; what is solved shows only when they want it. */
export function OwnRequests() {
  const tickets = useQuery(ticketsQuery)
  useReloadOnFocus(tickets)
  const [showsAll, setShowsAll] = useState(false)

  const all = tickets.data ?? []
  const open = all.filter(({ status }) => status !== 'resolved')
  if (all.length === 0) return null
  if (open.length === 0 && !showsAll) {
    return <TextLink title={`Past requests (${all.length}) ›`} onPress={() => setShowsAll(true)} />
  }
  const flip = (
    <TextLink
      title={showsAll ? 'Open only' : `See all (${all.length})`}
      onPress={() => setShowsAll(!showsAll)}
    />
  )
  return (
    <Section title="Your requests" action={open.length < all.length && flip}>
      <Rows>
        {(showsAll ? all : open).map((ticket) => (
          <RequestRow key={ticket.id} ticket={ticket} />
        ))}
      </Rows>
    </Section>
  )
}

function RequestRow({ ticket }: { ticket: SupportTicketItem }) {
  const { id, subject, status, ref, last, updatedAt } = ticket
  const state = stateOf(status)
  const news = last ? `${last.role === 'staff' ? 'ZUVO' : 'You'}: ${last.body}` : ref
  return (
    <NavRow
      icon="inbox"
      title={subject}
      sub={joined(news, timeAgo(updatedAt, useNow(60_000)))}
      value={state.label}
      valueLook={state}
      onPress={() => router.push({ pathname: '/help/ticket/[id]', params: { id } })}
    />
  )
}
