import { listingId } from '@sandbox/listings/place'

import {
  chooseHour,
  fill,
  openOwnPlace,
  openProfile,
  press,
  pressRow,
  see,
  seeHeading,
  seePending,
  seeTabs,
  signIn,
  type Journey,
} from '../journey'

const PLACE = 'Mpaka Road Five-a-side'
const OTHER = 'School Lane Seven-a-side'

export const journey: Journey = {
  title: 'An owner fills two pitches with an offer, a deal, a company rate and a top spot',
  async run({ phone: owner, openPhone, sandbox }) {
    await sandbox.control('controls', { promptsWait: true })
    await signIn(owner, 'owner')
    await openProfile(owner)

    await pressRow(owner, /^Deals & campaigns/)
    await press(owner, `Join: ${OTHER}, Out and About`)
    await press(owner, '30%')
    await press(owner, 'Join at 30% off')
    await see(owner, '✓ In · 30% off')
    await owner.goBack()

    await pressRow(owner, /^Company rates/)
    await fill(owner, 'Company reference', 'co-4d1e07')
    await press(owner, 'Find company')
    await press(owner, '25% off')
    await press(owner, 'Give Mwamba Freight 25% off')
    await see(owner, 'Mwamba Freight · 25% off')
    await owner.goBack()

    await pressRow(owner, /^My listings/)
    await openOwnPlace(owner, PLACE)
    await press(owner, '🏷️ Offers')
    await press(owner, 'Start 20% first visit offer')
    await see(owner, 'First visit · 20% off')
    await owner.goBack()
    await press(owner, '🚀 Promote')
    await press(owner, 'Feature for 1 week')
    await seeHeading(owner, 'Check your phone')
    await press(owner, 'OK')
    await sandbox.answerPrompt('paid')
    await seeHeading(owner, 'Featured is live 🚀')
    await press(owner, 'OK')
    await see(owner, /^✓ Featured until/)

    // Renters find the top spot first, and pay what both pitches promise.
    const renter = await openPhone()
    await signIn(renter, 'keeper')
    await seeTabs(renter)
    await press(renter, 'Pitch')
    await renter.getByRole('button', { name: /List · \d+$/ }).click()
    await see(renter, '−20% first visit')
    const first = renter
      .getByRole('button', { name: /\d k?m away/ })
      .filter({ visible: true })
      .first()
    const name = await first.getAttribute('aria-label')
    if (!name?.startsWith(PLACE)) throw new Error(`First among the pitches is ${name}`)
    await first.click()
    await press(renter, 'Tomorrow')
    await press(renter, '18:00')
    await press(renter, 'Book now →')
    await see(renter, /First visit offer: −KES\s500/)
    await renter.getByRole('button', { name: /^Confirm & pay KES/ }).click()
    await renter.getByRole('button', { name: /^Pay KES/ }).click()
    await seeHeading(renter, 'Check your phone')
    await sandbox.answerPrompt('paid')
    await seeHeading(renter, 'Show this at the gate')

    await renter.goto(new URL('/deals/out-and-about', renter.url()).href)
    await see(renter, '−30% Out and About')
    await renter.goto(new URL(`/listing/${listingId('school-lane-seven')}`, renter.url()).href)
    await see(renter, 'Out and About · 30% off')
    await press(renter, 'Tomorrow')
    await renter
      .getByRole('button', { name: /^\d\d:00$/, disabled: false })
      .last()
      .click()
    await press(renter, 'Book now →')
    await see(renter, /Offer: −KES\s1,050/)

    // A company's people get its rate as far as it is more than the offer.
    const booker = await openPhone()
    await signIn(booker, 'booker')
    await seeTabs(booker)
    await chooseHour(booker, { place: PLACE, hour: '11:00' })
    await press(booker, '🏢 Mwamba Freight')
    await see(booker, /Mwamba Freight rate: 5% off the rental/)

    await press(owner, 'See all my promotions and results')
    await see(owner, 'LIVE · FEATURED 1 WK')
    await see(owner, 'KES 2,000 booked · KES 1,000 paid · 2.0× return')
    await seePending(owner, 'KES 1,900')
  },
}
