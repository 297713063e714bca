import { kes } from '@/rules'
import { sendQuote, withdraw } from '@sandbox/enquiries/negotiate'
import { enquiriesOf } from '@sandbox/enquiries/records'
import { listingId } from '@sandbox/listings/place'
import { personId } from '@sandbox/people/seed'
import { cutDuring, fireEvent, openApp, screen, useSandbox as connectTo } from '@test/openApp'
import { button, press, see, standIn } from '@test/person'

import { NewEnquiry } from './NewEnquiry'

/** Asha asks Meera’s garden for a price, and the answer gets lost. */
async function sendUnheard() {
  const address = `/enquiry/new?listingId=${listingId('brookside-garden')}&title=Garden`
  const routes = {
    index: standIn('Explore'),
    'enquiry/new': NewEnquiry,
    'enquiry/[id]': standIn('My enquiry'),
  }
  const { sandbox } = await openApp(address, { routes, as: 'renter' })
  await button(/^Send/)
  fireEvent.changeText(screen.getByLabelText('Guests'), '80')
  cutDuring(/enquiry$/)
  await press(/^Send/)
  await see(/No connection/)
  connectTo(sandbox)
  const own = () =>
    [...enquiriesOf(sandbox.world).values()].filter(
      ({ renterId }) => renterId === personId('renter'),
    )
  return { sandbox, own }
}

test.each<[string, 'nothing' | 'a quote' | 'withdrawn', string[]]>([
  ['is sent once, and leads to its page all the same', 'nothing', ['pending']],
  ['and that was answered meanwhile is sent once, too', 'a quote', ['quoted']],
  ['and that was withdrawn meanwhile is sent again', 'withdrawn', ['withdrawn', 'pending']],
])('a request whose answer got lost %s', async (_, meanwhile, statuses) => {
  const { sandbox, own } = await sendUnheard()
  const [enquiry] = own()
  if (meanwhile === 'withdrawn') withdraw(sandbox, enquiry!)
  if (meanwhile === 'a quote') {
    const items = [{ label: 'Venue hire', amount_cents: kes(90_000) }]
    sendQuote(sandbox, enquiry!, { items, expires_in_hours: 48 })
  }
  await press(/^Send/)
  await see('My enquiry')
  expect(own().map(({ status }) => status)).toEqual(statuses)
})
