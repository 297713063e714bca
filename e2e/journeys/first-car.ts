import { personId } from '@sandbox/people/seed'

import { dayLabel } from '../../src/core/format/dates'
import { addDays, eatDateOf } from '../../src/rules'
import {
  press,
  see,
  seeHeading,
  seeTabs,
  sendId,
  signIn,
  takePhoto,
  type Journey,
} from '../journey'

const CAR = 'Silver saloon, ready in Westlands'

export const journey: Journey = {
  title: 'Somebody new is refused a car, shows an ID and a licence, and books that car',
  async run({ phone, sandbox }) {
    const newcomer = personId('newcomer')
    await signIn(phone, 'newcomer')
    await seeTabs(phone)
    await phone.getByRole('tab', { name: 'Cars' }).click()
    await phone.getByRole('button', { name: /List · \d+$/ }).click()
    await phone.getByRole('button', { name: new RegExp(`^${CAR}`) }).click()
    await press(phone, dayLabel(addDays(eatDateOf(Date.now()), 3)))
    await press(phone, 'By the day')
    await press(phone, 'Book now →')

    await press(phone, 'Verify my ID →')
    await sendId(phone)
    await sandbox.control(`identity/${newcomer}`, { reason: 'BLURRY' })
    await see(phone, /^A photo was blurry or too dark/)
    await sendId(phone)
    await sandbox.control(`identity/${newcomer}`)
    await seeHeading(phone, 'You’re verified')

    await takePhoto(phone, 'Add driving licence')
    await phone.getByText('⏳ Being checked — we’ll notify you shortly.').waitFor()
    await press(phone, 'Done')
    await seeHeading(phone, '🚗 Driving licence in review')
    await sandbox.control(`licence/${newcomer}`)

    // The booking has waited where it was left, and hears of the licence by itself.
    await phone.getByRole('button', { name: /^Confirm & pay KES/ }).click()
    await phone.getByRole('button', { name: /^Pay KES/ }).click()
    await seeHeading(phone, 'Check your phone')
    await sandbox.answerPrompt('paid')
    await seeHeading(phone, CAR)
    await phone.getByText('CONDITION RECORD').waitFor()
  },
}
