/*
 * Turns the choices on the form into a place on the date. Spots, price, cover and waitlist are
 * worked out afresh on every render from a few pieces of state, each building on the ones before.
 * Joining sends the request and acts on the ticket that comes back: one that awaits payment is
 * kept in state and handed to useTicketPayment, while another status leads to the ticket's own
 * page. A refusal may bring up a ticket the person already has.
 */
import { useQueryClient } from '@tanstack/react-query'
import { router } from 'expo-router'
import { useState } from 'react'

import { useAction } from '@/core/actions/useAction'
import { useSendOnce } from '@/core/actions/useSendOnce'
import { api, at, needReply } from '@/core/api/client'
import type { Adventure, AdventureSession } from '@/core/api/records/activity'
import type { AdventureTicket } from '@/core/api/records/ticket'
import { isRefusal } from '@/core/api/refusal'
import { refresh } from '@/core/cache/refresh'
import { ErrorForPeople } from '@/core/errorForPeople'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { useFamilyPaysActivity } from '@/entities/payment/FamilyPayButton'
import { ADVENTURE_MAX_SPOTS_PER_TICKET, COMPANY_GROUP_TICKET_MAX, formatKes } from '@/rules'

import { covering } from '../passes/covering'
import { useActivityPayers } from '../pay/useActivityPayment'
import { useTicketPayment } from '../ticket/useTicketPayment'
import { NO_SAFETY, safetyBody, whatSafetyLacks } from './safety'

export type JoinedDate = {
  a: Adventure
  session: AdventureSession
  tier?: Adventure['tiers'][number]
}

/**
 * Replaces the form, so that going back from the ticket doesn't return to it.
 */
const showTicket = (id: string) =>
  router.replace({ pathname: '/adventure/ticket/[id]', params: { id } })

/** What the person has for this date already. */
async function ownTicket(sessionId: string) {
  // A ticket that still awaits payment or stands on the waitlist counts too; only cancelled and
  // expired ones are passed over.
  const tickets = await api<AdventureTicket[]>('GET', '/adventures/tickets')
  return tickets.find(
    ({ session, status }) =>
      session.sessionId === sessionId && status !== 'cancelled' && status !== 'expired',
  )
}

const HAVE_ONE = ['ALREADY_JOINED', 'ALREADY_WAITLISTED']

const hasOne = (failure: unknown) => HAVE_ONE.some((code) => isRefusal(failure, code))

