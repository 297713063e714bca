import type { Page } from 'playwright-core'

import {
  addPlacePhotos,
  approvePlace,
  fill,
  idIn,
  press,
  see,
  seeTabs,
  signIn,
  takePhoto,
  type Journey,
} from '../journey'

const MASSAGE = 'Kwa Amina, massage'
const HELICOPTER = 'Rift Valley Helicopters'

/** From the profile to what such a place needs beside its photos. */
async function list(phone: Page, kind: RegExp, more: { exactly?: string; title: string }) {
  await phone.getByRole('tab', { name: 'Profile' }).click()
  await press(phone, 'List a space, vehicle or service')
  await phone.getByRole('button', { name: kind }).click()
  if (more.exactly) await press(phone, more.exactly)
  await fill(phone, 'Title *', more.title)
  await fill(phone, 'Description *', 'Calm hands, twenty years of them, and tea afterwards.')
}

/** Gives the id of the new place. */
async function goOn(phone: Page) {
  await press(phone, 'Use my current location')
  await see(phone, /^Pinned at/)
  await phone.getByRole('button', { name: /^Next: / }).click()
  await phone.waitForURL(/owner\/(services|aircraft)\//)
  return idIn(phone)
}

async function sendPapers(phone: Page, labels: string[]) {
  for (const [nth, label] of labels.entries()) {
    await takePhoto(phone, `Upload: ${label}`)
    await phone.getByText('Being checked').nth(nth).waitFor()
  }
}

export const journey: Journey = {
  title: 'A massage and a helicopter go through their set-up and their papers, and are live',
  async run({ phone, sandbox }) {
    await signIn(phone, 'captain')
    await seeTabs(phone)

    await list(phone, /Services$/, { exactly: 'Massage', title: MASSAGE })
    const massage = await goOn(phone)
    await press(phone, '+ Add a service')
    await fill(phone, 'Service', 'Deep tissue, one hour')
    await fill(phone, 'Price (KES)', '2,500')
    await see(phone, 'You get KES 2,250 after ZUVO’s 10%')
    await sendPapers(phone, ['Business permit for the premises', 'Massage therapist certificate'])
    await press(phone, 'Save')
    await press(phone, 'Next: add photos of your work →')
    await addPlacePhotos(phone, 3)
    await press(phone, 'Done — submit for review')
    await approvePlace(sandbox, massage, phone)
    await see(phone, '● Live')

    await list(phone, /^🚗/, { exactly: 'Helicopter charter', title: HELICOPTER })
    await see(phone, 'Say how many passengers can fly.')
    await fill(phone, 'Passenger seats *', '5')
    await fill(phone, 'From, per flight hour (KES) *', '180,000')
    const helicopter = await goOn(phone)
    await sendPapers(phone, [
      'KCAA Air Operator Certificate (AOC)',
      'Aircraft insurance (hull and passenger liability)',
    ])
    await press(phone, 'Next: add photos →')
    await addPlacePhotos(phone, 4)
    await press(phone, 'Done — submit for review')
    await approvePlace(sandbox, helicopter, phone)
  },
}
