import { enquiriesOf } from '@sandbox/enquiries/records'
import { listingId } from '@sandbox/listings/place'
import { personId } from '@sandbox/people/seed'
import { cutDuring, fireEvent, openApp, screen, useSandbox } from '@test/openApp'
import { button, press, see, standIn } from '@test/person'

import { NewEnquiry } from './NewEnquiry'

test('a request whose answer got lost is sent once, and leads to its page all the same', async () => {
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
  useSandbox(sandbox)
  await press(/^Send/)
  await see('My enquiry')
  const own = [...enquiriesOf(sandbox.world).values()].filter(
    ({ renterId }) => renterId === personId('renter'),
  )
  expect(own).toHaveLength(1)
})
