import { launchImageLibraryAsync } from 'expo-image-picker'

import { personId, type Role } from '@sandbox/people/seed'
import {
  createSandbox,
  fireEvent,
  loseConnection,
  openApp,
  screen,
  useSandbox,
  waitFor,
} from '@test/openApp'
import { button, press, see, standIn } from '@test/person'

import { EditProfile } from './EditProfile'

const routes = { handle: EditProfile, me: standIn('The profile') }

async function open(as: Role) {
  const sandbox = createSandbox()
  await openApp('/handle', { routes, sandbox, as })
  const type = async (label: string, text: string) =>
    fireEvent.changeText(await screen.findByLabelText(label), text)
  return { type, sandbox, person: sandbox.world.people.get(personId(as))! }
}

test('a new name and handle are saved once the handle is known to be free', async () => {
  const { type, person, sandbox } = await open('renter')
  await see(/^Your current handle\./)
  await type('Handle', '@ASHA_w')
  await see(/^Your current handle\./)
  await type('Your name', 'Asha Kamau ')
  await type('Handle', 'kevo_m')
  // Before anybody has asked, it isn't known to be free either.
  expect(await button('Save')).toBeDisabled()
  await see(/^@kevo_m is taken/)
  await see('Choose a handle that’s free.')
  await type('Your name', ' ')
  await see('Type your name.')
  await type('Your name', 'Asha Kamau ')
  loseConnection()
  await type('Handle', 'asha_kamau')
  await see(/^We couldn’t check whether it’s free\./)
  expect(await button('Save')).toBeDisabled()
  useSandbox(sandbox)
  await press('Try again')
  await see(/^✓ @asha_kamau is free/)
  await type('About you', 'Call me on 0712 345 678')
  await press('Save')
  await see(/Your bio can’t include phone numbers/)
  await type('About you', 'Hills,\n  mostly.')
  await press('Save')
  await see('The profile')
  expect(person).toMatchObject({
    formerHandles: ['asha_w'],
    record: { full_name: 'Asha Kamau', handle: 'asha_kamau', bio: 'Hills, mostly.' },
  })
})

test('an email is added with the password only', async () => {
  const { type, person } = await open('returning')
  person.password = 'karibu2027'
  await type('Email', 'grace@example')
  await see('⚠️ Enter a valid email.')
  expect(await button('Save')).toBeDisabled()
  await type('Email', ' Grace@example.com')
  await type('Your password', 'wrong')
  await press('Save')
  await see('⚠️ That password isn’t right.')
  await type('Your password', 'karibu2027')
  await press('Save')
  await see('The profile')
  expect(person).toMatchObject({ email: 'grace@example.com', record: { email_verified: false } })
})

test('staff show where they work, and hide it', async () => {
  const { type, person } = await open('booker')
  await press('Mwamba Freight')
  await type('Your role', 'Dispatcher')
  await see('Shown as “Dispatcher · Mwamba Freight ✓”. It goes away if you leave the company.')
  await press('Save')
  await see('The profile')
  expect(person.record).toMatchObject({
    job_title: 'Dispatcher',
    work: { company: { name: 'Mwamba Freight' } },
  })
})

test('a photo counts at once, and what was typed stays', async () => {
  const { type, person } = await open('renter')
  await type('Your name', 'Asha K')
  const assets = [{ uri: 'file:///me.jpg', width: 900, height: 900 }]
  jest.mocked(launchImageLibraryAsync).mockResolvedValueOnce({ canceled: false, assets } as never)
  await press('Add a photo')
  await button('Change your profile photo')
  expect(person.record.avatar_url).toBeTruthy()
  expect(screen.getByLabelText('Your name')).toHaveProp('value', 'Asha K')
  await press('Remove')
  await waitFor(() => expect(person.record.avatar_url).toBeNull())
})