/** What somebody has chosen, and what becomes of it: a place that is held, paid, or waited for. */
export function useJoin({ a, session, tier }: JoinedDate) {
  const { teen, nobodyPays } = useFamilyPaysActivity(a.kind, a.minorsWelcome)
  const client = useQueryClient()
  const joining = useAction()
  const sendOnce = useSendOnce()
  const whenInFront = useWhenInFront()
  const toTicket = (id: string) => whenInFront(() => showTicket(id))
  const [wantedSpots, setSpots] = useState(1)
  const [safety, setSafety] = useState(NO_SAFETY)
  /** So many places were refused: there may be room for fewer. */
  const [tooMany, setTooMany] = useState(Infinity)
  const [ticket, setTicket] = useState<AdventureTicket | null>(null)
  /** Why the held place isn't paid at once: the pressed button told of no such payment. */
  const [surprise, setSurprise] = useState<string>()
  /** Another one for the same date, which stands in the way. */
  const [other, setOther] = useState<AdventureTicket>()

  const isEvent = a.kind === 'event'
  const unitCents = (tier ?? a).price.baseCents
  const payers = useActivityPayers(a.kind, unitCents === 0)
  const { company } = payers
  // The tighter limit wins: 5 tickets of a type on a date with 3 spots leave 3. Without a type,
  // Infinity lets the date decide.
  const left = Math.min(tier?.left ?? Infinity, session.spotsLeft)
  const most = teen ? 1 : company ? COMPANY_GROUP_TICKET_MAX : ADVENTURE_MAX_SPOTS_PER_TICKET
  // With a ticket type, the choice is cut to what is left: wanting 5 with 3 left gives 3. The
  // floor of 1 keeps a sold-out type at one spot, which is more than left and so brings up the
  // sold-out message.
  const spots = Math.min(wantedSpots, tier ? Math.max(1, Math.min(most, left)) : most)
  const pass = covering(a, session.startAt)
  // A pass covers a single spot and never a company's ticket, so raising the spots to 2 brings the
  // price back.
  const usesPass = pass !== null && spots === 1 && !company
  // After a refusal for 4 spots, tooMany is 4: choosing 4 or more now means the waitlist, while 3
  // still goes by spotsLeft. Ticket types never get here.
  const isWaitlist = !tier && (spots >= tooMany || session.spotsLeft < spots)
  const costs = unitCents > 0 && !usesPass
  // This ignores the pass, so it can be above 0 while costs is false. Check costs before showing
  // or charging it.
  const totalCents = unitCents * spots

  const payment = useTicketPayment({
    ticket,
    totalCents,
    payers,
    noun: 'your ticket',
    onSettled: toTicket,
  })

  const take = async () => {
    const path = at`/adventures/sessions/${session.id}/join`
    const body = {
      spots,
      tier_id: tier?.id,
      waitlist: isEvent ? isWaitlist || undefined : isWaitlist,
      ...(isEvent ? {} : safetyBody(safety)),
      use_pass: (!isEvent && usesPass) || undefined,
      company_id: company?.company.id,
    }
    // A ticket without a type has null as tierName, so undefined has to become null for the strict
    // comparison to match.
    const isWanted = (own: AdventureTicket) =>
      own.spots === spots && own.tierName === (tier?.name ?? null)
    try {
      return await sendOnce<AdventureTicket, AdventureTicket>({
        what: { date: session.id, tier: tier?.id, spots },
        send: () => needReply(api<AdventureTicket>('POST', path, body)),
        find: async () => {
          const own = await ownTicket(session.id)
          return own && isWanted(own) && own
        },
      })
    } catch (failure) {
      // The form, and the page behind it, may count places that others have taken.
      void refresh(client, 'activity')
      // For a plain date nothing is retried here: the failure is thrown on, and the next render
      // offers the waitlist for this number of spots.
      if (isRefusal(failure, 'SESSION_FULL')) {
        setTooMany(spots)
        // Only dates have a waitlist, which the server's refusal speaks of.
        if (tier) throw new ErrorForPeople(`There aren’t that many ${tier.name} tickets left.`)
      }
      // A ticket just like the one asked for counts as success, so pressing twice ends at the same
      // place. One with other spots or another type goes into other, and the refusal is still
      // thrown.
      const own = hasOne(failure) ? await ownTicket(session.id) : undefined
      if (own && isWanted(own)) return own
      setOther(own)
      throw failure
    }
  }
  const join = () =>
    joining.run(async () => {
      setOther(undefined)
      const held = await take()
      void refresh(client, 'activity')
      if (held.status !== 'pending_payment') return toTicket(held.id)
      setTicket(held)
      // Nobody pays another amount than the one they pressed.
      const news = isWaitlist
        ? 'There is room after all. It’s yours once you pay.'
        : held.totalCents === totalCents
          ? undefined
          : `It costs ${formatKes(held.totalCents)} now.`
      setSurprise(news)
      // payTicket gets held itself, because the state set above reaches this hook only with the
      // next render. News stops the immediate payment: if 2,000 was pressed and the ticket says
      // 2,500, the person has to agree first.
      if (!teen && !news) await payment.payTicket(held)
    })

  const byMpesa = costs && !isWaitlist && !company && !teen
  /** What holds the button, from the top of the form down. */
  const missing = [
    nobodyPays && costs && 'Your family can’t pay for this one.',
    payers.missing && 'Choose a cost centre.',
    costs && !isWaitlist && payers.refusal(totalCents),
    tier && spots > left && `${tier.name} tickets are sold out for this date.`,
    !isEvent && whatSafetyLacks(safety),
    byMpesa && !payment.from.valid && 'Enter the M-Pesa number to pay from.',
  ].find(Boolean)
  // missing holds the first entry of the list that applies, or undefined if none does, which is
  // what enables the button. One message shows at a time.
  return {
    spots,
    setSpots,
    left,
    safety,
    setSafety,
    pass,
    usesPass,
    isWaitlist,
    costs,
    byMpesa,
    unitCents,
    totalCents,
    payers,
    company,
    payment,
    ticket,
    surprise,
    other,
    missing,
    most: tier ? Math.max(1, Math.min(most, left)) : most,
    join: () => void join(),
    toTicket,
    busy: joining.busy,
    error: joining.error,
  }
}

export type Joining = ReturnType<typeof useJoin>
