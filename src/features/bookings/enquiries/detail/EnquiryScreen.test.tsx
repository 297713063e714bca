/*
 * Plays both sides of a negotiation on the enquiry screen: the venue's host sends and revises
 * quotes, the renter accepts or asks for changes. The ask helper puts a new enquiry into a new
 * sandbox, and tests then check the enquiry object itself, which the sandbox changes in place.
 * Many of them lose an answer on purpose and expect the quote, request or booking to exist exactly
 * once afterwards. Steps that the other side would take are done directly in the sandbox, so the
 * open screen doesn't know of them yet.
 */
import { refresh } from '@/core/cache/refresh'
import { eatSlot, formatDate } from '@/core/format/dates'
import { kes } from '@/rules'
import { sendEnquiry } from '@sandbox/enquiries/ask'
import { sendQuote } from '@sandbox/enquiries/negotiate'
import { listingId } from '@sandbox/listings/place'
import { personId } from '@sandbox/people/seed'
import {
  act,
  createSandbox,
  cutDuring,
  fireEvent,
  loseAnswers,
  openApp,
  screen,
  useSandbox as connectTo,
} from '@test/openApp'
import { button, press, see, standIn } from '@test/person'
import { slowDown } from '@test/sandboxConnection'

import { EnquiryScreen } from './EnquiryScreen'

/**
 * A quote as the sandbox takes it, with one item whose price is given in shillings and turned into
 * cents.
 */
const quoteOf = (shillings: number) => ({
  items: [{ label: 'Venue hire', amount_cents: kes(shillings) }],
  expires_in_hours: 48,
})

/** Asha has asked Meera’s garden for a price, more than a week ahead. */
function ask(more: object = {}) {
  // Each call has its own world. Fields given in more override the usual ones, which is how one
  // test plans alcohol.
  const sandbox = createSandbox()
  const enquiry = sendEnquiry(
    sandbox,
    sandbox.world.people.get(personId('renter'))!,
    listingId('brookside-garden'),
    {
      event_type: 'wedding',
      start: eatSlot(8, 15).toISOString(),
      end: eatSlot(8, 23).toISOString(),
      guest_count: 80,
      ...more,
    },
  )
  const open = (as: 'renter' | 'venueHost') =>
    openApp(`/enquiry/${enquiry.id}`, {
      routes: { 'enquiry/[id]': EnquiryScreen, 'pay/[bookingId]': standIn('Pay') },
      sandbox,
      as,
    })
  return { sandbox, enquiry, open }
}

/**
 * Expects the field to be there already, so tests first wait for something on the form.
 */
const type = (label: string, text: string) =>
  fireEvent.changeText(screen.getByLabelText(label), text)

test('a quote can be sent once it has an amount that nobody can mistake', async () => {
  const { enquiry, open } = ask()
  await open('venueHost')
  expect(await button('Send quote')).toBeDisabled()
  // One shilling under the least a quote may be, which has to be said and not merely disable the
  // button.
  type('Venue hire amount in KES', '999')
  await see('⚠️ Quotes start at KES 1,000.')
  await press('+ Catering')
  // Could be meant as 12.50 or as 1,250. The total leaves it out and still reads KES 90,000, but
  // sending stays blocked until it is cleared.
  type('Catering amount in KES', '12,50')
  type('Venue hire amount in KES', '90,000')
  expect(await button('Send quote · KES 90,000')).toBeDisabled()
  type('Catering amount in KES', '')
  await press('Send quote · KES 90,000')
  await see('QUOTE RECEIVED')
  // An item that was added and left empty goes along with an amount of 0.
  expect(enquiry.quotes[0]).toMatchObject({
    amountCents: kes(90_000),
    items: [{ amountCents: kes(90_000) }, { label: 'Catering', amountCents: 0 }],
  })
  // The time wasn't changed, so the quote carries none of its own.
  expect(enquiry.quotes[0]).not.toHaveProperty('startDatetime')
})

