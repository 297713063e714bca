/*
 * Has finance people bring money into a company's wallet and approve what a colleague wants to
 * book. The top-ups differ only in their buttons and share one builder. Their result is read from
 * the company's transactions, while that of the approval is read from the colleague's bookings.
 */
import type { CompanyApproval } from '@/core/api/records/company'
import { companyId } from '@sandbox/companies/seed'
import { listingId } from '@sandbox/listings/place'
import { personId } from '@sandbox/people/seed'

import { afternoon, GO_ON, PAID, type Road } from './road'

const FREIGHT = companyId('freight')
const PITCH = listingId('kindaruma-five')

/** Finance brings KES 10,000 into a wallet that has KES 60,000. */
const topUp = (name: string, chooses: RegExp[], button: RegExp): Road => ({
  name: `a company’s wallet topped up ${name}`,
  as: 'approver',
  begin: () => `/company/${FREIGHT}`,
  presses: [...GO_ON, button, ...chooses],
  // A request that came late may have brought it twice.
  done: /^KES ([7-9]|1\d)0,000$|^✓ Top-up received$/,
  again: {
    news: /^✓ Top-up received$/,
    // Turns the balance on the screen into a number of top-ups: “KES 80,000” gives 8 - 6 = 2.
    // Texts that are no such balance give -6, so the largest value is the one that counts.
    counts: (texts) =>
      Math.max(...texts.map((text) => Number(/^KES (\d+)0,000$/.exec(text)?.[1] ?? 0) - 6)),
  },
  sellsAgain: true,
  // Only top-ups of exactly KES 10,000 count, and a company that isn't found gives 0.
  had: ({ companies }) =>
    (companies.get(FREIGHT)?.transactions ?? []).filter(
      ({ type, amountCents }) => type === 'topup' && amountCents === 1_000_000,
    ).length,
})

export const COMPANIES: readonly Road[] = [
  topUp('by M-Pesa', [], /^Top up KES 10,000$/),
  topUp('by card', [/^💳 Card$/], /^Pay KES [\d,]+ by card$/),
  {
    name: 'a colleague’s hour that finance approves',
    as: 'approver',
    // Clears the approvals that wait already, so that the colleague's new request is the one left
    // to press on.
    begin: async ({ world, appOf }) => {
      const [finance, faith] = [appOf('approver'), appOf('booker')]
      const path = `/companies/${FREIGHT}/approvals`
      for (const { id } of await finance<CompanyApproval[]>('GET', path)) {
        await finance('POST', `${path}/${id}/decline`)
      }
      const body = { listing_id: PITCH, ...afternoon(world, 1) }
      const { id } = await faith<{ id: string }>('POST', '/bookings', body)
      const ask = { company_id: FREIGHT, request_approval: true }
      await faith('POST', `/bookings/${id}/pay-company`, ask)
      return `/company/${FREIGHT}?tab=approvals`
    },
    presses: [/^Approve & pay/, /^Try again$/],
    lost: /^TIMED OUT$/,
    // Hours that have begun are left out, so an earlier paid booking of the same colleague isn't
    // taken for the approved one.
    had: (world) =>
      [...world.bookings.values()].filter(
        ({ renterId, listingId: at, startDatetime, status }) =>
          renterId === personId('booker') &&
          at === PITCH &&
          Date.parse(startDatetime) > world.now() &&
          PAID.includes(status),
      ).length,
  },
]