test('what was typed into a quote waits for whoever left to look something up, until it is sent', async () => {
  const { open } = ask()
  await open('venueHost')
  await button('Send quote')
  type('Venue hire amount in KES', '90,000')
  await button('Send quote · KES 90,000')
  // Opens the screen anew without typing. The button can name KES 90,000 only if the amount was
  // kept.
  await open('venueHost')
  await press('Send quote · KES 90,000')
  await press('Revise quote')
  type('Venue hire amount in KES', '95,000')
  await press('Cancel')
  await press('Revise quote')
  // Cancelling drops the 95,000, and the form starts again from the quote that was sent. The field
  // shows bare digits, not the comma that was typed.
  expect(screen.getByLabelText('Venue hire amount in KES')).toHaveDisplayValue('90000')
})

test('nothing can be changed in a quote while it is sent, since it would be lost', async () => {
  const { open } = ask()
  await open('venueHost')
  await button('Send quote')
  type('Venue hire amount in KES', '90,000')
  // Found before the press, so it is this same field that must turn disabled during the slowed
  // request.
  const amount = screen.getByLabelText('Venue hire amount in KES')
  slowDown(/quote$/, 1_000)
  await press('Send quote · KES 90,000')
  expect(amount).toBeDisabled()
  await see('QUOTE RECEIVED')
})

test('where the time is gone, the form offers another', async () => {
  const { sandbox, enquiry, open } = ask()
  const start = Date.parse(enquiry.startDatetime)
  // Adds something that occupies the venue for the first millisecond of the requested time. That
  // much overlap is enough to count as booked.
  sandbox.world.takes.push(() => [{ id: 'event', start, end: start + 1 }])
  await open('venueHost')
  await see(/^⚠️ Already booked at this time/)
  // The time asked for can no longer be picked, and the form has already put a proposal in its
  // place.
  expect(await button(`As requested · ${formatDate(start)}`)).toBeDisabled()
  await see(`Proposed: ${formatDate(start)} · 15:00 – 23:00`)
})

test('a quote that came while an older one was read isn’t accepted unread', async () => {
  const { sandbox, enquiry, open } = ask()
  sendQuote(sandbox, enquiry, quoteOf(90_000))
  await open('renter')
  await see('CANCELLATION · STRICT')
  await see(/^Full rental refund until /)
  // Put straight into the world, so the renter's screen still shows the first quote at KES 90,000
  // when Accept is pressed.
  enquiry.quotes.push({ ...enquiry.quotes[0]!, version: 2, amountCents: kes(120_000) })
  await press(/^Accept & pay KES/)
  await see(/^⚠️ The venue has just sent another quote/)
  // The first press must leave the enquiry as it was. Only the second, with the new price on the
  // screen, may accept.
  expect(enquiry.status).toBe('quoted')
  await press(/^Accept & pay KES/)
  await see('Pay')
})

test('a quote whose answer got lost is sent once, and nobody is told that it wasn’t', async () => {
  const { enquiry, open } = ask()
  await open('venueHost')
  await button('Send quote')
  type('Venue hire amount in KES', '90,000')
  // The quote arrives and only the answer goes missing, yet the screen must find this out by
  // itself: no second press follows.
  loseAnswers(/\/quote$/)
  await press('Send quote · KES 90,000')
  await see('QUOTE RECEIVED')
  expect(screen.queryByText(/No connection/)).toBeNull()
  expect(enquiry.quotes).toHaveLength(1)
})

test('alcohol is confirmed first, and an answer that got lost books nothing twice', async () => {
  const { sandbox, enquiry, open } = ask({ alcohol_planned: true })
  sendQuote(sandbox, enquiry, quoteOf(90_000))
  const theirs = () =>
    [...sandbox.world.bookings.values()].filter(({ renterId }) => renterId === personId('renter'))
  // The renter may have other bookings in the seeded world, so the test counts how many are added
  // and not how many there are.
  const before = theirs().length
  await open('renter')
  expect(await button(/^Accept & pay KES/)).toBeDisabled()
  // Until this is ticked, accepting stays disabled for an enquiry that plans alcohol.
  fireEvent.press(await screen.findByRole('checkbox', { name: /I confirm alcohol/ }))
  cutDuring(/\/accept$/)
  await press(/^Accept & pay KES/)
  await see(/No connection/)
  connectTo(sandbox)
  await press(/^Accept & pay KES/)
  await see('Pay')
  // Two presses, one booking: the second has to find the one that the first made.
  expect(theirs()).toHaveLength(before + 1)
})

test('what should change is still there after a restart, until it is sent', async () => {
  const { sandbox, enquiry, open } = ask()
  sendQuote(sandbox, enquiry, quoteOf(90_000))
  await open('renter')
  await press('Ask for changes')
  type('What should change?', 'Could you drop the décor?')
  // Unmounting with the text unsent stands for the restart. What appears below has to come from
  // storage.
  screen.unmount()

  await open('renter')
  expect(await screen.findByDisplayValue('Could you drop the décor?')).toBeOnTheScreen()
  // The restored text is emptied before something else is typed, and only the new wording may
  // reach the enquiry.
  type('What should change?', '')
  type('What should change?', 'Could you drop the band?')
  await press('Send to the venue')
  await see(/^You asked for changes/)
  await button('Ask for changes')
  expect(enquiry.changesRequested).toEqual({ message: 'Could you drop the band?' })
})

// Both ways of learning what became of a lost answer run through the same tests: trying again, or
// the page being read afresh.
describe.each(['presses again', 'reads on the page that it has arrived'])(
  'whoever hears no answer, and %s,',
  (what) => {
    const isPressing = what === 'presses again'

    test('has sent each quote once, also a price that comes back', async () => {
      const { sandbox, enquiry, open } = ask()
      const { queryClient } = await open('venueHost')
      // The third price equals the first. Telling a repeated try from a new quote by its price
      // alone would lose the last of the three.
      for (const [index, price] of ['100,000', '90,000', '100,000'].entries()) {
        if (index > 0) await press('Revise quote')
        else await button('Send quote')
        type('Venue hire amount in KES', price)
        cutDuring(/quote$/)
        // The pattern allows for words between Send and quote, because the first quote and a
        // revision share this step.
        await press(/^Send .*quote · KES/)
        await see(/No connection/)
        connectTo(sandbox)
        if (isPressing) await press(/^Send .*quote · KES/)
        else await act(() => refresh(queryClient, 'enquiry', enquiry.id))
        // This button shows that the screen has taken in the quote, after which the message about
        // the connection must be gone as well.
        await button('Revise quote')
        expect(screen.queryByText(/No connection/)).toBeNull()
      }
      const prices = enquiry.quotes.map(({ amountCents }) => amountCents)
      expect(prices).toEqual([kes(100_000), kes(90_000), kes(100_000)])
    })

    test('has asked for changes once, and can ask for the same again', async () => {
      const { sandbox, enquiry, open } = ask()
      sendQuote(sandbox, enquiry, quoteOf(90_000))
      const { queryClient } = await open('renter')
      const hear = () => act(() => refresh(queryClient, 'enquiry', enquiry.id))
      // Three rounds with the same words: a repeated try must not count twice, while a new request
      // must count although it reads the same.
      for (const times of [1, 2, 3]) {
        await press('Ask for changes')
        type('What should change?', 'Cheaper, please')
        cutDuring(/request-changes$/)
        await press('Send to the venue')
        await see(/No connection/)
        connectTo(sandbox)
        if (isPressing) await press('Send to the venue')
        else await hear()
        await see(/^You asked for changes/)
        // One event per round. A request sent twice would give too many, and one mistaken for its
        // predecessor too few.
        expect(enquiry.events).toHaveLength(times)
        // Only the first round is answered with a new quote. The third request thus follows the
        // second on the same quote, with the same text.
        if (times === 1) sendQuote(sandbox, enquiry, quoteOf(80_000))
        await hear()
      }
    })
  },
)
